/*
 * Builds the tab that lists a hero's fates and shows which of them are in effect. The page turns
 * equipment fates and hero fates into the same FateView, so that one kind of row can draw both.
 * Each row keeps its view, because its button later needs the ids to decide which where-to-get
 * window to open. The page holds no fate state of its own and rebuilds the whole list each time it
 * is shown.
 */
#include "gamebase/text_util.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/detail/hero_page.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/text_color.h"

namespace kx {
namespace {

// What a row shows of a hero fate or an equipment fate.
struct FateView {
    std::string name, bonus, caption;
    std::string partners;  // with colour runs
    CellView cell;
    bool active = false;
    std::vector<int> heroes;  // the partners
    // Stays 0 for a hero fate, and onGoto then turns to the partners.
    int equip = 0;
};

// The bonuses are joined with no separator, and the plain spaces inside each text are removed as
// well.
std::string bonusText(const std::vector<AttrBonus>& bonuses) {
    std::string text;
    for (const AttrBonus& bonus : bonuses) text += kxHeroHelper::getAttributeString(bonus);
    std::erase(text, ' ');
    return text;
}

std::string partnerText(const std::string& name, bool owned) {
    return kxUtil::getRichColorString(name, owned ? "0xA5E88A" : "0xB9AD9B");
}

CellView iconOf(EResourceType type, int id) { return view({type, id, 1}, {.name = false, .number = false}); }

// The fate is active only if all partners found in the hero table are owned: with three partners
// of whom the third is missing, active goes true, true, false. An id without a table row is
// skipped and doesn't count against the fate.
FateView viewOf(const FateHero& fate) {
    FateView shown{.name = fate.name, .bonus = bonusText(fate.attr), .caption = "拥有", .active = true};
    for (int id : fate.tid) {
        const Hero* partner = kxHeroTable.getRecord(id);
        if (!partner) continue;
        bool owned = kHeroHandler.find(id) != nullptr;
        shown.active &= owned;
        // The comma depends on heroes still being empty for the first partner, so this must stay
        // before the push_back.
        shown.partners += str(shown.heroes.empty() ? "" : ",", partnerText(partner->name, owned));
        shown.heroes.push_back(id);
        // Each pass overwrites the cell, so the row ends up with the icon of the last partner
        // found.
        shown.cell = iconOf(EResourceType::Hero, id);
    }
    return shown;
}

// Having the piece is enough for the owned colour of its name, but the fate becomes active only
// when this hero wears it.
FateView viewOf(const FateEquip& fate, const Equip& piece, const HeldHero& hero) {
    bool worn = wears(hero, fate.tid);
    return {.name = fate.name,
            .bonus = bonusText(fate.attr),
            .caption = "穿戴",
            .partners = partnerText(piece.name, worn || kEquipHandler.btempIdEquipHave(fate.tid)),
            .cell = iconOf(EResourceType::Equip, fate.tid),
            .active = worn,
            .equip = fate.tid};
}

// The row of one fate. Its button opens the where-to-get window for the equipment or a partner.
class kxHeroDetailWnd_Fate_Sub : public Panel {
public:
    kxHeroDetailWnd_Fate_Sub() : Panel("layout/hero/tb_fateItem") {
        m_partners.setAnchor({0, 0.5});
        get<Button>("btnGoto").onTap([this] { onGoto(); });
    }

    void refresh(const FateView& fate) {
        m_fate = fate;
        // The row may now show another fate, so the turn starts again at its first partner.
        m_touchCount = 0;
        get<kxItem>("icon").refresh(fate.cell);
        constexpr double kUnmet = 120;
        get("ground").setOpacity(fate.active ? 255 : kUnmet);
        write("name", fate.name, fate.active ? "good" : "purple");
        write("bonus", fate.bonus, fate.active ? "good" : "dim");
        write("caption", fate.caption, "label");
        m_partners.refresh(fate.partners);
    }

private:
    void write(std::string_view name, const std::string& text, std::string_view color) {
        auto& label = get<Label>(name);
        label.setText(text);
        setTextColor(label, color);
    }

    // Successive taps go through the partners in turn.
    void onGoto() {
        // With three partners, the taps open numbers 0, 1, 2 and then 0 again. The test for an
        // empty list also keeps the remainder from dividing by zero.
        if (m_fate.equip) showGetWayWnd(EResourceType::Equip, m_fate.equip);
        else if (!m_fate.heroes.empty()) showHeroGetWay(m_fate.heroes[m_touchCount++ % m_fate.heroes.size()]);
    }

    kxAttributeLine& m_partners = get("partners").emplace<kxAttributeLine>();
    FateView m_fate;
    std::size_t m_touchCount = 0;
};

// Lists a hero's fates: the bonuses for wearing certain equipment and for owning certain other heroes.
class kxHeroDetailWnd_Fate : public HeroPage {
public:
    explicit kxHeroDetailWnd_Fate(Place place) : HeroPage(place, "layout/hero/page_fate", EMoneyType::Tili) {}

private:
    // Equipment fates are listed before hero fates. An equipment fate whose piece has no table row
    // is left out, since viewOf needs the piece's name.
    void show(const HeldHero& hero, const Hero& row) override {
        std::vector<FateView> fates;
        for (const FateEquip* fate : kxFateEquipTable.getEquipFateRecord(row.id))
            if (const Equip* piece = kxEquipTable.getRecord(fate->tid)) fates.push_back(viewOf(*fate, *piece, hero));
        for (const FateHero* fate : kxFateHeroTable.getHeroFateRecord(row.id)) fates.push_back(viewOf(*fate));
        m_list.fill(fates, [](kxHeroDetailWnd_Fate_Sub& cell, const FateView& fate) { cell.refresh(fate); });
    }

    Grid<kxHeroDetailWnd_Fate_Sub> m_list{get("list"), {.empty = &get("empty")}};
};

}  // namespace

std::unique_ptr<HeroPage> createHeroFateDetailPanel(HeroPage::Place place) {
    return std::make_unique<kxHeroDetailWnd_Fate>(place);
}

}  // namespace kx
