#pragma once
#include "gamecore/enums.h"
#include "platform/draw/batch.h"

#include <array>

namespace kx {

// A batch that is filled anew each frame from pieces that it keeps.
class ParticleBatch : public Batch {
public:
    // Pieces of scale 1 show the picture `width` wide.
    ParticleBatch(std::string_view picturePath, double width, Blend = Blend::Over);
    void restart();
    void put(Point position, double scale, double rotation, double opacity = 255);

private:
    double m_unit = 1;
    std::size_t m_used = 0;
};

// The glowing trail of flying coins.
class kxBatchStar : public ParticleBatch {
public:
    kxBatchStar();
    void emitStar(Point, bool toTheRight);
    void update(double dt);
    std::size_t count() const { return m_stars.size(); }

private:
    struct Star {
        Point start, drift;
        double age = 0;
    };
    std::vector<Star> m_stars;
};

// Where collected coins fly, in the coin layer's own space.
struct CoinTargets {
    Point gold, skillExp, heroExp;
    std::function<void(EMoneyType)> onArrival = [](EMoneyType) {};
};

// The coins of the idle window. They are plain values whose place follows from their age, drawn as one batch a kind.
// Its origin is the heap of gains.
class kxBatchGold : public Node {
public:
    explicit kxBatchGold(CoinTargets);
    void emitGold();                              // from the heap to the currencies
    void emitNpcFallGold(Point feet, bool boss);  // onto the ground, and from there to the heap
    void emitSweepGold(Point feet);
    void update(double dt);
    std::size_t count() const { return m_coins.size(); }
    const kxBatchStar& stars() const { return *m_stars; }

private:
    struct Curve {
        Point start, control1, control2, end;
        Point at(double share) const;  // slow at first
    };
    struct Coin {
        std::size_t kind = 0;
        double age = 0;  // below 0 it waits for its turn
        double rotation = 0;
        Curve flight;

        // A dropped coin first falls, bounces and lies.
        bool dropped = false;
        Point from, landing;
        double height = 0, lies = 0;

        int stars = 0;
        double sinceStar = 0, lastStarX = 0;
    };
    Coin& launch(int turn);
    void dropShower(int count, Point feet, Point ground, double height);
    bool moveCollected(Coin&, double dt);  // false at its end
    bool moveDropped(Coin&, double dt);

    CoinTargets m_targets;
    std::array<ParticleBatch*, 3> m_batches;
    kxBatchStar* m_stars;
    std::vector<Coin> m_coins;
    int m_side = 1;  // dropped coins land left and right in turn
};

}  // namespace kx
