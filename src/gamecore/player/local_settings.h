#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/member.h"

#include <string>

namespace kx {

// Remembers on this device whether the player has seen something.
struct SeenMark {
    std::string key;  // empty: never due
    std::string seenAs = "0";

    bool due() const;
    void see() const;
};

// The player's settings on this device, and the markers of what has been seen.
class kxSetHandler {
public:
    void start();  // stores the defaults of unset settings

    bool getChoukaNotifyState() const;  // ask before ten heroes are drawn
    void setChoukaNotifyState(bool on) const;
    bool getXilianNotifyState() const;  // ask before a hero is trained
    void setXilianNotifyState(bool on) const;

    // ---- Seen once ----
    SeenMark firstChargeWnd() const;
    SeenMark mainMenuNewTag(EFuncType) const;
    SeenMark mainBuildingNewTag(EBuildingType) const;
    SeenMark newFunction(EFuncType) const;                                // announced after a chapter
    SeenMark chapterShow(int chapter) const;                              // presented when the story reaches it
    SeenMark gmFirstRed(EOperateType, const std::string& eventId) const;  // pages of the server's events
    // ---- Seen today ----
    SeenMark forceMainFinger() const;  // the hint in the story window
    SeenMark legionParty() const;      // a banquet of the guild that has ended
};
inline Member<kxSetHandler> kSetHandler;

}  // namespace kx
