#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/member.h"

#include <string>

namespace kx {

// Something that the player has not seen yet, until he has: kept on this device, for each role.
struct SeenMark {
    std::string key;  // without one there is nothing to see
    std::string seenAs = "0";

    bool due() const;
    void see() const;
};

// What the player chose on this device, and what he has seen.
class kxSetHandler {
public:
    void start();  // writes down what is set where nothing was chosen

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
