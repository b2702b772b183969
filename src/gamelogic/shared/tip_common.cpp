/*
 * Turns table rows and the player's own records into the content of the small tip window. Each
 * show method hides the panel, looks up its record, builds a TipView and hands it to fill, which
 * shows the panel again and stacks the paragraphs under the head. The panel's height depends on
 * the text, so refreshPos, which reads that size, belongs after the filling.
 */
#include "gamelogic/shared/tip_common.h"

#include "gamebase/colors.h"
#include "gamebase/layout.h"
#include "gamecore/constants.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/attribute_line.h"
#include "platform/draw/pictures.h"
#include "platform/sprite.h"
#include "platform/ui/fingers.h"
#include "platform/ui/layout.h"

namespace kx {
namespace {

constexpr double kMargin = 24, kGap = 12;
constexpr int kSkillNameQuality = 5, kPlainNameQuality = 3;  // colour the name gold or blue

// The rarity picture is numbered by rarity plus awakening: rarity 3 with awake 1 takes
// herodetail_rarity4.png. Table heroes pass no awakening and show their plain rarity.
std::vector<std::string> badgesOf(const Hero& hero, int awake = 0) {
    return {std::string(kxIconHelper::getHeroTypeIconPath(hero.heroType)),
            std::string(kxIconHelper::getHeroCountryBgAndText(hero.country).tag),
            str("image/herodetail/herodetail_rarity", hero.rarity + awake, ".png")};
}

TipView heroView(const Hero& hero) {
    const HeroRarity* rarity = kxHeroRarityTable.getRecord(hero.rarity);
    // A hero whose rarity has no record falls back to quality 1, which then sets both the name's
    // colour and the frame.
    int quality = rarity ? kxHeroQualityTable.exchangeHeroQuality(rarity->qualityLvl).quality : 1;
    TipView tip{view({EResourceType::Hero, hero.id, 1}, {.name = false, .stars = true}), {hero.name, quality}};
    tip.cell.frame = kxColor::getHeroFrameByQuality(quality);
    tip.badges = badgesOf(hero);
    tip.texts = {{"", hero.desc1}};
    return tip;
}

std::string fragmentsMake(int need, std::string_view kind, std::string_view name) {
    return str("聚齐", need, "个碎片可以合成", kind, name);
}

}  // namespace

kxTipCommonWnd::kxTipCommonWnd() {
    onTouch(*this, [this](TouchPhase phase, const Touch&) {
        if (phase == TouchPhase::Ended) hide();
        return true;
    });
}

// ---- Content ----

void kxTipCommonWnd::showAwardTips(EResourceType type, int id) {
    // The panel goes first, so that a return on an unknown id leaves no content of an earlier tip
    // on screen. Only fill brings it back.
    panel().setVisible(false);
    // Heroes are described from their own table and return here, so the resource lookup below is
    // for the other types.
    if (type == EResourceType::Hero) {
        if (const Hero* hero = kxHeroTable.getRecord(id)) fill(heroView(*hero));
        return;
    }
    auto row = g_DataConfig.getResourceRecord(type, id);
    if (!row) return;
    TipView tip{view({type, id, 0}, {.name = false, .number = false}),
                {row->name, row->quality},
                str("拥有:", getResourceByType(type, id))};
    std::string text = row->desc;
    if (type == EResourceType::Item) tip.price = str(row->sellPrice);
    // For fragments the row's description is replaced by how many of them make the whole.
    if (type == EResourceType::HeroFrag)
        text = fragmentsMake(kxHeroStarUpgradeTable.getHeroComposeNeed(id).frag, "角色", row->name);
    // Equipment and its fragments share one tip: for both, the note is overwritten with the number
    // of fragments held, and the fate line is pushed first so that it stands above the text on
    // composing.
    if (type == EResourceType::Equip || type == EResourceType::EquipFrag) {
        tip.note = str("拥有:", getResourceByType(EResourceType::EquipFrag, id));
        tip.texts.push_back({"", str("缘分：", kxFateEquipTable.getFateName(id))});
        text = fragmentsMake(kxEquipTable.getEquipComposeNeeds(id).frag, "装备", row->name);
    }
    tip.texts.push_back({"", text});
    fill(tip);
}

void kxTipCommonWnd::showHeroTips(const HeroBaseInfo& hero) {
    panel().setVisible(false);
    const Hero* row = kxHeroTable.getRecord(hero.TemplateId);
    if (!row) return;
    TipView tip{view(hero), kxHeroHandler::getHeroName(hero, *row), str(hero.Level, "级")};
    tip.badges = badgesOf(*row, hero.Awake);
    tip.texts = {{"", str(row->desc1, "  ", row->desc2)}};
    fill(tip);
}

void kxTipCommonWnd::showSkillTips(int skillId, int level) {
    panel().setVisible(false);
    const HeroSkill* skill = kxHeroSkillTable.getRecord(skillId);
    if (!skill) return;
    // Level 0 stands for a skill that is not active yet: the note says so, the effect gets the
    // neutral title, and the paragraph on the next level is left out.
    auto [description, current, next] = kxHeroSkillTable.getSkillLabel(level, *skill);
    TipView tip{view(HeldSkill{.SkillId = skillId, .Level = level}),
                {skill->name, kSkillNameQuality},
                level ? str("Lv.", level) : "未激活"};
    // The note already gives the level, so the cell shows none.
    tip.cell.level.clear();
    tip.texts = {{"", description}, {level ? "当前效果" : "技能效果", current}};
    if (level) tip.texts.push_back({"下级效果", next});
    fill(tip);
}

std::string_view skillKindName(int slot) {
    static constexpr std::string_view kinds[] = {"普攻", "主动技能", "自动技能", "被动技能", "被动技能"};
    // Slots outside 1 to 5 are clamped to the nearest end: slot 2 reads index 1, slot 0 reads
    // index 0 and slot 7 reads index 4.
    return kinds[std::clamp(slot, 1, 5) - 1];
}

void kxSkillDescTipsWnd::refresh(int level, const HeroSkill& skill, int slot) {
    // False at level 0 and from MAX_ROLE_LEVEL on; then the note has no level and there is no
    // paragraph about a next one.
    bool grows = level > 0 && level < MAX_ROLE_LEVEL;
    auto [description, current, next] = kxHeroSkillTable.getSkillLabel(level, skill);
    // The cell is built with level 1 whatever the real level is, and its level text is cleared
    // below. The real level appears in the note and in the effect texts.
    TipView tip{view(HeldSkill{.SkillId = skill.id, .Level = 1}), {skill.name, kSkillNameQuality}};
    tip.cell.level.clear();
    tip.note = str(skillKindName(slot), grows ? str("  ", level, "级") : "");
    tip.texts = {{"", description}, {grows ? "当前效果" : "技能效果", current}};
    if (grows) tip.texts.push_back({"下级效果", next});
    fill(tip);
}

// ---- Layout ----

void kxTipCommonWnd::fill(const TipView& tip) {
    panel().setVisible(true);
    m_cell.refresh(tip.cell);
    m_name.setText(tip.name.text);
    // Quality 0 counts as "not given" and takes the plain name colour.
    kxUtil::setColorName(m_name, tip.name.quality ? tip.name.quality : kPlainNameQuality);
    m_note.setText(tip.note);
    m_price.setText(tip.price);
    get("sells").setVisible(!tip.price.empty());
    arrange(get("sells"));
    m_badges.removeChildren();
    for (auto& badge : tip.badges) m_badges.emplace<Sprite>(picture(badge)).setSize({34, 34});
    arrange(m_badges);

    // Paragraphs are made anew on each fill. Those of the last fill must leave the panel before
    // the list that finds them is cleared.
    for (auto& text : m_texts) text->remove();
    m_texts.clear();
    double width = panel().size().width - 2 * kMargin;
    for (auto& [title, words] : tip.texts) {
        auto line = [&](std::string_view text, double size, Color color) {
            auto block = make<kxAttributeLine>(size, width);
            block->setDefaultColor(color);
            block->refresh(text);
            panel().add(block);
            m_texts.push_back(block);
        };
        // A paragraph without a title gets no title line, so it leaves no gap either.
        if (!title.empty()) line(title, 20, *layoutColor("label"));
        line(words, 22, *layoutColor("body"));
    }

    // With a head of 100 and texts of 20 and 60 the height is 100 + 12 + 32 + 72 = 216. The texts
    // must already be filled, as their heights are read here.
    double height = m_head.size().height + kMargin / 2;
    for (auto& text : m_texts) height += text->size().height + kGap;
    panel().setSize({panel().size().width, height});
    // From here y runs down from the head's lower edge. In the same example it starts at 116, the
    // texts land at 96 and 24, and so 24, the side margin, stays free below the last one.
    double y = height - m_head.size().height;
    m_head.setPosition({m_head.size().width / 2, y + m_head.size().height / 2});
    for (auto& text : m_texts) {
        y -= text->size().height;
        text->setPosition({kMargin, y});
        y -= kGap;
    }
}

void kxTipCommonWnd::refreshPos(Point screen) {
    // The sums are done in layout units: the screen point loses the bar and is divided by the
    // scale, and the last line of this method reverses both.
    double unit = g_Layout.SCALE_X, bar = g_Layout.fullScreenWndOffsetY();
    Size room = kxUtil::getScreenSize(), own = panel().size();
    double width = room.width / unit, x = screen.x / unit, y = (screen.y - bar) / unit, high = own.height + 50;
    Point spot;
    // Above the finger by 50 if the tip fits there. Otherwise it goes 50 below the finger, or onto
    // the bottom edge if that is too low as well; in these two cases it also moves half its width
    // to the left.
    if (y + high <= room.height / unit) spot = {x, y + 50};
    else if (y - high < 0) spot = {x - own.width / 2, 0};
    else spot = {x - own.width / 2, y - high};

    bool margins = g_Layout.isWHRate2() || g_Layout.isWHRatio4_3();
    // The furthest centre to the right. With margins, a width of 1000 and a tip of 300 give 1000 -
    // 150 - 100 = 750; without them the tip's right edge meets that of a centred area of design
    // width.
    double most = width - own.width / 2 - (margins ? 100 : (width - kxLayout::DESIGN_WIDTH) / 2);
    // The left limit is tested first and wins. The right one acts only once the tip would pass the
    // screen's edge.
    if (spot.x < own.width / 2 + 100) spot.x = static_cast<float>(own.width / 2 + 100);
    else if (spot.x + own.width / 2 > width) spot.x = static_cast<float>(most);
    // The spot means the middle of the tip's lower edge, so the anchor has to agree with it.
    panel().setAnchor({0.5, 0});
    panel().setPosition(panel().parent()->ownPoint({spot.x * unit, spot.y * unit + bar}));
}

}  // namespace kx
