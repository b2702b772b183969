/*
 * Shared building blocks of the hero windows: binding a hero to a tile, the country tabs and
 * backdrop, and the strip of skills. The bind functions write into a node that the caller owns and
 * finds its parts by name. The strip keeps the hero and the chosen slot between calls, so that a
 * tap on an icon can fill the texts by itself.
 */
#include "gamelogic/hero/hero_parts.h"

#include "gamecore/backdrop.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/tip_common.h"
#include "platform/log.h"
#include "platform/sprite.h"

namespace kx {

// Null for an unknown id, with a warning in the log; the caller has to test for it.
const Hero* heroRow(int heroId) {
    const Hero* row = kxHeroTable.getRecord(heroId);
    if (!row) echoWarning("error hero template id: ", heroId);
    return row;
}

bool bindOwnHero(Node& node, const HeroBaseInfo& hero) {
    bindHero(node, hero);
    // Fighting wins over supporting when the picture is chosen, and isPartner() is asked just for
    // a hero who does not fight.
    bool fights = kFormation.isWorking(hero.TemplateId), placed = fights || kFormation.isPartner(hero.TemplateId);
    auto& state = get<Sprite>(node, "spriteState");
    state.setVisible(placed);
    if (placed) setPicture(state, fights ? "image/hero/hero_fighting.png" : "image/hero/hero_support.png");
    return placed;
}

void bindCatalogueHero(Node& node, const Hero& row, const HeldHero* owned) {
    // Starts from a newly gained hero and takes over stars and awakening alone, so an owned hero's
    // level does not appear in the catalogue.
    HeroBaseInfo shown = newHeroInfo(row);
    if (owned) {
        shown.Star = owned->HeroBaseInfo.Star;
        shown.Awake = owned->HeroBaseInfo.Awake;
    }
    bindHero(node, shown);
    get(node, "heroLevel").setVisible(false);
    // Comes after bindHero(), so that the name and rarity from the table replace what it set for
    // an awakened hero.
    if (shown.Awake > 0) {
        get<Label>(node, "heroName").setText(row.name);
        setPicture(get<Sprite>(node, "rarity"), str("image/herodetail/herodetail_rarity", row.rarity));
    }
}

CellView emptySlotView(EEquipType slot) {
    return {.icon = str("image/equip/equip_type", static_cast<int>(slot), ".png"), .frame = "frames/slot_empty"};
}

// ---- Countries ----

std::string_view countryTabKey(ECountryType country) {
    // Indexed by the value of ECountryType, so the keys must keep its order. The clamp turns a
    // value below 0 into "all" and one above Qun into the last key.
    constexpr std::string_view kKeys[] = {"all", "wei", "shu", "wu", "qun"};
    return kKeys[std::clamp(static_cast<int>(country), 0, static_cast<int>(ECountryType::Qun))];
}

std::vector<Tab> countryTabs(WithAll withAll, std::function<void(ECountryType)> chosen) {
    // The tabs have no pages of their own: choosing one refills the window's list.
    struct Filter : TabPage {
        explicit Filter(std::function<void()> fill) : fill(std::move(fill)) {}
        void refresh() override { fill(); }
        std::function<void()> fill;
    };
    std::vector<Tab> tabs;
    // Starts at 1 to leave out key 0, which is "all".
    for (int i = withAll == WithAll::Yes ? 0 : 1; i <= static_cast<int>(ECountryType::Qun); ++i) {
        auto country = static_cast<ECountryType>(i);
        // The callbacks copy the country and the handler, because they are called after this
        // function and its loop have ended.
        tabs.push_back({std::string(countryTabKey(country)),
                        [=](Node&, Button&) { return std::make_unique<Filter>([=] { chosen(country); }); }});
    }
    return tabs;
}

void CountryBackdrop::load(ECountryType country) {
    constexpr int kCountrySceneBase = 8000;
    // Stores the new country and compares the old one in a single step; the same country again
    // keeps the backdrop that is there. Country 3 loads scene 8003.
    if (std::exchange(m_shown, country) == country) return;
    m_place.removeChildren();
    m_place.emplace<Backdrop>(kCountrySceneBase + static_cast<int>(country)).setCascade(true);
}

// ---- Skills ----

SkillStrip::SkillStrip(Node& controls, Texts texts)
    : m_controls(controls), m_texts(texts), m_slots(getAll(controls, "skillSlot")) {
    Node& place = get(controls, "skillDesc");
    m_description = make<kxAttributeLine>(22, place.size().width);
    // Anchored by its top left corner at the top of the place, so that a longer text grows
    // downwards.
    m_description->setAnchor({0, 1});
    m_description->setPosition({0, place.size().height});
    place.add(m_description);
    // Slots are numbered from 1 in the order of the nodes. Each tap handler keeps its own copy of
    // the number, since the counter moves on.
    for (int slot = 1; Node * node : m_slots) get<kxItem>(*node, "icon").onTap([this, i = slot++] { select(i); });
}

void SkillStrip::refresh(const Hero& hero) {
    // Keeps a pointer, so the row must outlive the strip or the next refresh().
    m_hero = &hero;
    for (int slot = 1; Node * node : m_slots) {
        int skill = kxHeroTable.getHeroSkillId(hero.id, slot++);
        node->setVisible(skill != 0);
        if (skill) get<kxItem>(*node, "icon").refresh({.icon = kxIconHelper::getSkillIconPath(skill)});
    }
    // The chosen slot is kept from hero to hero if the new one has a skill there. If slot 4 was
    // chosen and he has none in it, slot 1 is selected.
    select(kxHeroTable.getHeroSkillId(hero.id, m_slot) ? m_slot : 1);
}

void SkillStrip::select(int slot) {
    m_slot = slot;
    for (int i = 1; Node * node : m_slots) get(*node, "select").setVisible(i++ == slot);
    const HeroSkill* skill =
        m_hero ? kxHeroSkillTable.getRecord(kxHeroTable.getHeroSkillId(m_hero->id, slot)) : nullptr;
    // Before the first refresh(), or for a slot without a skill, the mark moves but the texts stay
    // as they were.
    if (!skill) return;
    get<Label>(m_controls, "skillName").setText(skill->name);
    get<Label>(m_controls, "skillKind").setText(std::string(skillKindName(slot)));
    m_description->refresh(m_texts == Texts::Awakened ? kxHeroSkillTable.getSkillAwake(skill->id).description
                                                      : skill->descBase);
}

}  // namespace kx
