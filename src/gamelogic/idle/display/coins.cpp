/*
 * Animates coins that fly to the currency displays or drop from a figure and then gather at the
 * heap. The emit methods only append Coin values with a start delay and a precomputed path;
 * update() ages them, places them and discards those that have arrived. The drawing batches hold
 * no state of their own between frames: each is restarted and refilled on every update. Coins in
 * flight to a currency also feed the star batch, which is updated last.
 */
#include "gamelogic/idle/display/coins.h"

#include "gamecore/audio.h"
#include "gamecore/tables/resources.h"
#include "platform/draw/pictures.h"
#include "platform/sys/random.h"

namespace kx {
namespace {

// From back to front.
constexpr std::array kKinds{EMoneyType::Gold, EMoneyType::SkillExp, EMoneyType::HeroExp};
// Runs parallel to kKinds and m_batches, as Coin::kind indexes all three. A new kind needs an
// entry in each, at the same position.
constexpr std::array kTargets{&CoinTargets::gold, &CoinTargets::skillExp, &CoinTargets::heroExp};
constexpr double kCoinWidth = 46, kDroppedScale = 0.7, kSpin = 360;  // the spin in degrees a second

constexpr int kBurst = 100;                                   // coins of one collection
constexpr double kBurstFlight = 1.5;                          // seconds
constexpr double kFall = 0.7, kBounce = 0.2, kGathering = 1;  // seconds that a dropped coin spends in each phase
constexpr double kBounceWidth = 22.5, kBounceHeight = 7.5;
constexpr Point kChest{0, 100};               // above the feet, where coins spill from
constexpr int kLeastHop = 10, kMostHop = 50;  // from one coin's landing point to the next one's
constexpr int kSimilarHop = 10;               // hops that differ by less look alike
constexpr double kDropHeight = 350, kSweepHeight = 500;
constexpr std::string_view kFewCoins = "audio/sound/ui_gold_fall_3_1.mp3",
                           kManyCoins = "audio/sound/ui_gold_fall_5_1.mp3";

constexpr int kStarsPerCoin = 6;
constexpr double kStarEvery = 0.08, kStarWidth = 22;
constexpr double kStarIn = 0.25, kStarDrift = 0.75, kStarOut = 0.2;

int randomSide() { return randomBetween(0, 1) ? 1 : -1; }
Point randomPoint(int left, int right, int low, int high) {
    return {static_cast<double>(randomBetween(left, right)), static_cast<double>(randomBetween(low, high))};
}
Point toSide(Point way, int side) { return {way.x * static_cast<double>(side), way.y}; }

// Half of the coins are gold, an eighth skill points, and the rest hero experience.
std::size_t randomKind() {
    int eighth = randomBetween(1, 8);
    return eighth <= 4 ? 0 : eighth == 5 ? 1 : 2;
}

// The height is measured from the straight line between the points and reached halfway. A fall
// from y = 100 to y = 0 with height 350 passes y = 50 + 350 = 400 at share 0.5.
Point onParabola(Point from, Point to, double height, double share) {
    return from + (to - from) * share + Point(0, 4 * height * share * (1 - share));
}

}  // namespace

ParticleBatch::ParticleBatch(std::string_view picturePath, double width, Blend blend) : Batch(nullptr, blend) {
    Ref<Texture> texture = picture(picturePath);
    // The scale that brings the picture to the wanted width: 46 for a picture 92 wide gives 0.5.
    // Without a texture the unit stays 1.
    if (texture) m_unit = width / texture->size().width;
    setTexture(texture);
}

// Pieces are hidden rather than removed, so that put() can take them again from the first one on.
void ParticleBatch::restart() {
    while (m_used > 0) pieces()[--m_used].visible = false;
}

void ParticleBatch::put(Point position, double scale, double rotation, double opacity) {
    Piece& piece = m_used < pieces().size() ? pieces()[m_used] : add({});
    ++m_used;
    // Assigning the whole piece also resets the visible flag that restart() cleared.
    piece = {.position = position,
             .scale = {scale * m_unit, scale * m_unit},
             .rotation = rotation,
             .opacity = opacity,
             .own = {}};
}

// ---- Stars ----

kxBatchStar::kxBatchStar() : ParticleBatch("image/common/gold_star.png", kStarWidth, Blend::Add) {}

void kxBatchStar::emitStar(Point place, bool toTheRight) {
    m_stars.push_back({place, toSide(randomPoint(5, 15, -15, -5), toTheRight ? 1 : -1)});
}

// A star lives 1.2 seconds: it fades in on the spot, drifts, then fades out at the end of its
// drift. The smallest of the three ramps sets the opacity, so age 0.1 gives 0.1 / 0.25 * 255 =
// 102, and age 1.1 gives about 127.
void kxBatchStar::update(double dt) {
    constexpr double kLife = kStarIn + kStarDrift + kStarOut;
    for (Star& star : m_stars) star.age += dt;
    std::erase_if(m_stars, [](const Star& star) { return star.age >= kLife; });
    restart();
    for (const auto& [start, drift, age] : m_stars)
        put(start + drift * std::clamp((age - kStarIn) / kStarDrift, 0.0, 1.0), 1, 0,
            255 * std::min({age / kStarIn, 1.0, (kLife - age) / kStarOut}));
}

// ---- Launching coins ----

kxBatchGold::kxBatchGold(CoinTargets targets) : m_targets(std::move(targets)) {
    for (std::size_t kind = 0; kind < kKinds.size(); ++kind) {
        const Money* money = kxMoneyTable.getRecord(static_cast<int>(kKinds[kind]));
        m_batches[kind] = &emplace<ParticleBatch>(money ? money->moneyIcon : "", kCoinWidth);
    }
    m_stars = &emplace<kxBatchStar>();
}

kxBatchGold::Coin& kxBatchGold::launch(int turn) {
    Coin& coin = m_coins.emplace_back();
    coin.kind = randomKind();
    coin.age = -turn * randomBetween(2, 3) / 100.;
    coin.rotation = randomBetween(0, 360);
    return coin;
}

void kxBatchGold::emitGold() {
    for (int turn = 0; turn < kBurst; ++turn) {
        Coin& coin = launch(turn);
        Point start = randomPoint(-150, 150, 20, 150), end = m_targets.*kTargets[coin.kind];
        int side = randomSide();
        // Both control points lean to the same side, so the path makes one sideways bow instead of
        // an S.
        coin.flight = {start, start + toSide(randomPoint(0, 300, 0, 300), side),
                       end + toSide(randomPoint(0, 300, -300, 70), side), end};
    }
}

void kxBatchGold::emitNpcFallGold(Point feet, bool boss) {
    g_Audio.playSound(boss ? kManyCoins : kFewCoins);
    dropShower(boss ? randomBetween(8, 15) : randomBetween(5, 8), feet, feet, kDropHeight);
}

void kxBatchGold::emitSweepGold(Point feet) {
    g_Audio.playSound(kManyCoins);
    int side = randomSide();
    // Only the landing area moves aside; the coins still spill from above the feet.
    Point ground = feet + Point(side * randomBetween(250, 400), 0);
    dropShower(randomBetween(15, 30), feet, ground, kSweepHeight);
}

// A hop that is like the last one to the same side is drawn once more, so that fewer coins land on each other.
Point kxBatchGold::nextHop() {
    int& last = m_lastHop[m_side > 0];
    int width = randomBetween(kLeastHop, kMostHop);
    // With a last hop of 30, a draw of 35 is repeated once, and the second draw stands whatever it
    // is. The first hop to a side is never redrawn, since it differs from the initial 0 by at
    // least 10.
    if (std::abs(width - last) < kSimilarHop) width = randomBetween(kLeastHop, kMostHop);
    last = width;
    return toSide(randomPoint(width, width, -10, 10), m_side);
}

// Each coin lands beside the one before it.
void kxBatchGold::dropShower(int count, Point feet, Point ground, double height) {
    for (int turn = 0; turn < count; ++turn) {
        Coin& coin = launch(turn);
        // The hops add up with alternating signs: widths 40, 25 and 30, starting to the right,
        // land at 40, 15 and 45 from the ground point.
        ground = ground + nextHop();
        coin.dropped = true;
        coin.from = feet + kChest;
        coin.landing = ground;
        coin.height = height;
        coin.restTime = randomBetween(10, 13) / 10.;
        // The bounce carries on in the direction of the hop, so m_side may be flipped only after
        // this. The gathering flight starts where the bounce ends, and the heap is the node's
        // origin with some scatter.
        Point rest = ground + Point(m_side * kBounceWidth, 0), heap = randomPoint(-20, 20, 10, 30);
        int side = randomSide();
        coin.flight = {rest, ground + toSide(randomPoint(0, 80, 0, 80), side),
                       heap + toSide(randomPoint(0, 80, -50, 100), side), heap};
        m_side = -m_side;
    }
}

// ---- Moving coins ----

Point kxBatchGold::Curve::at(double share) const {
    // A cubic Bézier curve whose parameter is the squared share, so a coin starts slowly: at half
    // the time the parameter is only 0.25.
    double t = share * share, u = 1 - t;
    return start * (u * u * u) + control1 * (3 * u * u * t) + control2 * (3 * u * t * t) + end * (t * t * t);
}

void kxBatchGold::update(double dt) {
    for (ParticleBatch* batch : m_batches) batch->restart();
    std::size_t kept = 0;
    for (Coin& coin : m_coins) {
        coin.age += dt;
        // Survivors are moved to the front in place; kept never passes the coin being read. Coins
        // that still wait are kept without being drawn.
        if (coin.age < 0 || (coin.dropped ? moveDropped(coin, dt) : moveCollected(coin, dt))) m_coins[kept++] = coin;
    }
    m_coins.resize(kept);
    m_stars->update(dt);
}

bool kxBatchGold::moveCollected(Coin& coin, double dt) {
    if (coin.age >= kBurstFlight) {
        // This runs while update() walks m_coins, so the callback must not emit coins, which could
        // reallocate the vector.
        m_targets.onArrival(kKinds[coin.kind]);
        return false;
    }
    Point place = coin.flight.at(coin.age / kBurstFlight);
    m_batches[coin.kind]->put(place, 1, coin.rotation += kSpin * dt);
    if (coin.stars < kStarsPerCoin && (coin.sinceStar += dt) > kStarEvery) {
        // The star's direction comes from comparing this place with that of the previous star, or
        // with 0 for the first one.
        m_stars->emitStar(place, place.x > std::exchange(coin.lastStarX, place.x));
        coin.sinceStar = 0;
        ++coin.stars;
    }
    return true;
}

bool kxBatchGold::moveDropped(Coin& coin, double dt) {
    // Each value is the time since the end of one phase and negative before it. With a rest of 1.2
    // seconds, a coin lands at 0.7, lies still from 0.9, takes off at 2.1 and is gone at 3.1.
    // During the rest, flown is clamped to 0, which holds the coin at the start of its flight.
    double bounced = coin.age - kFall, rested = bounced - kBounce, flown = rested - coin.restTime;
    if (flown >= kGathering) return false;
    Point place = bounced < 0  ? onParabola(coin.from, coin.landing, coin.height, coin.age / kFall)
                  : rested < 0 ? onParabola(coin.landing, coin.flight.start, kBounceHeight, bounced / kBounce)
                               : coin.flight.at(std::max(flown, 0.0) / kGathering);
    if (rested < 0 || flown > 0) coin.rotation += kSpin * dt;
    m_batches[coin.kind]->put(place, kDroppedScale, coin.rotation);
    return true;
}

}  // namespace kx
