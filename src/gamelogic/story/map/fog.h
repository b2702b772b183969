#pragma once
#include "platform/draw/batch.h"

namespace kx {

// The fog over the regions that the story has not reached: a pale wash on each square of the map, and above it cloud
// banks that cover several squares each. One clock moves them all.
class kxForceFog : public Node {
public:
    enum class Lift { AtOnce, Slowly };
    kxForceFog();
    void cover();     // the whole map
    void open(Lift);  // the groups that the server has opened
    bool covers(int square) const;
    std::function<void()> onChange;  // a square was covered, or has cleared

private:
    struct Cloud {
        Batch::Piece& piece;
        Point place;
        double lifting = -1;  // seconds since it began to fade
    };
    void addBanks(Batch&);
    void clear(Cloud&, Lift);
    void drift(double frameTime);

    std::vector<Cloud> m_clouds;                // one for each square, then the banks
    std::vector<std::vector<int>> m_banksOver;  // for each square, its banks' indices in m_clouds
    double m_time = 0;
};

}  // namespace kx
