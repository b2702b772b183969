/*
 * Shows one idle level in a pop-up with two tabs: its enemies, awards and fight button, and the
 * players standing there. The window owns the level number and both tabs refer to it, so the
 * number is set before a tab is selected. The enemies aren't requested here but read from the
 * EnemyTeam in the game data. Tapping the fight button opens the line-up and then sends the event
 * on which this window hides itself.
 */
#include "gamelogic/idle/level_wnd.h"

#include "gamecore/event.h"
#include "gamecore/tables/idle.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/idle/friend_wnd.h"
#include "gamelogic/idle/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/tabs.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_fight.h"

namespace kx {
namespace {

// The tab with the level's enemies, its awards and the fight button.
class kxIdleLevel : public TabPage {
public:
    // Holds a reference to the window's number, not a copy, so that the button and refresh() use
    // the level set last. The number must outlive the page.
    kxIdleLevel(Node& layer, const int& level) : m_page(layer.emplace<Panel>("layout/idle/level_tab")), m_level(level) {
        m_page.get<Button>("btnFight").onTap([this] { openIdleLineUp(m_level); });
    }
    void refresh() override {
        const IdleLevel* level = kxIdleLevelTable.getRecord(m_level);
        // With level 0 or a level without a row, the page stays as it was.
        if (m_level == 0 || !level) return;
        m_page.get<Label>("lbDesc").setText(level->desc);
        m_page.get("btnFight").setVisible(m_level == kIdleHandler.getCurLevelId().level);
        fillAwards(m_page.get("layerContent"), level->awardList, {.name = false});
        m_page.get("taken").setVisible(kIdleHandler.allPassed());
        // Without a stored team an empty one is shown, which clears the enemies of an earlier
        // level.
        auto team = gameData<EnemyTeam>();
        showEnemies(team ? *team : EnemyTeam{});
    }

private:
    // The boss comes first. Without a boss, the first enemy fills the boss's cell.
    void showEnemies(EnemyTeam team) {
        std::vector<BattleHero>& units = team.HeroList;
        // Stable, so the other enemies keep their order: A, Boss, C becomes Boss, A, C.
        std::ranges::stable_partition(units,
                                      [](const BattleHero& unit) { return unit.State == EBattleHeroState::Boss; });
        auto cells = m_page.getAll<kxItem>("enemy");
        // With the boss's cell in front, cell i shows unit i. Surplus cells are hidden, and units
        // beyond the last cell aren't shown.
        cells.insert(cells.begin(), &m_page.get<kxItem>("bossCell"));
        for (std::size_t i = 0; i < cells.size(); ++i) {
            cells[i]->setVisible(i < units.size());
            if (i < units.size()) cells[i]->refresh(view(units[i], false));
        }
        m_page.get<Label>("bmCombatPower").setText(str(team.RoleBaseInfo ? team.RoleBaseInfo->FV : 0));
        auto& figure = m_page.get<kxHeroAvatar>("boss");
        if (units.empty()) return figure.free();
        figure.refresh(units.front().TemplateId);
    }

    Panel& m_page;
    const int& m_level;
};

// The tab with the players who stand at the level.
class kxIdleFriend : public TabPage {
public:
    kxIdleFriend(Node& layer, const int& level)
        : m_players(layer.emplace<Panel>("layout/idle/friend_tab")), m_level(level) {}
    void refresh() override { m_players.fill(kIdleHandler.getIdleLevelPlayers(m_level)); }

private:
    IdlePlayerList m_players;
    const int& m_level;
};

}  // namespace

// The details of a boss level, shown between the challenge button and the line-up.
class kxIdleLevelWnd : public kxTabWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/idle/idle_level",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .entrance = Entrance::PopIn,
                                  .name = "wndIdleLevel"};
    kxIdleLevelWnd() {
        initTab(
            {{"tabLevel", [this](Node& layer, Button&) { return std::make_unique<kxIdleLevel>(layer, m_level); }},
             {"tabFriend", [this](Node& layer, Button&) { return std::make_unique<kxIdleFriend>(layer, m_level); }}});
        registerEvent(*this, Event_FightPreview_Ack, [this] { hide(); });
    }
    void refresh(int level) {
        m_level = level;
        const IdleLevel* row = kxIdleLevelTable.getRecord(level);
        get<Label>("title").setText(row ? row->name : "");
        // Comes after m_level is set, because the tabs read the level through their reference.
        selectTab("tabLevel");
    }

private:
    int m_level = 0;
};

void showIdleLevel(int level) { open<kxIdleLevelWnd>(level); }

void openIdleLineUp(int level) {
    showEmbattleNormal(EMBATTLE_TYPE_IDLE, level, 0);
    sendEvent(Event_FightPreview_Ack);
}

}  // namespace kx
