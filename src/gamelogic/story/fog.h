#pragma once
#include "platform/draw/batch.h"

#include <array>

namespace kx {

// The clouds over the lands that the story has not reached: one over each square of the map. One clock moves them all.
class kxForceFog : public Node {
public:
    kxForceFog();
    void restore(const std::vector<int>& openGroups);  // at once
    void lift(const std::vector<int>& openGroups);     // what still lies there fades
    bool covers(int square) const;

private:
    struct Cloud {
        Batch::Piece* piece;
        Point place;
        double lifting = -1;  // seconds; below 0 it stays
    };
    void drift(double frameTime);

    Batch& m_batch;
    std::vector<Cloud> m_clouds;
    double m_time = 0;
};

}  // namespace kx
