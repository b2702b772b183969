/*
 * Lets the player arrange the team for a campaign fight and then asks the server to start it. The
 * layout lives in kCampaignHandler.slots, which the strip of heroes, the drag handler and the
 * automatic formation all edit in place; save then sends the whole array. The server's answer
 * comes back as an event that redraws the player's side, while the enemy side is filled once per
 * opening. The start of the fight hides the window.
 */
#include "gamecore/audio.h"
#include "gamecore/backdrop.h"
#include "gamecore/tables/formations.h"
#include "gamelogic/battle/line_up/hero_drag.h"
#include "gamelogic/campaign/campaign_parts.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/formation/placing.h"
#include "gamelogic/formation/zhanwei_list_panel.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_campaign.h"
#include "network/msg_fight.h"
#include "platform/sprite.h"

namespace kx {
namespace {

constexpr double kRaised = 132;     // lifts the backdrop above the strip of heroes
constexpr double kTapPause = 1.5;   // seconds from one request for the fight to the next
constexpr double kLongPress = 0.5;  // seconds

// Cells count from 1 and the array from 0, so cell 1 is slots[0]. The cell must lie between 1 and
// the size of the array: 0 would wrap round to a huge index. The result is a reference, so callers
// assign through it; the value 0 marks a free cell.
std::int64_t& slot(int cell) { return kCampaignHandler.slots[static_cast<std::size_t>(cell) - 1]; }

// The edit shows at once; the answer then replaces it with the server's layout.
void save(int zhanweiId = kCampaignHandler.getZhanweiId()) {
    // The default id is read from the handler at each call, so a plain edit of the cells keeps the
    // current battle position.
    send(GS_Campaign_SetLayout_Req{zhanweiId, kCampaignHandler.slots});
}

// A hero in the strip below the field. A tap puts the hero in the first free cell, or takes the hero out.
class kxCampaignHeroListCard : public Panel {
public:
    kxCampaignHeroListCard() : Panel("layout/campaign/tb_herocard") {
        m_touch.onTap([this] { onTouch(); });
    }

    void refresh(const HeroBaseInfo& hero) {
        m_heroId = hero.HeroId;
        bindHero(*this, hero);
        bindWounds(*this, m_heroId);
        get("used").setVisible(kCampaignHandler.isWorking(m_heroId));
    }

private:
    void onTouch() const {
        auto own = kHeroHandler.getHeroByHeroId(m_heroId);
        // Holding for more than half a second shows the hero's details instead of moving the hero.
        // This needs one of the player's own heroes; for a helper that kHeroHandler does not know,
        // a long press acts as a tap.
        if (own && m_touch.heldFor() > kLongPress) return showTipHeroWnd(*own, true);
        // A fallen hero can be neither placed nor taken out by a tap, though the long press above
        // still works.
        if (kCampaignHandler.hasFallen(m_heroId)) return;

        bool leaves = kCampaignHandler.isWorking(m_heroId);
        for (int cell = 1; cell <= std::ssize(kCampaignHandler.slots); ++cell) {
            // When the hero leaves, the loop skips cells that hold somebody else; when the hero
            // joins, it skips cells that are taken or closed. With the slots 5, 0, 7 and the cells
            // open, a tap on hero 9 fills cell 2, and a tap on hero 7 empties cell 3.
            if (leaves ? slot(cell) != m_heroId : slot(cell) || !kCampaignHandler.isCellOpen(cell)) continue;
            slot(cell) = leaves ? 0 : m_heroId;
            return save();
        }
        // Reached by a joining hero when each cell is either taken or closed.
        refuse(true, "队伍人数已达上限！");
    }

    Button& m_touch = get<Button>("touch");
    std::int64_t m_heroId = 0;
};

// The line-up before a campaign fight, where the player arranges the campaign's own team of heroes and helpers.
class kxCampaignEmbattleWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/campaign/campaign_embattle", .fullScreen = true, .name = "wndCampaignEmbattle"};
    kxCampaignEmbattleWnd() {
        m_drag.onTap = [](const kxEmbattleLeftItem& cell) {
            slot(cell.slotIndex) = 0;
            save();
        };
        m_drag.onExchange = [this](int from, int to) { exchange(from, to); };
        get<kxTableViewHelper>("layerContent").setEdgeMasks({.left = &get("moreLeft"), .right = &get("moreRight")});
        kxUIEffect::runFadeToAction(get("moreRight"));
        m_fight.onTap([this] { onFight(); });
        get<Button>("btnAutoFormation").onTap([this] { onAutoFormation(); });
        get<Button>("btnTech").onTap(showCampaignTechChangeWnd);
        get<Button>("btnBuff").onTap(showCampaignBuffWnd);
        // The answer may differ from what was sent, so the player's side is drawn again from the
        // handler.
        registerEvent(*this, Event_GS_Campaign_FightLayout_Ack, [this] { refreshLeft(); });
        registerEvent(*this, Event_CommFight_Ack, [this] { hide(); });
    }

    void refreshNormal(const CampaignEventRow& enemy) {
        // Kept for onFight, which sends it to tell the server which event to fight.
        m_eventName = enemy.eventName;
        refreshScene(enemy.battleScene);
        refreshRight();
        refreshLeft();
    }

private:
    void refreshScene(int scene) {
        Node& layer = get("layerScene");
        // Removes the backdrop of the previous fight; otherwise each opening would add another one
        // to the layer.
        layer.removeChildren();
        layer.emplace<Backdrop>(scene).raise(kRaised);
        m_effectFanPai.refreshBone("effect/rig/zhuanchang/zhuanchang");
        m_effectFanPai.setAnimation("animation2", false);
    }

    void refreshRight() {
        // Without data on the enemy team an empty one is used: the cells are cleared and the power
        // reads 0.
        auto enemies = gameData<EnemyTeam>();
        const BattleTeam team = enemies ? *enemies : EnemyTeam();
        for (kxEmbattleRightItem* cell : m_rightItems) {
            // Units are matched by their Index, not by their place in the list, so gaps in the
            // line-up stay gaps. A cell with no unit gets null.
            auto unit = std::ranges::find(team.HeroList, cell->slotIndex, &BattleHero::Index);
            cell->refresh(unit == team.HeroList.end() ? nullptr : &*unit);
        }
        get<Label>("lbEnemyPower").setText(str(team.RoleBaseInfo ? team.RoleBaseInfo->FV : 0));
    }

    void refreshLeft() {
        // The answer to a layout request can arrive after the window has been hidden, when its
        // cells have already been freed.
        if (!isShow()) return;
        m_heroList.fill(kCampaignHandler.getHeroList(),
                        [](auto& card, const HeroBaseInfo& hero) { card.refresh(hero); });
        for (auto* name : {"lbSelfPower", "lbSelfPower1"})
            get<Label>(name).setText(str(kCampaignHandler.getFightValue()));
        refreshFormation();
        refreshBuffs();
        m_positions.refreshCampaign();
        for (kxEmbattleLeftItem* cell : m_leftItems) {
            // A free cell has no hero detail, so a default HeroBaseInfo stands in and the cell is
            // still refreshed, including whether it is open.
            HeroBaseInfo hero = kCampaignHandler.getHeroDetail(slot(cell->slotIndex)).value_or(HeroBaseInfo());
            cell->refresh(hero.TemplateId, hero.Awake > 0, kCampaignHandler.isCellOpen(cell->slotIndex));
        }
    }

    void refreshFormation() {
        const Formation* formation = kxFormationCsvTable.getRecord(kCampaignHandler.getFormationId());
        setPicture(get<Sprite>("spriteCurrFormation"), formation ? formation->icon : "icons/formation");
        get<Label>("formationName").setText(formation ? formation->name : "阵法");
    }

    void refreshBuffs() {
        int place = 0;
        double bonus = 0;
        for (EQuality quality : kCardQualities) {
            auto [count, fvFactor] = kCampaignHandler.buffCardTypeNum(quality);
            // The labels are numbered in the order of kCardQualities: blue is lbBuffNum1, purple 2
            // and golden 3. A change of that order must be made in the layout too.
            get<Label>(str("lbBuffNum", ++place)).setText(str(count));
            // The factors are fractions that add up: 0.25 and 0.5 give 0.75, which bonusText shows
            // as 75 percent.
            bonus += fvFactor;
        }
        get<Label>("lbBuffAdd").setText(bonusText(bonus));
    }

    void exchange(int from, int to) {
        // Either cell may be free: the 0 is swapped as well, which simply moves the hero.
        std::swap(slot(from), slot(to));
        save();
        refreshLeft();
    }

    static bool nobodyStands() {
        // all_of is true for an empty list, so a team without heroes counts as fallen too.
        return std::ranges::all_of(kCampaignHandler.getHeroList(),
                                   [](const HeroBaseInfo& hero) { return kCampaignHandler.hasFallen(hero.HeroId); });
    }

    // Each press takes the next of the battle positions.
    void onAutoFormation() {
        const auto& positions = kxZhanweiCsvTable.records();
        // The remainder wraps the count round: with three positions, the presses take 0, 1, 2 and
        // then 0 again. The table must hold at least one record, since a remainder by zero is
        // undefined.
        const Zhanwei& position = positions[m_btnCount++ % positions.size()];
        kCampaignHandler.slots = placedForCampaign(position);
        // The new id is passed explicitly because the default would send the position the handler
        // still has.
        save(position.id);
    }

    void onFight() {
        // The tests run from left to right and stop at the first that holds: a grey button ends
        // the call silently, and at most one message is shown.
        if (m_fight.grey() || refuse(nobodyStands(), "武将均已阵亡，可寻找灵泉，或关闭战役后重新开启") ||
            refuse(kCampaignHandler.isEmpty(), "请选择上阵角色"))
            return;
        // The grey button blocks a second request for 1.5 seconds. It is then released, so the
        // player can try again if no fight has begun.
        m_fight.setGrey(true);
        play(panel(), steps().wait(kTapPause).atEnd([this] { m_fight.setGrey(false); }));
        endWithWnd(panel());
        send(GS_CampaignEvent_FightStart_Req{m_eventName});
    }

    void onHide() override {
        // What is released here is set up again by refreshNormal at the next opening.
        m_drag.cancel();
        m_effectFanPai.free();
        for (kxEmbattleCell* cell : m_leftItems) cell->free();
        for (kxEmbattleCell* cell : m_rightItems) cell->free();
        g_Audio.preLoadMgr.stop();
    }

    std::vector<kxEmbattleLeftItem*> m_leftItems = makeCells<kxEmbattleLeftItem>(*this, "own");
    std::vector<kxEmbattleRightItem*> m_rightItems = makeCells<kxEmbattleRightItem>(*this, "enemy");
    // Must be declared after m_leftItems, because members are initialised in the order of
    // declaration and this one is built from those cells.
    HeroDrag m_drag{get("layerDrag"), m_leftItems, {}};
    Grid<kxCampaignHeroListCard> m_heroList{get("layerContent")};
    kxZhanweiListPanel m_positions{get("panelFormationListTip")};
    kxUIAnimation& m_effectFanPai = get<kxUIAnimation>("effectFanPai");
    std::string m_eventName;
    std::size_t m_btnCount = 0;
    Button& m_fight = get<Button>("btnFight");
};

}  // namespace

// The window has to be open before refreshNormal runs, as refreshLeft does nothing while it is
// hidden.
void showCampaignEmbattleWnd(const CampaignEventRow& enemy) { open<kxCampaignEmbattleWnd>().refreshNormal(enemy); }

}  // namespace kx
