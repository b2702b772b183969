#pragma once
#include "gamecore/player/friends.h"
#include "gamecore/player/rank_entry.h"

// The windows of friends and their bosses. The link key "friend" checks the function's lock first.
namespace kx {

class Button;

enum class FriendTab { Friends = 1, Find, Applications, Blocked };
void showFriendWnd(std::optional<FriendTab> = {});  // without one, the tab that was shown last

// For a button "add friend", which is disabled from then on. A full friend list only shows a toast.
void applyAsFriend(Button&, std::int64_t roleId);

void showFriendBossListWnd();
void showFriendBossWnd(const FriendBossInfo&);
void showFriendBossSweepWnd(std::int64_t bid);  // the boss window itself sweeps without asking
void showFriendBossRankWnd(const std::vector<RankEntry>&);

}  // namespace kx
