#pragma once
#include "gamecore/award.h"

// Shortcuts to the late game, used by tests and by the options of kx_localserver. Each is a transaction, after which a
// client that is online fetches its snapshot again. To move the clock forward, use `world().advanceClock`.
namespace kx {

class Role;

namespace commands {
void edit(std::int64_t role, const std::function<void(Role&)>& change);
void give(std::int64_t role, const std::vector<Award>&);
void setLevel(std::int64_t role, int level);      // upwards only
void setChapter(std::int64_t role, int chapter);  // all levels before it are passed with three stars
}  // namespace commands

}  // namespace kx
