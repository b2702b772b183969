#pragma once
#include "platform/rig/skeleton.h"

namespace kx {

// Shakes the battlefield under heavy hits, along the path of an animated bone. The player may switch it off.
class kxCameraShake {
public:
    kxCameraShake();
    static bool isEnable();
    static void setEnable(bool);

    void shake() { m_time = 0; }
    Point tick(double dt);  // returns the present offset of the field

private:
    Ref<Skeleton> m_path;
    double m_time = 10;  // seconds since the last shake
};

}  // namespace kx
