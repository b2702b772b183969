#pragma once
#include "gamecore/tables/world_map.h"
#include "gamecore/ui_animation.h"

namespace kx {

class kxForceMap;

// The player's figure on the world map. It stands exactly on a point or walks along the roads to another, lifting the
// fog on its way.
class kxForceMapAvatar : public Node {
public:
    enum class Arrival { Plain, WithEffect };
    explicit kxForceMapAvatar(kxForceMap&);

    void refresh();  // moves to the point that the server has stored
    // Returns false if the point cannot be reached or the figure is on its way already. Touches are blocked meanwhile.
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
    Point m_checked;  // where the fog was last checked
    bool m_moving = false;
};

}  // namespace kx
