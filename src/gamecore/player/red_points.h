#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/member.h"

#include <map>

namespace kx {

// Caches the red points, the dots on menus and buildings where something can be done. The checks are slow, so they run
// once a second and never during a battle.
class kxRedPointHandler {
public:
    void update(double frameTime);
    bool hasRedPoint(ERedPointType type) const {
        auto state = m_states.find(type);
        return state != m_states.end() && state->second;
    }

private:
    std::map<ERedPointType, bool> m_states;
};
inline Member<kxRedPointHandler> kRedPointHandler;

// Registers a condition for a red point, from the feature's own file. The point shows when any of its conditions holds.
//     const RedPoint kMail(ERedPointType::Mail, [] { return kMailHandler.hasRedPoint(); });
class RedPoint {
public:
    RedPoint(ERedPointType, std::function<bool()> due);
};

}  // namespace kx
