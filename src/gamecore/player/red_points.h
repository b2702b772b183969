#pragma once
#include "gamecore/enums.h"
#include "gamecore/player/member.h"

#include <map>

namespace kx {

// The small marks on menus and buildings: something can be done there now. Asking the features takes long, so they are
// asked once a second, and never during a battle; windows read what they answered.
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

// A reason for a mark, in the file of its feature; any reason is enough.
//     const RedPoint kMail(ERedPointType::Mail, [] { return kMailHandler.hasRedPoint(); });
class RedPoint {
public:
    RedPoint(ERedPointType, std::function<bool()> due);
};

}  // namespace kx
