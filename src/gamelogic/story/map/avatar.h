#pragma once
#include "gamecore/tables/world_map.h"
#include "gamecore/ui_animation.h"

namespace kx {

class kxForceMap;

// The player on the world map. He stands exactly on a point, or walks the roads to another, where the fog lifts
// before him.
class kxForceMapAvatar : public Node {
public:
    enum class Arrival { Plain, WithEffect };
    explicit kxForceMapAvatar(kxForceMap&);

    void refresh();  // stands where the server knows him
    // False when he cannot go there, or is still on his way.
    bool moveToPoint(const WorldMapPoint*, std::function<void()> arrived = {}, Arrival = Arrival::Plain);
    bool isMoveing() const { return m_moving; }

private:
    Steps walk(const std::vector<int>& path, Arrival);
    Steps jump(Point to);
    Steps appear();
    void setAvatarY(double fromX, double toX);
    void checkFog(Point at);

    kxForceMap& m_map;
    kxUIAnimation& m_hero = emplace<kxUIAnimation>();
    kxUIAnimation& m_effect = emplace<kxUIAnimation>();
    Point m_checked;  // where he last looked for fog
    bool m_moving = false;
};

}  // namespace kx
