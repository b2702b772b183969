#include "gamelogic/not_built.h"

#include "gamecore/bubble.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/player_windows.h"

namespace kx {

static void notBuilt() { g_Bubble.bubbleInfo("尚未开放，敬请期待"); }

static const NotBuilt kPlaces({
    "idle", "arena", "grade", "pata", "bgz", "trial", "trial_1", "trial_2", "trial_3", "trial_4", "trial_5", "legion",
    "legion_donate", "legion_task", "legion_dinner", "legion_rolling", "legion_boss", "world_boss", "visit",
    "campaign", "shop", "bar", "smelt", "vip", "hero_fate", "hero_xiulian", "hero_levelup", "hero_qualityup",
    "hero_starup", "hero_skill", "herosoul", "formation", "tech", "equip_levelup", "equip_qualityup", "equip_cuilian",
    "equip_compose", "friend", "chat", "task", "rank", "peerage", "peerage_task", "shop_1", "shop_2", "shop_3",
    "shop_4", "shop_5", "smelt_hero", "smelt_equip", "smelt_demerge", "task_week", "turntable", "hero", "bag",
    "challenges", "activity", "gift", "mail"
}, notBuilt);

// Until new heroes come on cards, they show as other awards do.
static const bool kHeroCards = [] {
    g_PlayerWindows.showBarGetHeroCardWnd = [](const std::vector<Award>& heroes, const std::function<void()>& next) {
        g_PlayerWindows.showAwardWnd(heroes);
        next();
    };
    return true;
}();

bool canChanllenge() {
    notBuilt();
    return false;
}
bool showFormationWnd(bool) {
    notBuilt();
    return false;
}
void fightIdleBoss() { notBuilt(); }
void showCampaignMapWnd(int, bool) { notBuilt(); }
void showLegionBossBuff() { notBuilt(); }
void saveShielding(const RoleBaseInfo&) { notBuilt(); }
void showChatPrivate(const RoleBaseInfo&) { notBuilt(); }
void showComposeWnd(int, int) { notBuilt(); }
void showHeroEquipDetailWnd(const HeldHero&) { notBuilt(); }
void showVisitStoryWnd() { notBuilt(); }

}  // namespace kx
