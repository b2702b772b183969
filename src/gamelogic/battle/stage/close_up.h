#pragma once
#include "platform/geometry.h"

namespace kx {

// The camera's slight move towards the blows of a big skill, and its jolt as they land. It only changes the picture:
// the battle goes on meanwhile.
class CloseUp {
public:
    void approach(Point at);  // a place of the field
    void withdraw() { m_near = false; }
    void jolt() { m_jolt = 1; }
    void reset() { *this = {}; }
    void tick(double dt);

    double scale() const;   // of the field
    Point offset() const {  // of its corner, so that the place stays where it is
        return m_at * (1 - scale());
    }

private:
    Point m_at, m_goal;
    double m_time = 0, m_share = 0, m_jolt = 0;  // m_share: 0 far, 1 near
    bool m_near = false;
};

}  // namespace kx
