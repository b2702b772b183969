/*
 * Keeps the registered parts in two sorted lists, one for starting and one for the turns in a
 * frame, and runs their callbacks from there. A part enters both lists on construction and leaves
 * them on destruction. startParts marks the parts it has started, and endParts walks the same list
 * backwards and ends the marked ones.
 */
#include "gamecore/game_part.h"

#include "platform/error.h"

#include <algorithm>
#include <ranges>
#include <span>
#include <vector>

namespace kx {
namespace {

// Parts that are not listed come last, in the order of their registration.
constexpr std::string_view kStartOrder[] = {
    "g_ErrorDialog",  "g_RealNameHelper", "g_HttpMsgHandler", "g_WsMsgHandler", "g_Login",
    "g_Audio",        "g_Bubble",         "g_MusicState",     "g_Broadcast",    "g_Self",
    "g_CombatSystem", "g_Guide",          "g_FirstCombat",    "g_MainScene",
};
constexpr std::string_view kFrameOrder[] = {
    "g_HttpMsgHandler", "g_WsMsgHandler", "g_MusicState", "g_Audio", "g_Broadcast",   "g_MemMgr",
    "g_RealNameHelper", "g_Self",         "g_MainScene",  "g_Guide", "g_FirstCombat",
};

using Parts = std::vector<const GamePart*>;
struct Lists {
    Parts starting, updating;
};
Lists& lists() {  // a function, because parts register during static initialisation
    static Lists lists;
    return lists;
}

// A part ranks by the index of its name in the order. An unlisted name ranks at the end of the
// order: in kFrameOrder g_Audio has rank 3 and an unlisted part rank 11. upper_bound inserts
// behind equal ranks, which keeps the unlisted ones in order of registration.
void insert(Parts& parts, const GamePart& part, std::span<const std::string_view> order) {
    auto place = [&](const GamePart* p) { return std::ranges::find(order, p->spec().name) - order.begin(); };
    parts.insert(std::ranges::upper_bound(parts, place(&part), {}, place), &part);
}

}  // namespace

GamePart::GamePart(GamePartSpec spec) : m_spec(std::move(spec)) {
    insert(lists().starting, *this, kStartOrder);
    insert(lists().updating, *this, kFrameOrder);
}

GamePart::~GamePart() {
    std::erase(lists().starting, this);
    std::erase(lists().updating, this);
}

void startParts(GameState during) {
    for (const GamePart* part : lists().starting) {
        if (part->spec().during != during) continue;
        if (part->spec().start) part->spec().start();
        // Set after start has returned, so a part whose start threw stays unmarked and its end is
        // not run.
        part->m_started = true;
    }
}

void updateParts(GameState during, double frameTime) {
    for (const GamePart* part : lists().updating) {
        // The whole-process parts are updated with GameState_Invalid, which is 0, so a change of
        // state does not cut their round short.
        if (during && g_GameStateMachine.getCurrStateId() != during) return;  // one of them left the state
        if (part->spec().during == during && part->spec().update) guarded([&] { part->spec().update(frameTime); });
    }
}

void endParts(GameState during) {
    for (const GamePart* part : lists().starting | std::views::reverse) {
        // The exchange clears the mark before end runs, so a repeated call does not end a part
        // twice.
        if (part->spec().during != during || !std::exchange(part->m_started, false)) continue;
        if (part->spec().end) guarded(part->spec().end);
    }
}

void tellPlayerKnown() {
    for (const GamePart* part : lists().starting)
        if (part->spec().playerKnown) guarded(part->spec().playerKnown);
}

}  // namespace kx
