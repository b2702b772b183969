#pragma once
#include "platform/draw/batch.h"

namespace kx {

// The clouds over the lands that the story has not reached: one over each square of the map. One clock moves them all.
class kxForceFog : public Node {
public:
    enum class Lift { AtOnce, Slowly };
    kxForceFog();
    void cover();     // the whole map
    void open(Lift);  // the groups that the server has opened
    bool covers(int square) const;

private:
    struct Cloud {
        Batch::Piece& piece;
        Point place;
        double lifting = -1;  // seconds since it began to fade
    };
    void drift(double frameTime);

    std::vector<Cloud> m_clouds;
    double m_time = 0;
};

}  // namespace kx
