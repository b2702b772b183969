/*
 * Shows the world boss windows before and after the boss arrives, all from the state that
 * setSiegeState prepares.
 */
#include "../gallery.h"
#include "../story/story_state.h"
#include "gamecore/combat/combat_system.h"
#include "gamelogic/world_boss/openers.h"

namespace kx {
namespace {

// A negative arrives lies in the past: then one fight counts as fought and the player holds rank
// 37 with 347'600 damage, otherwise there is neither.
void setSiegeState(int boss, double arrives) {
    story::setPlayerLevel(40);
    story::setWorldBossState(arrives);
    // Changes a copy, so that what setWorldBossState has just set besides the two counts is kept.
    WorldBossInfo info = *gameData<WorldBossInfo>();
    info.DailyCount = 3;
    info.CombatCount = arrives < 0 ? 1 : 0;
    story::have(info);
    story::have(WorldBossDetail{.BossId = boss, .BossHurt = 86'420'000, .TargetHurt = 410'000'000});
    story::have(arrives < 0 ? WorldBossRank{{37, 347'600}} : WorldBossRank());
}

const Exhibit kExhibits[] = {
    {"world_boss",
     [] {
         setSiegeState(4, -600);
         showWorldBossWnd();
     }},
    {"world_boss_to_come",
     [] {
         setSiegeState(1, 5000);
         showWorldBossWnd();
     }},
    {"world_boss_sweep",
     [] {
         setSiegeState(1, -600);
         showWorldBossSweepWnd({{EResourceType::Item, 1000408, 6}}, 347'600);
     }},
    {"world_boss_revival",
     [] {
         setSiegeState(1, -600);
         g_CombatSystem->startTestBattle();
         showWorldBossRebornWnd();
     }},
};

}  // namespace
}  // namespace kx
