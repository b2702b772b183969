#pragma once
#include "gamecore/player/member.h"

namespace kx {

// What the player knows of his guild besides the server's records.
struct kxLegionHandler {
    int BossId = -1;  // the stage of the coming boss fight, as its preview has told it
};
inline Member<kxLegionHandler> kLegionHandler;

}  // namespace kx
