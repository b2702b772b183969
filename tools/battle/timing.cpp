#include "timing.h"

#include "gamecore/combat/skill_runner.h"
#include "gamelogic/battle/stage/battle_stage.h"
#include "platform/draw/painter.h"
#include "platform/draw/sheets.h"
#include "platform/stage.h"
#include "platform/text.h"

#include <cstdio>
#include <filesystem>

using namespace kx;

namespace {

constexpr double kFrame = 1 / 30.0, kLongest = 0.07, kFarthest = 25, kNever = 1000;

using Quad = std::array<Point, 4>;

double distance(Point p, Point a, Point b) {
    double dx = b.x - a.x, dy = b.y - a.y, square = dx * dx + dy * dy;
    double along = square > 0 ? std::clamp(((p.x - a.x) * dx + (p.y - a.y) * dy) / square, 0.0, 1.0) : 0;
    return std::hypot(p.x - a.x - along * dx, p.y - a.y - along * dy);
}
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

double distance(const Quad& one, const Quad& other) {
    double nearest = kNever;
    for (std::size_t i = 0; i < 4; ++i) nearest = std::min({nearest, distance(one[i], other), distance(other[i], one)});
    return nearest;
}

Skeleton* skeletonIn(const Node& node) {
    for (const Ref<Node>& child : node.children())
        if (auto* skeleton = dynamic_cast<Skeleton*>(child.get())) return skeleton;
    return nullptr;
}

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
bool isBody(std::string_view slot) {
    constexpr std::string_view kBody[] = {"torso",  "head",    "thigh_f", "thigh_b", "shin_f", "shin_b", "foot_f",
                                          "foot_b", "skirt_f", "skirt_b", "horse",   "neck",   "muzzle"};
    return std::ranges::count(kBody, slot) > 0;
}

// Notes who is hurt in a frame, and which missiles leave.
struct Watch : BattleStage {
    using BattleStage::BattleStage;
    struct Hit {
        const kxHero* by;
        const kxHero* on;
    };
    std::vector<Hit> hits;
    struct Shot {
        const kxHero* by;
        double flight;
    };
    std::vector<Shot> shots;
    void hp(const kxHero& hero, const HpChange& change) override {
        BattleStage::hp(hero, change);
        if (change.amount < 0 && change.source && change.source->forceType != hero.forceType)
            hits.push_back({change.source, &hero});
    }
    void missile(const Flight& flight) override {
        BattleStage::missile(flight);
        shots.push_back({&flight.skill.hero, flight.time.seconds()});
    }
    void effect(const EffectCue& cue) override {
        BattleStage::effect(cue);
        constexpr double kFalls = 8 / 30.0;  // a stone on a cell
        if (cue.span != EffectCue::Once && cue.side == ForceType::Left)
            shots.push_back({nullptr, cue.delay.seconds() + kFalls});
    }
};

struct Field : Node {
    Ref<kxCombatScene> scene = make<kxCombatScene>();
    Watch watch{scene};
    std::unique_ptr<Battle> battle;

    Field() {
        add(scene);
        setTick([this](double frameTime) {
            double time = frameTime * stage().timeScale();
            battle->advance(Time(time).quanta);
            watch.update(time);
        });
    }
};

struct Row {
    int blows = 0;
    double distance = 0, time = 0;  // the worst ones
};

class Trial {
public:
    Trial(Field& field, double& clock, int hero, double speed) : m_field(field), m_clock(clock) {
        auto fighter = [](int cell, int id, double hp) {
            BattleHero one{.Index = cell, .TemplateId = id, .Level = 30, .Star = 1, .QualityLevel = 1};
            for (auto [type, value] : {std::pair{EAttrType::HP, hp},
                                       {EAttrType::PhysicAttack, 1000.0},
                                       {EAttrType::MagicAttack, 1000.0},
                                       {EAttrType::Hit, 1000.0}})
                one.AttrList.push_back({type, EAttrAdditionType::Fixed, value});
            for (int slot = 0; slot < 5; ++slot) one.SkillList.push_back({id * 10 + slot, 5});
            return one;
        };
        BattleTeam victims{.RoleBaseInfo = BattleRole{}}, own{.RoleBaseInfo = BattleRole{}};
        for (int cell = 1; cell <= 9; ++cell) victims.HeroList.push_back(fighter(cell, cell % 2 ? 111 : 121, 1e8));
        own.HeroList = {fighter(2, hero, 1e5), fighter(4, 111, 1e5)};
        BattleInfo info{.RandomSeed = 1, .MaxRound = 20, .Self = {victims}, .Enemy = {own}};
        field.watch.close();
        field.battle = std::make_unique<Battle>(info, battleMode(COMBAT_TYPE_FORCE), combatTables(), field.watch);
        Battle& battle = *field.battle;
        while (!battle.round.curRound) battle.advance(1);
        battle.round.reset();  // nobody takes turns
        field.watch.open(battle, 13);
        battle.speed = speed;
        stage().setTimeScale(speed);
        m_hero = battle.right.at(2);
        for (int i = 0; i < 15; ++i) frame();
        m_blows.clear();
    }

    std::function<void()> onFrame;

    void provoke() {
        m_hero->lastAttacker = m_field.battle->left.at(1);
        m_hero->curHp = 0.25 * (*m_hero)[EAttrType::HP];
        m_hero->energy.count = m_hero->energy.max;
    }

    Row run(int slot, int form) {
        kxBaseSkill* skill = m_hero->skill(slot);
        if (!skill) return {};
        execSkill(*skill, false, form);
        int quiet = 0;
        for (int i = 0; i < 900 && quiet < 25; ++i) {
            frame();
            bool busy = m_field.battle->steps.running(*m_hero) || skill->isActioning();
            quiet = busy ? 0 : quiet + 1;
        }
        Row row;
        for (const Seen& blow : m_seen) {
            ++row.blows;
            row.distance = std::max(row.distance, blow.distance);
            double off = blow.flown || m_blows.empty() ? 0 : kNever;
            for (double at : m_blows) off = std::min(off, std::abs(at - blow.at));
            row.time = std::max(row.time, off);
        }
        return row;
    }

private:
    struct Seen {
        double at, distance;
        bool flown;
    };

    void frame() {
        m_clock += kFrame;
        m_field.watch.hits.clear();
        m_field.watch.shots.clear();
        stage().frame();
        noteBlow();
        noteHits();
        if (onFrame) onFrame();
        stage().endFrame();
    }

    // When the clip stands at a blow, or passes one.
    void noteBlow() {
        Skeleton* figure = skeletonIn(*m_field.watch.puppet(*m_hero));
        double now = figure->clipTime();
        bool same = figure->blows().data() == m_drawn;
        for (double blow : figure->blows()) {
            if (std::abs(now - blow) < 1e-3) m_blows.push_back(m_clock);
            else if (same && (m_time - blow) * (now - blow) < 0)
                m_blows.push_back(m_clock - kFrame * (now - blow) / (now - m_time));
        }
        m_drawn = figure->blows().data();
        m_time = now;
    }

    // All units hurt in one frame are hurt by one blow, which must reach the nearest. What flies is compared with the
    // clip when it leaves, and with its target when it lands.
    void noteHits() {
        double scale = stage().timeScale();
        for (const auto& [by, flight] : m_field.watch.shots) {
            if (by && by != m_hero) continue;
            if (by) m_seen.push_back({m_clock, 0, false});
            m_landings.push_back(m_clock + flight / scale);
        }
        for (auto& [seen, target] : std::exchange(m_begun, {}))
            m_seen[seen].distance = std::min(m_seen[seen].distance, gap(*target));
        double nearest = kNever;
        const kxHero* struck = nullptr;
        for (const auto& [by, on] : m_field.watch.hits)
            if (double now = by == m_hero ? gap(*on) : kNever; now < nearest) nearest = now, struck = on;
        if (!struck) return;
        bool flown = std::ranges::any_of(m_landings, [&](double at) { return std::abs(at - m_clock) <= kLongest; });
        if (strikesFromAfar()) m_begun.emplace_back(m_seen.size(), struck);  // an effect opens out in its first frame
        m_seen.push_back({m_clock, nearest, flown});
    }

    bool strikesFromAfar() const {
        return m_hero->avatar.reach.empty() || m_hero->position() == m_hero->getFixPosition();
    }

    // From the weapon's tip to the target's body. One who strikes from his own cell does so with an effect.
    double gap(const kxHero& target) {
        Puppet& struck = *m_field.watch.puppet(target);
        std::vector<Quad> body;
        for (auto& [slot, quad] : picturesOf(*skeletonIn(struck)))
            if (isBody(slot)) body.push_back(quad);
        double nearest = kNever - 1;
        if (!strikesFromAfar()) {
            for (auto& [slot, quad] : picturesOf(*skeletonIn(*m_field.watch.puppet(*m_hero)))) {
                if (!isWeapon(slot)) continue;
                Point tip((quad[0].x + quad[1].x) / 2, (quad[0].y + quad[1].y) / 2);
                for (const Quad& part : body) nearest = std::min(nearest, distance(tip, part));
            }
            return nearest;
        }
        for (const Node* place : {&m_field.scene->field(), static_cast<Node*>(&struck)})
            for (const Ref<Node>& child : place->children()) {
                auto* effect = dynamic_cast<EffectShow*>(child.get());
                Skeleton* shown = effect && effect->visible() ? skeletonIn(*effect) : nullptr;
                if (!shown) continue;
                for (auto& [slot, quad] : picturesOf(*shown))
                    for (const Quad& part : body) nearest = std::min(nearest, distance(part, quad));
            }
        return nearest;
    }

    Field& m_field;
    double& m_clock;
    kxHero* m_hero;
    std::vector<double> m_blows;     // the moments at which the clip was at a blow
    std::vector<double> m_landings;  // of what he has thrown
    std::vector<Seen> m_seen;
    std::vector<std::pair<std::size_t, const kxHero*>>
        m_begun;  // blows whose effects have just begun, and their targets
    const double* m_drawn = nullptr;
    double m_time = 0;
};

}  // namespace

int showTiming(double speed) {
    double clock = 0;
    stage().setClock([&] { return clock; });
    auto field = make<Field>();
    stage().replaceScene(field);
    int good = 0, all = 0;
    for (const Kit* kit : allKits()) {
        int id = kit->firstSkillId / 10;
        if (!combatTables().heroes.contains(id) ||
            !combatTables().avatars.contains(rowOf(combatTables().heroes, id).avatarId))
            continue;
        for (int slot = 0; slot < static_cast<int>(kit->slots.size()); ++slot) {
            Row worst;
            for (int form = 0; form <= static_cast<int>(kit->slots[static_cast<std::size_t>(slot)].also.size());
                 ++form) {
                for (bool provoked : {false, true}) {
                    Trial trial(*field, clock, id, speed);
                    if (provoked) trial.provoke();
                    Row row = trial.run(slot, form);
                    worst = {worst.blows + row.blows, std::max(worst.distance, row.distance),
                             std::max(worst.time, row.time)};
                }
            }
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

int film(int hero, int slot, const std::string& folder) {
    std::filesystem::create_directories(folder);
    double clock = 0;
    stage().setClock([&] { return clock; });
    auto field = make<Field>();
    stage().replaceScene(field);
    Trial trial(*field, clock, hero, 1);
    DrawList list;
    int frame = 0;
    trial.onFrame = [&] {
        if (++frame % 2) return;
        stage().draw(list);
        sheets().settle(list);
        savePng(screenshot(), str(folder, "/", 1000 + frame, ".png"));
    };
    trial.run(slot, 0);
    field->watch.close();
    return 0;
}
