/*
 * Measures how far the pictures of a blow are from its damage, in screen units and in seconds.
 * showTiming keeps one Field on the stage and builds a Trial for each hero, skill slot, form,
 * line-up and mood tried; each Trial puts a fresh battle into that Field. Trial::frame moves the
 * shared clock and runs the stage, whose tick advances the battle and then the Watch, which
 * collects hits and shots. The Trial turns these into notes of its own, and run() judges them once
 * the skill has died down. The worst distance and time over all trials of a slot decide whether
 * the skill lands.
 */
#include "timing.h"

#include "gamecore/combat/skill_runner.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "platform/stage.h"

#include <cstdio>
#include <map>
#include <set>

using namespace kx;

namespace {

// A blow fails beyond kLongest, about two frames of kFrame, or beyond kFarthest. kNever stands for
// both a time and a distance that nothing matched; it is far above both limits, so a hit without
// any counterpart fails by itself.
constexpr double kFrame = 1 / 30.0, kLongest = 0.07, kFarthest = 25, kNever = 1000;

using Quad = std::array<Point, 4>;

// Distance from p to the segment from a to b. The foot of the perpendicular is clamped to the
// ends: with a = (0, 0) and b = (10, 0), the point (3, 4) is 4 away, but (13, 4) is measured from
// b and is 5 away. If a and b coincide, it is the plain distance to a.
double distance(Point p, Point a, Point b) {
    double dx = b.x - a.x, dy = b.y - a.y, square = dx * dx + dy * dy;
    double along = square > 0 ? std::clamp(((p.x - a.x) * dx + (p.y - a.y) * dy) / square, 0.0, 1.0) : 0;
    return std::hypot(p.x - a.x - along * dx, p.y - a.y - along * dy);
}
// Counts the edges that have p on their positive side. For a convex quad, 0 or 4 means inside;
// both must be accepted because a mirrored picture turns its corners the other way round.
double distance(Point p, const Quad& quad) {  // 0 inside
    double nearest = kNever;
    int left = 0;
    for (std::size_t i = 0; i < 4; ++i) {
        Point a = quad[i], b = quad[(i + 1) % 4];
        nearest = std::min(nearest, distance(p, a, b));
        left += (b.x - a.x) * (p.y - a.y) - (b.y - a.y) * (p.x - a.x) > 0;
    }
    return left == 0 || left == 4 ? 0 : nearest;
}

// Corners are tested both ways, since a small quad within a large one has its own corners inside
// while the large one's corners are all outside.
double distance(const Quad& one, const Quad& other) {
    double nearest = kNever;
    for (std::size_t i = 0; i < 4; ++i) nearest = std::min({nearest, distance(one[i], other), distance(other[i], one)});
    return nearest;
}

// Looks at direct children alone and gives null if none is a skeleton. The callers that pass a
// puppet use the result unchecked, so a puppet must have its skeleton as a direct child.
Skeleton* skeletonIn(const Node& node) {
    for (const Ref<Node>& child : node.children())
        if (auto* skeleton = dynamic_cast<Skeleton*>(child.get())) return skeleton;
    return nullptr;
}

// The corners are brought to screen coordinates, so that pictures of different figures and effects
// can be compared with each other.
std::vector<std::pair<std::string_view, Quad>> picturesOf(const Skeleton& skeleton) {
    std::vector<std::pair<std::string_view, Quad>> all;
    for (const auto& [slot, corners] : skeleton.pictures()) {
        Quad quad;
        std::ranges::transform(corners, quad.begin(), [&](Point p) { return skeleton.screenPoint(p); });
        all.emplace_back(slot, quad);
    }
    return all;
}

bool isWeapon(std::string_view slot) { return slot == "weapon" || slot == "weapon_b"; }
// The slots that count as a target's body. Distances to a unit ignore its other pictures, so a
// blow that only meets the victim's weapon is not near him.
bool isBody(std::string_view slot) {
    constexpr std::string_view kBody[] = {"torso",  "head",    "thigh_f", "thigh_b", "shin_f", "shin_b", "foot_f",
                                          "foot_b", "skirt_f", "skirt_b", "horse",   "neck",   "muzzle"};
    return std::ranges::count(kBody, slot) > 0;
}

// Notes who is hurt in a frame, and which missiles leave.
struct Watch : BattleStage {
    using BattleStage::BattleStage;
    // The skill is unknown when the loss of health is reported; damaged() fills it in afterwards.
    struct Hit {
        const kxHero* by;
        const kxHero* on;
        const kxBaseSkill* skill = nullptr;  // none: thrown back, or by a status
    };
    std::vector<Hit> hits;
    std::set<const kxBaseSkill*> sent;  // those that strike by missiles or effects of their own
    // The flight is in seconds of battle time, which noteHits() converts to the clock. A null hero
    // marks an effect that comes down on a place instead of a missile.
    struct Shot {
        const kxHero* by;
        double flight;
        Point from, to;
    };
    std::vector<Shot> shots;
    // Keeps losses of health caused by the other side; healing, losses without a source and those
    // from one's own side are passed over.
    void hp(const kxHero& hero, const HpChange& change) override {
        BattleStage::hp(hero, change);
        if (change.amount < 0 && change.source && change.source->forceType != hero.forceType)
            hits.push_back({change.source, &hero});
    }
    void damaged(const kxHero& hero, const kxBaseSkill& skill) override {
        BattleStage::damaged(hero, skill);
        // Relies on the loss of health being reported before its skill, so that the last hit is
        // the one meant.
        if (!hits.empty()) hits.back().skill = &skill;
    }
    void missile(const Flight& flight) override {
        BattleStage::missile(flight);
        shots.push_back({&flight.skill.hero, flight.time.seconds(), flight.from, flight.to});
        sent.insert(&flight.skill);
    }
    void effect(const EffectCue& cue) override {
        BattleStage::effect(cue);
        if (cue.skill && !cue.blows.empty()) sent.insert(cue.skill);
        constexpr double kFalls = 8 / 30.0;  // a stone on a cell
        // Such an effect is noted as a shot that stays on one point and arrives after its delay
        // and the fall. Left is the side of the victims.
        if (cue.span != EffectCue::Once && cue.side == ForceType::Left)
            shots.push_back({nullptr, cue.delay.seconds() + kFalls, cue.at, cue.at});
    }
};

// The members are destroyed in reverse order: first the battle, which reports to the watch, then
// the watch, which was built on the scene. The tick uses the battle unchecked, so one must be set
// before the first frame.
struct Field : Node {
    Ref<kxCombatScene> scene = make<kxCombatScene>();
    Watch watch{scene};
    std::unique_ptr<Battle> battle;

    Field() {
        add(scene);
        setTick([this](double frameTime) {
            // Battle and watch get the same scaled time, or the figures would drift away from the
            // damage.
            double time = frameTime * stage().timeScale();
            battle->advance(Time(time).quanta);
            watch.update(time);
        });
    }
};

// The two maxima are kept apart and may come from different blows: {1, 10, 0.02} and {1, 5, 0.05}
// add up to {2, 10, 0.05}.
struct Row {
    int blows = 0;
    double distance = 0, time = 0;  // the worst ones

    void add(const Row& other) {
        blows += other.blows;
        distance = std::max(distance, other.distance);
        time = std::max(time, other.time);
    }
};

// The middle of the bounding box, not the average: x values of 0, 0 and 90 give 45, not 30. A
// crowd on one side therefore does not pull it over. Without any points it is the origin.
Point middle(const auto& all, auto point) {
    Point low(kNever, kNever), high(-kNever, -kNever);
    for (const auto& one : all) {
        Point at = std::invoke(point, one);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return {(low.x + high.x) / 2, (low.y + high.y) / 2};
}

// One battle for one use of one skill. The notes pile up from construction on and run() sums up
// all of them, so a Trial serves for a single run.
class Trial {
public:
    // The hero under test stands on cell 2 of the right side with a companion on cell 4, and the
    // victims fill the given cells on the left. The fixed random seed makes a trial repeatable.
    Trial(Field& field, double& clock, int hero, double speed, const std::vector<int>& cells)
        : m_field(field), m_clock(clock) {
        auto fighter = [](int cell, int id, double hp) {
            BattleHero one{.Index = cell, .TemplateId = id, .Level = 30, .Star = 1, .QualityLevel = 1};
            for (auto [type, value] : {std::pair{EAttrType::HP, hp},
                                       {EAttrType::PhysicAttack, 1000.0},
                                       {EAttrType::MagicAttack, 1000.0},
                                       {EAttrType::Hit, 1000.0}})
                one.AttrList.push_back({type, EAttrAdditionType::Fixed, value});
            // Skill ids are the hero's id times ten plus the slot, so hero 111 has 1110 to 1114.
            for (int slot = 0; slot < 5; ++slot) one.SkillList.push_back({id * 10 + slot, 5});
            return one;
        };
        BattleTeam victims{.RoleBaseInfo = BattleRole{}}, own{.RoleBaseInfo = BattleRole{}};
        // Victims get a thousand times the health of the hero's side, so that they outlast the
        // blows. Odd and even cells hold different heroes, which gives bodies of two kinds.
        for (int cell : cells) victims.HeroList.push_back(fighter(cell, cell % 2 ? 111 : 121, 1e8));
        own.HeroList = {fighter(2, hero, 1e5), fighter(4, 111, 1e5)};
        BattleInfo info{.RandomSeed = 1, .MaxRound = 20, .Self = {victims}, .Enemy = {own}};
        // The watch must let go of the old battle before the next assignment destroys it. The
        // skills in sent belong to that battle too, and a new skill could come to lie at the same
        // address.
        field.watch.close();
        field.watch.sent.clear();
        field.battle = std::make_unique<Battle>(info, battleMode(COMBAT_TYPE_FORCE), combatTables(), field.watch);
        Battle& battle = *field.battle;
        while (!battle.round.curRound) battle.advance(1);
        // The battle has run up to its first round; without the round, the skill that run() starts
        // is not mixed with ordinary turns.
        battle.round.reset();  // nobody takes turns
        field.watch.open(battle, 13);
        battle.speed = speed;
        stage().setTimeScale(speed);
        m_hero = battle.right.at(2);
        // Half a second for the figures to take their places. These frames also fill m_stood,
        // which noteHits() reads with at(). Blows in the clips shown so far do not belong to the
        // skill and are dropped.
        for (int i = 0; i < 15; ++i) frame();
        m_blows.clear();
    }

    // Gives the hero an attacker, a quarter of his health and full energy, for skills that depend
    // on these. Call it between construction and run(), while a victim is alive.
    void provoke() {
        m_hero->lastAttacker = m_field.battle->left.living().front();
        m_hero->curHp = 0.25 * (*m_hero)[EAttrType::HP];
        m_hero->energy.count = m_hero->energy.max;
    }

    // Plays the skill and returns its number of blows with the worst offsets. A slot without a
    // skill gives an empty row, which showTiming leaves out if nothing else in the slot struck.
    Row run(int slot, int form) {
        kxBaseSkill* skill = m_hero->skill(slot);
        if (!skill) return {};
        execSkill(*skill, false, form);
        int quiet = 0;
        // Ends after 25 idle frames in a row, about 0.8 s, so that missiles and effects still
        // under way can land. The bound of 900 frames, 30 s, stops a skill that never comes to
        // rest.
        for (int i = 0; i < 900 && quiet < 25; ++i) {
            frame();
            bool busy = m_field.battle->steps.running(*m_hero) || skill->isActioning();
            quiet = busy ? 0 : quiet + 1;
        }
        Row row;
        // Judged only now, because a clip may reach its blow, or an effect begin, after the
        // damage. Waves add their distance but no blows, as their hits are counted already.
        for (const Seen& blow : m_seen) row.add({1, blow.distance, blow.flown ? 0 : fromClip(blow.at)});
        for (const Hit& hit : m_hits) row.add(judge(hit));
        for (const Wave& wave : m_waves) row.add({0, fromMiddle(wave), 0});
        return row;
    }

private:
    struct Offset {
        double time = kNever, distance = kNever;
        // Prefers what comes in time, and then what comes near.
        void offer(const Offset& other) {
            // Times up to kLongest rank as equal, so the distance decides among them: {0.05, 4}
            // replaces {0.02, 30}, while {0.2, 0} replaces neither.
            auto rank = [](const Offset& one) { return std::pair(std::max(one.time, kLongest), one.distance); };
            if (rank(other) < rank(*this)) *this = other;
        }
    };
    // A blow with the weapon, or the moment at which something is thrown.
    struct Seen {
        double at, distance;
        bool flown;
    };
    struct Place {
        Point feet, chest;
    };
    // A unit hurt from afar.
    struct Hit {
        double at;
        const kxHero* on;
        const kxBaseSkill* skill;
        Place place;     // before it flinched
        Offset missile;  // to the missile that lands next to it
    };
    // Effects that began together and strike from one moment to another. One effect may strike all, or each has its
    // own.
    struct Wave {
        int id;
        double from, to;
        // These pointers are compared but never followed, since an effect may be gone before its
        // wave is judged.
        std::vector<const EffectShow*> shows;
        std::vector<Point> places;
        std::map<const kxHero*, double> gaps;  // the nearest that they come to each unit
    };

    // The watch's lists are emptied before the stage runs, so they hold this frame's events alone.
    // The places are stored after noteHits(), which needs those of the frame before.
    void frame() {
        m_clock += kFrame;
        m_field.watch.hits.clear();
        m_field.watch.shots.clear();
        stage().frame();
        noteClip();
        noteWaves();
        noteHits();
        for (const kxHero* foe : m_field.battle->left.heros) m_stood[foe] = placeOf(*foe);
        stage().endFrame();
    }

    // When the clip stands at a blow, or passes one.
    void noteClip() {
        Skeleton* figure = skeletonIn(*m_field.watch.puppet(*m_hero));
        double now = figure->clipTime();
        // The address of the blows tells one clip from another. After a change of clip, the old
        // m_time says nothing about the new one, so no passing can be worked out.
        bool same = figure->blows().data() == m_drawn;
        for (double blow : figure->blows()) {
            // A blow between two frames is dated by its share of the step: if the clip went from
            // 0.30 to 0.34 past a blow at 0.31, that was three quarters of a frame ago, 0.025 s
            // before m_clock.
            if (std::abs(now - blow) < 1e-3) m_blows.push_back(m_clock);
            else if (same && (m_time - blow) * (now - blow) < 0)
                m_blows.push_back(m_clock - kFrame * (now - blow) / (now - m_time));
        }
        m_drawn = figure->blows().data();
        m_time = now;
    }
    // If no clip had a blow, there is nothing to compare with and the offset is 0.
    double fromClip(double at) const {
        double off = m_blows.empty() ? 0 : kNever;
        for (double blow : m_blows) off = std::min(off, std::abs(blow - at));
        return off;
    }

    // Effects are looked for directly in the field and on the victims' puppets. Those that are
    // hidden or have no skeleton are skipped.
    template<class Do> void eachEffect(Do what) {
        auto look = [&](const Node& place) {
            for (const Ref<Node>& child : place.children()) {
                auto* effect = dynamic_cast<EffectShow*>(child.get());
                Skeleton* shown = effect && effect->visible() ? skeletonIn(*effect) : nullptr;
                if (shown) what(*effect, *shown);
            }
        };
        look(m_field.scene->field());
        for (const kxHero* foe : m_field.battle->left.heros) look(*m_field.watch.puppet(*foe));
    }

    // Follows each effect from its first blow to its last. Outside that span it does not strike,
    // and its nearness to a unit means nothing.
    void noteWaves() {
        eachEffect([&](const EffectShow& effect, const Skeleton& shown) {
            std::span<const double> blows = shown.blows();
            constexpr double kNear = 1e-3;
            if (blows.empty() || shown.clipTime() < blows.front() - kNear || shown.clipTime() > blows.back() + kNear)
                return;
            auto goesOn = [&](const Wave& wave) {
                // One and a half frames let the previous frame through despite rounding, but not
                // an older one. An effect that plays again later, or a new one at the same
                // address, thus starts a new wave.
                return wave.to > m_clock - 1.5 * kFrame && std::ranges::count(wave.shows, &effect) > 0;
            };
            auto wave = std::ranges::find_if(m_waves, goesOn);
            if (wave == m_waves.end()) {
                // Both times are copies of m_clock from the same frame, so an exact comparison
                // works.
                auto together = [&](const Wave& wave) { return wave.id == effect.row().id && wave.from == m_clock; };
                wave = std::ranges::find_if(m_waves, together);
                if (wave == m_waves.end())
                    wave = m_waves.insert(wave, Wave{effect.row().id, m_clock, m_clock, {}, {}, {}});
                wave->shows.push_back(&effect);
                wave->places.push_back(effect.screenPoint({}));
            }
            wave->to = m_clock;
            auto pictures = picturesOf(shown);
            for (const kxHero* foe : m_field.battle->left.heros) {
                // An existing gap is kept and can only shrink, so it covers the whole wave. Each
                // victim gets an entry, which judge() relies on when it calls at().
                auto [gap, added] = wave->gaps.try_emplace(foe, kNever);
                for (const Quad& part : bodyOf(*foe))
                    for (auto& [slot, quad] : pictures)
                        if (slot != "haze" && slot != "glow") gap->second = std::min(gap->second, distance(part, quad));
            }
        });
    }

    // What the weapon hurts in one frame is hurt by one blow, which must reach the nearest. From afar, each unit must
    // be reached by a missile or an effect.
    void noteHits() {
        const Node& field = m_field.scene->field();
        for (const auto& [by, flight, from, to] : m_field.watch.shots) {
            // Missiles of the companion are left out, while effects without a hero go on to the
            // flights. The hero's own missile also counts as a blow, whose moment of throwing must
            // fit the clip.
            if (by && by != m_hero) continue;
            if (by) m_seen.push_back({m_clock, 0, false});
            // Flights are kept in clock time: 0.6 s of battle at a time scale of 2 end after 0.3
            // s.
            m_flights.push_back(
                {m_clock, m_clock + flight / stage().timeScale(), field.screenPoint(from), field.screenPoint(to)});
        }
        double nearest = kNever;
        bool struck = false;
        for (const auto& [by, on, skill] : m_field.watch.hits) {
            if (by != m_hero) continue;
            if (strikesFromAfar()) m_hits.push_back({m_clock, on, skill, m_stood.at(on), fromMissiles(*on)});
            else nearest = std::min(nearest, fromWeapon(*on)), struck = true;
        }
        if (struck) m_seen.push_back({m_clock, nearest, false});
    }
    // A hero with a reach who has not left his own place strikes from afar as well, so his weapon
    // is not expected to touch anyone.
    bool strikesFromAfar() const {
        return m_hero->avatar.reach.empty() || m_hero->position() == m_hero->getFixPosition();
    }

    // A hit by a skill that sent nothing is compared with the clip in time alone. Otherwise the
    // best missile or wave counts, and without either the hit keeps kNever and fails.
    Row judge(const Hit& hit) const {
        // Some skills show nothing but the effect of the hit, which is on its target.
        if (!hit.skill || !m_field.watch.sent.contains(hit.skill)) return {1, 0, fromClip(hit.at)};
        Offset best = hit.missile;
        // A hit during the wave is 0 off; for a wave from 2.0 to 2.3, a hit at 2.4 is 0.1 s late.
        for (const Wave& wave : m_waves)
            best.offer({std::max({wave.from - hit.at, hit.at - wave.to, 0.0}), wave.gaps.at(hit.on)});
        return {1, best.distance, best.time};
    }

    // From the middle of the effects to that of the units that they hurt, at first or all in all.
    double fromMiddle(const Wave& wave) const {
        std::vector<Place> all, first;
        double soonest = kNever;
        for (const Hit& hit : m_hits) {
            double off = std::abs(hit.at - wave.from);
            if (hit.at < wave.from - kLongest || hit.at > wave.to + kLongest) continue;
            // A hit closer to the start of the wave by more than half a frame begins the first
            // group anew; those within half a frame join it. With offsets of 0.033, 0 and 0, the
            // group ends up with the last two.
            if (off < soonest - kFrame / 2) first.clear(), soonest = off;
            if (off < soonest + kFrame / 2) first.push_back(hit.place);
            all.push_back(hit.place);
        }
        if (all.empty()) return 0;
        // Measured to the line from the middle of the feet to that of the chests, so an effect may
        // lie on the ground or hang at chest height. The better of the two groups counts, for
        // effects aimed at one unit that then spread.
        auto toMiddle = [at = middle(wave.places, std::identity())](const std::vector<Place>& units) {
            return distance(at, middle(units, &Place::feet), middle(units, &Place::chest));
        };
        return std::min(toMiddle(first), toMiddle(all));
    }

    Place placeOf(const kxHero& unit) const {
        const Puppet& puppet = *m_field.watch.puppet(unit);
        return {puppet.screenPoint({}),
                m_field.scene->field().screenPoint(puppet.position() + puppet.bone("fxdummy_behit"))};
    }
    // Must be called in the frame of the hit, as it compares with m_clock. A missile counts by
    // where and when it lands or, still in flight, by where it is now.
    Offset fromMissiles(const kxHero& target) const {
        Offset best;
        for (const Flown& one : m_flights)
            for (const Quad& part : bodyOf(target)) {
                best.offer({std::abs(one.end - m_clock), distance(one.to, part)});
                if (m_clock < one.end) best.offer({0, distance(one.at(m_clock), part)});  // it flies through him
            }
        return best;
    }
    std::vector<Quad> bodyOf(const kxHero& unit) const {
        std::vector<Quad> body;
        for (auto& [slot, quad] : picturesOf(*skeletonIn(*m_field.watch.puppet(unit))))
            if (isBody(slot)) body.push_back(quad);
        return body;
    }
    // A blow may push its target away, so it counts where that stood.
    double fromWeapon(const kxHero& target) const {
        // A hero who shows no weapon keeps 999 here, so his blow counts as a miss.
        double nearest = kNever - 1;
        // Moving the weapon along with the push gives the same distance as moving the pushed body
        // back.
        Point pushed = placeOf(target).feet - m_stood.at(&target).feet;
        for (auto& [slot, quad] : picturesOf(*skeletonIn(*m_field.watch.puppet(*m_hero)))) {
            if (!isWeapon(slot)) continue;
            // The tip is halfway between the first two corners of the weapon's picture.
            Point tip((quad[0].x + quad[1].x) / 2, (quad[0].y + quad[1].y) / 2);
            for (const Quad& part : bodyOf(target)) nearest = std::min(nearest, distance(tip + pushed, part));
        }
        return nearest;
    }

    Field& m_field;
    double& m_clock;
    kxHero* m_hero;
    std::vector<double> m_blows;  // the moments at which the clip was at a blow
    struct Flown {
        double start, end;
        Point from, to;
        // Straight and even flight. It is asked for before the end only, so the span is never
        // zero.
        Point at(double time) const {
            double share = (time - start) / (end - start);
            return {from.x + (to.x - from.x) * share, from.y + (to.y - from.y) * share};
        }
    };
    std::vector<Flown> m_flights;  // of what he has thrown
    std::vector<Wave> m_waves;
    std::vector<Seen> m_seen;
    std::vector<Hit> m_hits;
    std::map<const kxHero*, Place> m_stood;  // in the frame before
    const double* m_drawn = nullptr;
    double m_time = 0;
};

// Against a full side, and against one or two units.
const std::vector<std::vector<int>> kLineUps{{1, 2, 3, 4, 5, 6, 7, 8, 9}, {7}, {2, 9}};

}  // namespace

int showTiming(double speed) {
    kxCameraShake::setEnable(false);  // seen from nearby, all distances would be longer
    double clock = 0;
    // Time passes only when a Trial moves this clock, so the results do not depend on how fast the
    // machine is.
    stage().setClock([&] { return clock; });
    auto field = make<Field>();
    stage().replaceScene(field);
    int good = 0, all = 0;
    for (const Kit* kit : allKits()) {
        // The reverse of the numbering in Trial: a first skill of 1110 belongs to hero 111. Kits
        // without a hero or an avatar in the tables are skipped.
        int id = kit->firstSkillId / 10;
        if (!combatTables().heroes.contains(id) ||
            !combatTables().avatars.contains(rowOf(combatTables().heroes, id).avatarId))
            continue;
        for (int slot = 0; slot < static_cast<int>(kit->slots.size()); ++slot) {
            Row worst;
            // Form 0 is the skill itself and each entry of also adds one more, hence the <=. Each
            // form gets six trials: three line-ups, calm and provoked.
            for (int form = 0; form <= static_cast<int>(kit->slots[static_cast<std::size_t>(slot)].also.size());
                 ++form) {
                for (const std::vector<int>& cells : kLineUps)
                    for (bool provoked : {false, true}) {
                        Trial trial(*field, clock, id, speed, cells);
                        if (provoked) trial.provoke();
                        worst.add(trial.run(slot, form));
                    }
            }
            // A slot that never struck is neither good nor bad and stays out of the total.
            if (!worst.blows) continue;
            bool lands = worst.distance <= kFarthest && worst.time <= kLongest;
            ++all, good += lands;
            std::printf("%5d %-18s %d %-10s %3d blows %5.0f units %6.2f s%s\n", id, std::string(kit->name).c_str(),
                        slot, rowOf(combatTables().skills, kit->firstSkillId + slot).name.c_str(), worst.blows,
                        worst.distance, worst.time, lands ? "" : "  !");
        }
    }
    std::printf("%d of %d skills land their blows within %.0f units and %.2f s\n", good, all, kFarthest, kLongest);
    field->watch.close();
    return good == all ? 0 : 1;
}
