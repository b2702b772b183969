/*
 * Runs the hero window: it keeps the selected hero in m_hero and shows that hero in one of two
 * views, with the list of heroes alongside. refresh opens the window on a hero, a tap in the list
 * changes the selection, and a tap on a worn piece switches to the equipment view. Game events
 * only mark the window as outdated, and the next frame calls refreshUpdate, which fetches the hero
 * again and refills the view and the list. Filling reads m_hero, so it must be set first.
 */
#include "gamebase/text_util.h"
#include "gamecore/audio.h"
#include "gamecore/bubble.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/hero_bonds.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/detail/detail_view.h"
#include "gamelogic/hero/detail/equip_view.h"
#include "gamelogic/hero/hero_answers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/hero/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// A hero's icon in the window's list.
struct kxHeroItem : Panel {
    kxHeroItem() : Panel("layout/hero/tb_hero") {}

    void refresh(const HeldHero& hero, bool selected) {
        setTag(heldKey(hero));
        icon.refresh(view(hero.HeroBaseInfo));
        bool placed = bindOwnHero(*this, hero.HeroBaseInfo);
        // The dot needs both answers: a hero for whom bindOwnHero gives false gets none, even with
        // something to notify.
        setDot(*this, placed && kHeroHandler.getHeroNotify(hero));
        setSign(*this, kHeroHandler.getHeroCanStarUp(hero.HeroBaseInfo) ? MarkSign::Up : MarkSign::None);
        get("spriteSelect").setVisible(selected);
    }

    kxItem& icon = get<kxItem>("spriteIcon");
};

// True if the hero now wears a fate piece that wasn't worn before. Pieces are compared by
// TemplateId, so swapping one for another of the same template doesn't count. Empty slots are
// skipped.
bool activatedEquipFate(const HeldHero& before, const HeldHero& now) {
    return std::ranges::any_of(now.EquipList, [&](const WornEquip& worn) {
        return worn.Equip && kxFateEquipTable.isFateEquip(heldKey(now), worn.Equip->TemplateId) &&
               !wears(before, worn.Equip->TemplateId);
    });
}

// The hero window: a list of all owned heroes, and the detail view or the equipment view of the selected one.
class kxHeroEquipDetailWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/hero/heroEquipDetail",
                                  .entrance = Entrance::BackEffect,
                                  .fullScreen = true,
                                  .name = "wndHeroEquipDetail"};

    kxHeroEquipDetailWnd() {
        get<Button>("btnUpgradeAll").onTap([this] { onUpgradeAll(); });
        get<Button>("btnEquip").onTap([this] { onEquip(); });
        // One answer posts several of these; the window is filled once, in the next frame.
        for (GameEvent event :
             {Event_Update_Hero, Event_Update_FragHero, Event_Update_Item, Event_Update_Equip, Event_Update_Money})
            registerEvent(*this, event, [this] { m_outdated = true; });
    }

    void refresh(int heroId) {
        m_hero = kHeroHandler.find(heroId);
        // Stops here before anything below reads the hero, as heroId() dereferences m_hero.
        if (!m_hero || !heroRow(heroId)) return hide();
        // Everything is filled below, so an update marked earlier needs no second pass.
        m_outdated = false;
        onEquip();
        fillList();
        showSelected();
        playHeroVoice(heroId);
    }

    void startAnew() override { refreshUpdate(); }  // The player may have chosen another hero since it was opened.

    // Closing from the equipment view only goes back to the detail view. The window itself closes
    // from there.
    void onClose() override {
        if (m_heroDetail.visible()) kxBaseWnd::onClose();
        else onEquip();
    }

    void onFrameUpdate(double) override {
        // The flag is cleared before the refresh, so an event that arrives during it is kept for
        // the next frame.
        if (std::exchange(m_outdated, false)) refreshUpdate();
    }

private:
    int heroId() const { return heldKey(*m_hero); }

    // ---- The two views ----

    void onEquip() {
        switchView(false);
        m_heroDetail.setHeroDetailTabMoney();
    }

    void onHero(EEquipType slot) {
        if (!m_heroEquip) m_heroEquip = &get("views").emplace<kxHeroEquipWnd>(m_money);
        // This fills the equipment view, which may select a slot of its own choice. The tapped
        // slot must therefore be selected afterwards.
        switchView(true);
        m_heroEquip->refreshEquipDetail(slot);
        m_heroEquip->setEquipDetailTabMoney();
    }

    void switchView(bool equipment) {
        // The visibility has to be set before refreshDetail, which uses it to tell which view to
        // fill.
        m_heroDetail.setVisible(!equipment);
        if (m_heroEquip) m_heroEquip->setVisible(equipment);
        get("btnEquip").setVisible(equipment);
        get<Label>("title").setText(equipment ? "装 备" : "武 将");
        refreshDetail();
    }

    // Fills only the visible view.
    void refreshDetail() {
        // The row is used unchecked because refresh and fillList admit only heroes that pass
        // heroRow.
        const Hero& row = *kxHeroTable.getRecord(heroId());
        m_backdrop.load(row.country);
        Strengthened all = strengthened();
        get("upgradeAllTag").setVisible(all.levels > 0);
        get("upgradeAllPrice").setVisible(all.price > 0);
        get<Label>("lbUpgradeAll").setText(kxUtil::formatPrice(all.price));
        for (const char* line : {"upgradeAllPrice", "upgradeAll"}) arrange(get(line));
        // m_heroEquip can't be null here: the detail view is hidden only by onHero, which makes
        // the equipment view first.
        if (!m_heroDetail.visible()) return m_heroEquip->refreshDetail(m_hero, row);
        // The equipment view consumes this slot itself. While it is hidden the slot is dropped, or
        // it would change the selection there at a later visit.
        kHeroSuccesses.wornSlot.reset();
        m_heroDetail.refreshDetail(m_hero, row);
    }

    void refreshUpdate() {
        auto now = kHeroHandler.find(heroId());
        if (!now) return hide();
        // Compares the old state with the new one, so it must come before m_hero is replaced.
        if (activatedEquipFate(*m_hero, *now)) g_Bubble.bubbleInfo("缘分效果激活");
        m_hero = now;
        refreshDetail();
        // The list scrolls only if the hero's place has changed, for example from 3 to 1.
        // Otherwise the player's scroll position is left alone.
        int before = placeInList();
        fillList();
        if (placeInList() != before) showSelected();
    }

    // ---- The list ----

    void fillList() {
        m_heroes = kHeroHandler.getHeroByCountry();
        std::erase_if(m_heroes, [](const auto& hero) { return !heroRow(heldKey(*hero)); });
        m_items.fill(m_heroes, [this](kxHeroItem& item, const kxHeroHandler::Held& hero) {
            item.refresh(*hero, heldKey(*hero) == heroId());
            // The handler keeps the id and not the hero, so a tap fetches the state of that
            // moment.
            item.icon.onTap([this, id = heldKey(*hero)] { onTouchItem(id); });
        });
    }

    // Gives the index in m_heroes, or the size of the list if the hero isn't in it.
    int placeInList() const {
        auto isShown = [id = heroId()](const auto& hero) { return heldKey(*hero) == id; };
        return static_cast<int>(std::ranges::find_if(m_heroes, isShown) - m_heroes.begin());
    }

    void showSelected() { m_items.show(placeInList() + 1); }  // and the row after it

    void onTouchItem(int id) {
        auto hero = kHeroHandler.find(id);
        // A tap on the hero already shown does nothing, so it doesn't start the voice again.
        if (!hero || id == heroId()) return;
        m_hero = hero;
        refreshDetail();
        // The heroes and their order are the same, so the list needn't be built again. The
        // selection frame follows m_hero, which must be set by now.
        m_items.redraw();
        g_Audio.stopAllSound();
        playHeroVoice(id);
    }

    Strengthened strengthened() const {
        return strengthenAll(*m_hero, g_Self.getLevel(), kMoneyHandler.count(EMoneyType::Gold));
    }

    // The total is worked out again at the tap, so it reflects the gold and level of that moment
    // and not those of the last refresh.
    void onUpgradeAll() {
        if (!refuse(strengthened().price == 0, "没有可升级的装备"))
            send(GS_Hero_EquipUpgrade_Req{.TemplateId = heroId()});
    }

    CountryBackdrop m_backdrop{get("ground")};
    kxMoneyPanel& m_money = createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
    // Takes m_money, so it must be declared after it: members are initialized in the order of
    // their declaration.
    kxHeroDetailWnd& m_heroDetail =
        get("views").emplace<kxHeroDetailWnd>(*this, m_money, [this](EEquipType slot) { onHero(slot); });
    kxHeroEquipWnd* m_heroEquip = nullptr;  // made on first use
    Grid<kxHeroItem> m_items{get("items"), {.scrollFrom = 5}};
    std::vector<kxHeroHandler::Held> m_heroes;  // as listed
    kxHeroHandler::Held m_hero;
    bool m_outdated = false;
};

}  // namespace

kxBaseWnd& showHeroEquipDetailWnd(const HeldHero& hero) { return open<kxHeroEquipDetailWnd>(heldKey(hero)); }

}  // namespace kx
