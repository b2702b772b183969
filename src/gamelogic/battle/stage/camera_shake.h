#pragma once
#include "platform/rig/skeleton.h"

namespace kx {

// The screen trembles under great blows: the battlefield follows a bone. The player may switch it off.
class kxCameraShake {
public:
    kxCameraShake();
    static bool isEnable();
    static void setEnable(bool);

    void shake() { m_time = 0; }
    Point tick(double dt);  // how far everything is from its place now

private:
    Ref<Skeleton> m_path;
    double m_time = 10;  // since the last blow
};

}  // namespace kx
