#pragma once
#include "gamecore/enums.h"
#include "platform/draw/batch.h"

#include <array>

namespace kx {

// A batch that is refilled every frame and reuses its pieces.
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

// The coins of the idle window. Each is a plain value whose position follows from its age, and each kind is drawn as
// one batch. The node's origin is the heap of gains.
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
        Point at(double share) const;  // eased in
    };
    struct Coin {
        std::size_t kind = 0;
        double age = 0;  // seconds; negative until the coin is launched
        double rotation = 0;
        Curve flight;

        // A dropped coin first falls, bounces and rests on the ground.
        bool dropped = false;
        Point from, landing;
        double height = 0, restTime = 0;

        int stars = 0;
        double sinceStar = 0, lastStarX = 0;
    };
    Coin& launch(int turn);
    void dropShower(int count, Point feet, Point ground, double height);
    Point nextHop();
    // Both return false when the coin has arrived.
    bool moveCollected(Coin&, double dt);
    bool moveDropped(Coin&, double dt);

    CoinTargets m_targets;
    std::array<ParticleBatch*, 3> m_batches;
    kxBatchStar* m_stars;
    std::vector<Coin> m_coins;
    int m_side = 1;                  // dropped coins land left and right in turn
    std::array<int, 2> m_lastHop{};  // the width of the last hop to the left, and to the right
};

}  // namespace kx
