#pragma once
#include "gamecore/player/legion_info.h"
#include "gamecore/player/rank_entry.h"

// The windows of the guild. Other features open them by the link keys "legion", "legion_donate", "legion_boss" and so
// on.
namespace kx {

// ---- Without a guild ----
void showLegionNoWnd();
void showLegionCreateWnd();
void showLegionTipsInfoWnd(const LegionTipsInfo&);
enum class JoinCdKind { Cooldown = 1, QuitWarning };
void showLegionJoinCdClearWnd(double secondsLeft, JoinCdKind);

// ---- The home and the hall ----
void showLegionSceneWnd(std::optional<ElegionFuncType> building = {});  // enters the building, too
void showLegionHallWnd();
void showLegionMemInfo(const LegionMember&);
void showLegionManage(const LegionMember&);
void showLegionChangeWnd(std::optional<ELegionChangeTab> = {});  // without one, the tab that was shown last
void showLegionLimitSetWnd();

// ---- Activities ----
void showLegionDonateWnd();
void showLegionDinner();
void showLegionBless();
void showLegionRolling();

// ---- The boss ----
void showLegionBossWnd();
void showLegionBossBuff();  // sells buffs, then starts the fight and hides the line-up
void showLegionBossAward();
void showLegionBossRank(const std::vector<RankEntry>&);

}  // namespace kx
