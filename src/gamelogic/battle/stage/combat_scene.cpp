/*
 * Keeps the picture of a battlefield: scenery, fighters, effects, head bars and the dark layers
 * all hang on m_field and are sorted by the Order bands, while the floating words lie beside it.
 * Fighters come and go through addHero() and removeHero(); effects are taken from m_spare or newly
 * made, live in m_effects, and return to m_spare when they end or are stopped. darken() and
 * lighten() set the goal of the darkness and move things between the bands. tick() advances all of
 * it, then moves the field for close-up and shake, and finally spends a little time drawing queued
 * pictures ahead.
 */
#include "gamelogic/battle/stage/combat_scene.h"

#include "gamebase/layout.h"
#include "gamecore/backdrop.h"
#include "gamecore/constants.h"
#include "platform/color_layer.h"
#include "platform/draw/painter.h"
#include "platform/draw/pictures.h"
#include "platform/log.h"
#include "platform/rig/skeletons.h"

#include <chrono>

namespace kx {
namespace {

constexpr double kRaised = 100;  // lifts the scenery above the panel with the controls

// From back to front. Fighters take their order from the height at which they stand.
enum Order {
    Scenery,
    Night,
    Glow,
    OnTheGround,
    Watchers = 10,
    Veil = ZORDER_DARK,
    OnDarkGround,
    Lifted,
    Effects = 2 * ZORDER_DARK,
    FrontScenery,
    Heads,
    Last
};
constexpr int kHeight = kxLayout::DESIGN_HEIGHT, kFrontmost = Watchers + 2 * kHeight;
// Keeps the bands apart: an ordinary fighter stays below the veil, and a lifted one is above it
// but still below the effects.
static_assert(kFrontmost < Veil && Lifted + kFrontmost < Effects && Last < ZORDER_TOP);

constexpr double kNight = 0.2, kVeil = 0.42, kGlow = 0.8;  // opacities while it is dark
constexpr double kDusk = 0.12;                             // seconds until it is dark
constexpr Size kWide{4000, 2000};
constexpr std::chrono::microseconds kAheadTime{1500};

// The lower a fighter stands, the further in front it is drawn. Standing 200 below the top edge
// gives 10 + 2 * 200 = 410, and 411 on the move, so a mover covers someone standing at the same
// height. The clamp keeps the result below kFrontmost for positions outside the field.
int depthOf(Point p, bool onTheMove) {
    return Watchers + 2 * std::clamp(kHeight - static_cast<int>(p.y), 0, kHeight - 1) + onTheMove;
}

}  // namespace

kxCombatScene::kxCombatScene() : Node(Size(kxLayout::DESIGN_WIDTH, kxLayout::DESIGN_HEIGHT)) {
    m_field = make<Node>(size());
    add(m_field);
    auto dark = [&](int order) {
        auto layer = make<ColorLayer>(kWide, Color{0, 0, 0, 255});
        // Centred and much larger than the design size, to leave a margin when the field is scaled
        // or shaken.
        layer->setPosition({(size().width - kWide.width) / 2, (size().height - kWide.height) / 2});
        layer->setVisible(false);
        m_field->add(layer, order);
        return layer;
    };
    m_night = dark(Night);
    m_veil = dark(Veil);
    m_glow = make<Sprite>(picture("frames/glow"));
    m_glow->setScale(2);
    m_glow->setVisible(false);
    m_field->add(m_glow, Glow);
    m_heads = make<Node>();
    m_field->add(m_heads, Heads);
    m_words = make<FloatText>();
    add(m_words, kWordsOrder);
}

// clear() also empties the preload queue, so call preload() after this, not before.
void kxCombatScene::load(int sceneId) {
    clear();
    for (bool front : {false, true}) {
        Ref<Node>& old = front ? m_front : m_backdrop;
        if (old) old->remove();
        auto scenery = make<Backdrop>(sceneId, front);
        scenery->raise(kRaised);
        scenery->coverHeight();
        m_field->add(scenery, front ? FrontScenery : Scenery);
        old = scenery;
    }
}

void kxCombatScene::clear() {
    while (!m_fighters.empty()) removeHero(*m_fighters.back().puppet);
    while (!m_effects.empty()) stop(m_effects.back().get());
    // Must follow the loops above, because stop() puts each effect it ends into m_spare.
    m_spare.clear();
    m_words->clear();
    m_ahead.clear();
    lighten();
    m_darkness = 0;
    m_closeUp.reset();
}

// ---- Fighters ----

kxCombatScene::Fighter* kxCombatScene::find(const Puppet& puppet) {
    auto found = std::ranges::find(m_fighters, &puppet, [](auto& fighter) { return fighter.puppet.get(); });
    return found == m_fighters.end() ? nullptr : &*found;
}

void kxCombatScene::addHero(const Ref<Puppet>& puppet, const Ref<HeadBars>& bars) {
    m_fighters.push_back({puppet, bars});
    m_field->add(puppet, depthOf(puppet->position(), false));
    if (bars) m_heads->add(bars);
}

void kxCombatScene::removeHero(Puppet& puppet) {
    Fighter* fighter = find(puppet);
    if (!fighter) return;
    // Effects hung on the puppet end with it; those placed on the field play on. The loop runs
    // backwards because stop() erases from m_effects.
    for (std::size_t i = m_effects.size(); i-- > 0;)
        if (m_effects[i]->parent() == &puppet) stop(m_effects[i].get());
    if (fighter->bars) fighter->bars->remove();
    fighter->puppet->remove();
    m_fighters.erase(m_fighters.begin() + (fighter - m_fighters.data()));
}

void kxCombatScene::placeHero(Puppet& puppet, Point at, bool onTheMove) {
    Fighter* fighter = find(puppet);
    if (!fighter) return;
    if (!(at == puppet.position())) puppet.setPosition(at);
    // The order is worked out afresh on each call, so the lift has to be added again here or a
    // lifted fighter would sink below the veil.
    puppet.setOrder(depthOf(at, onTheMove) + (fighter->lifted ? Lifted : 0));
    if (fighter->bars) fighter->bars->setPosition(at + Point(0, puppet.headHeight() + puppet.leap()));
}

void kxCombatScene::liftHero(Puppet& puppet) {
    Fighter* fighter = find(puppet);
    // Does nothing unless it is dark. The exchange comes last, so the flag is set only when the
    // order is really raised, and a second call cannot raise it twice.
    if (!fighter || !m_dark || std::exchange(fighter->lifted, true)) return;
    puppet.setOrder(puppet.order() + Lifted);
}

void kxCombatScene::hideHeros() {
    for (Fighter& fighter : m_fighters) fighter.puppet->setVisible(false);
    m_words->clear();
}

// ---- Effects ----

// A finished effect of the same row is used again, so that a long fight creates few.
std::vector<Ref<EffectShow>>::iterator kxCombatScene::spare(const HeroEffect* row) {
    return std::ranges::find(m_spare, row, [](auto& show) { return &show->row(); });
}

// The effect belongs to m_effects; the returned pointer is for use while it plays, since after
// stop() the same object may serve another call. An id of 0 quietly means no effect, whereas an
// unknown one is logged. The caller still has to place, add and start it.
EffectShow* kxCombatScene::take(int id) {
    if (!id) return nullptr;
    const HeroEffect* row = kxHeroEffectTable.getRecord(id);
    if (!row || row->layout.empty()) {
        echoWarning("warning: there is no effect ", id);
        return nullptr;
    }
    auto used = spare(row);
    Ref<EffectShow> show = used == m_spare.end() ? make<EffectShow>(*row) : *used;
    if (used != m_spare.end()) m_spare.erase(used);
    m_effects.push_back(show);
    return show.get();
}

EffectShow* kxCombatScene::effect(int id, ForceType facing, Puppet& on, double delay) {
    EffectShow* show = take(id);
    if (!show) return nullptr;
    const HeroEffect& row = show->row();
    bool left = on.side() == ForceType::Left;
    Point at = on.bone(row.dummy) + Point(left ? row.attackEffectPosX : -row.attackEffectPosX, row.attackEffectPosY);
    if (row.parentNode) {
        // A child's position is multiplied by the puppet's scale, so it is divided out first: an
        // offset of 30 at scale 1.5 is stored as 20.
        show->setPosition({at.x / on.scale().x, at.y / on.scale().y});
        on.add(show, row.heroBehide ? -1 : Effects);
    } else {
        show->setPosition(on.position() + at);
        // An effect behind the heroes goes above the veil while it is dark, or the veil would dim
        // it; lighten() moves it back down.
        m_field->add(show, !row.heroBehide ? Effects : m_dark ? OnDarkGround : OnTheGround);
    }
    show->start(facing == ForceType::Left && (row.parentNode || row.rotateY), delay);
    return show;
}

EffectShow* kxCombatScene::blast(int id, ForceType facing, Point at, double delay) {
    EffectShow* show = take(id);
    if (!show) return nullptr;
    show->setPosition(at);
    m_field->add(show, !show->row().heroBehide ? Effects : m_dark ? OnDarkGround : OnTheGround);
    show->start(show->row().rotateY && facing == ForceType::Left, delay);
    return show;
}

EffectShow* kxCombatScene::missile(int id, ForceType from, Point start, Point end, double seconds, bool thrown) {
    EffectShow* show = blast(id, from, start);
    if (show) show->travel(start, end, seconds, thrown);
    return show;
}

void kxCombatScene::stop(EffectShow* show) {
    auto found = std::ranges::find(m_effects, show, &Ref<EffectShow>::get);
    if (found == m_effects.end()) return;
    show->detach();
    // Stored before the erase, which would otherwise drop the list's reference to it. An effect
    // that is not in m_effects was already ignored above.
    m_spare.push_back(*found);
    m_effects.erase(found);
}

// The clip is drawn at several moments, because not all of its parts show at once.
void kxCombatScene::preload(const std::string& path, const std::string& clip, double scale, int moments) {
    // Takes the middle of equal parts of the clip: two moments fall at 0.25 and 0.75 of its
    // length.
    for (int moment = 0; moment < moments; ++moment) m_ahead.push_back({path, clip, (moment + 0.5) / moments, scale});
}

void kxCombatScene::preload(int effectId) {
    const HeroEffect* row = effectId ? kxHeroEffectTable.getRecord(effectId) : nullptr;
    if (!row || row->layout.empty()) return;
    auto isSame = [row](const Ahead& ahead) { return ahead.path == row->layout && ahead.scale == row->scale; };
    // Compares only with requests still waiting, so an effect already drawn ahead can be queued
    // again.
    if (std::ranges::none_of(m_ahead, isSame)) preload(row->layout, row->sequenceName, row->scale);
}

// Draws as many moments as fit into a small part of the frame; most need no new picture.
void kxCombatScene::drawSomeAhead() {
    using Clock = std::chrono::steady_clock;
    // The time is checked between entries, so a slow one may overrun it. The pop sits in the loop
    // header so that a skeleton that fails to load is dropped too, instead of being tried forever.
    for (auto end = Clock::now() + kAheadTime; !m_ahead.empty() && Clock::now() < end; m_ahead.pop_front()) {
        const auto& [path, clip, share, scale] = m_ahead.front();
        Ref<Skeleton> skeleton = createSkeleton(path);
        if (!skeleton) continue;
        // Includes the screen's scale, so that pictures are prepared at the size in which they
        // will be shown.
        skeleton->setScale(scale * toScreen().a);
        skeleton->play(clip);
        skeleton->advance(skeleton->clipLength(clip) * share);
        prepare(*skeleton);
    }
}

// ---- Darkness ----

void kxCombatScene::darken() {
    // Clears only the flags; a puppet's order follows when placeHero() next sets it.
    for (Fighter& fighter : m_fighters) fighter.lifted = false;
    m_dark = true;
}

void kxCombatScene::lighten() {
    m_dark = false;
    m_closeUp.withdraw();
    for (Fighter& fighter : m_fighters)
        if (std::exchange(fighter.lifted, false)) fighter.puppet->setOrder(fighter.puppet->order() - Lifted);
    for (const Ref<EffectShow>& effect : m_effects)
        if (effect->order() == OnDarkGround) effect->setOrder(OnTheGround);
}

void kxCombatScene::approach(Point at) {
    // The close-up obeys the same player setting as the shake.
    if (kxCameraShake::isEnable()) m_closeUp.approach(at);
}

// ---- Time ----

void kxCombatScene::tick(double dt, bool held) {
    for (auto& [puppet, bars, lifted] : m_fighters) {
        puppet->tick(dt);
        if (!bars) continue;
        bars->setVisible(puppet->visible());
        bars->tick(dt);
    }
    for (std::size_t i = m_effects.size(); i-- > 0;) {
        // A tick may take out more than its own effect; this check and the copied Ref below allow
        // for that.
        if (i >= m_effects.size()) continue;
        Ref<EffectShow> show = m_effects[i];
        if (!show->tick(dt, held)) stop(show.get());
    }
    m_words->tick(dt);

    // Runs evenly between 0 and 1: 0.03 s adds 0.03 / 0.12 = 0.25, which gives the veil an opacity
    // of 255 * 0.42 * 0.25, about 27. With a dt of 0 it holds still.
    m_darkness = std::clamp(m_darkness + (m_dark ? dt : -dt) / kDusk, 0.0, 1.0);
    for (auto [layer, share] : {std::pair{m_night.get(), kNight}, {m_veil.get(), kVeil}, {m_glow.get(), kGlow}}) {
        layer->setVisible(m_darkness > 0);
        layer->setOpacity(255 * share * m_darkness);
    }
    m_closeUp.tick(dt);
    m_field->setScale(m_closeUp.scale());
    m_field->setPosition(m_closeUp.offset() + m_shake.tick(dt));
    // The words are not children of the field, so they copy its scale and position to stay over
    // the fighters.
    m_words->setScale(m_field->scale());
    m_words->setPosition(m_field->position());
    drawSomeAhead();
}

}  // namespace kx
