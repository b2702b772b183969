#include "platform/steps.h"

#include "platform/error.h"

#include <limits>
#include <numbers>

namespace kx {
namespace {
// Sums of frame times miss their mark by rounding; n frames of 1/30 s must end a step of n/30 s.
constexpr double kTolerance = 1e-6;
}  // namespace

double Ease::operator()(double t) const {
    switch (kind) {
        case Linear: return t;
        case In: return std::pow(t, rate);
        case InOut: return t < 0.5 ? 0.5 * std::pow(2 * t, rate) : 1 - 0.5 * std::pow(2 - 2 * t, rate);
        case SineOut: return std::sin(t * std::numbers::pi / 2);
        case ExpoOut: return t >= 1 ? 1 : 1 - std::pow(2, -10 * t);
    }
    return t;
}

enum class Steps::Kind : std::uint8_t {
    Call, Show, Hide, Start,  // instant
    Wait, MoveTo, MoveBy, ScaleTo, ScaleBy, RotateTo, RotateBy, FadeIn, FadeTo, Sweep, Curve, Arc,
    Sequence, Together, Repeat
};

struct Steps::Step {
    Kind kind;
    bool begun = false;
    Ease ease;
    double duration = 0, elapsed = 0;
    Point a, b, c, from;
    std::function<void()> function;
    std::vector<Steps> parts;
    int times = 0, round = 0;

    bool instant() const { return kind <= Kind::Start; }
    void begin(Carrier&);
    void apply(Carrier&, double t) const;
    bool advance(Track&, double& dt);
    bool advanceParts(Track&, double& dt);
};

// One started list. Lives in its runner until it is through; `carrier` is empty once that is gone.
struct Track {
    Runner* runner = nullptr;
    Carrier* carrier = nullptr;
    Track* next = nullptr;  // of the same carrier
    Steps list;
    bool fresh = true, paused = false, stopped = false, inside = false;
};

Steps::Steps() = default;
Steps::Steps(Steps&&) noexcept = default;
Steps& Steps::operator=(Steps&&) noexcept = default;
Steps::Steps(const Steps&) = default;
Steps& Steps::operator=(const Steps&) = default;
Steps::~Steps() = default;

bool Steps::empty() const { return m_steps.empty(); }

Steps& Steps::timed(Kind kind, double seconds, Ease ease, Point a, Point b, Point c) {
    Step& step = m_steps.emplace_back(Step{.kind = kind});
    step.duration = std::max(0.0, seconds);
    step.ease = ease;
    step.a = a;
    step.b = b;
    step.c = c;
    return *this;
}

Steps& Steps::nested(Kind kind, std::vector<Steps> parts, int times) {
    Step& step = m_steps.emplace_back(Step{.kind = kind});
    step.parts = std::move(parts);
    step.times = times;
    return *this;
}

Steps& Steps::call(std::function<void()> f) {
    m_steps.emplace_back(Step{.kind = Kind::Call}).function = std::move(f);
    return *this;
}
Steps& Steps::show() { return timed(Kind::Show, 0, {}, {}); }
Steps& Steps::hide() { return timed(Kind::Hide, 0, {}, {}); }
Steps& Steps::wait(double s) { return timed(Kind::Wait, s, {}, {}); }
Steps& Steps::moveTo(Point p, double s, Ease e) { return timed(Kind::MoveTo, s, e, p); }
Steps& Steps::moveBy(Point p, double s, Ease e) { return timed(Kind::MoveBy, s, e, p); }
Steps& Steps::scaleTo(double k, double s, Ease e) { return timed(Kind::ScaleTo, s, e, {k, k}); }
Steps& Steps::scaleTo(Point k, double s, Ease e) { return timed(Kind::ScaleTo, s, e, k); }
Steps& Steps::scaleBy(double k, double s, Ease e) { return timed(Kind::ScaleBy, s, e, {k, k}); }
Steps& Steps::rotateTo(double d, double s, Ease e) { return timed(Kind::RotateTo, s, e, {d, 0}); }
Steps& Steps::rotateBy(double d, double s, Ease e) { return timed(Kind::RotateBy, s, e, {d, 0}); }
Steps& Steps::fadeIn(double s, Ease e) { return timed(Kind::FadeIn, s, e, {255, 0}); }
Steps& Steps::fadeOut(double s, Ease e) { return fadeTo(0, s, e); }
Steps& Steps::fadeTo(double o, double s, Ease e) { return timed(Kind::FadeTo, s, e, {o, 0}); }
Steps& Steps::sweep(double from, double to, double s, Ease e) { return timed(Kind::Sweep, s, e, {from, to}); }
Steps& Steps::curveTo(Point p, Point q, Point end, double s, Ease e) { return timed(Kind::Curve, s, e, end, p, q); }
Steps& Steps::arcTo(Point end, double height, double s) { return timed(Kind::Arc, s, {}, end, {0, height}); }

Steps& Steps::then(Steps list) { return nested(Kind::Sequence, {std::move(list)}, 1); }
Steps& Steps::together(std::vector<Steps> lists) { return nested(Kind::Together, std::move(lists), 1); }
Steps& Steps::repeat(int times, Steps list) { return nested(Kind::Repeat, {std::move(list)}, std::max(0, times)); }
Steps& Steps::forever(Steps list) { return nested(Kind::Repeat, {std::move(list)}, std::numeric_limits<int>::max()); }
Steps& Steps::start(Steps list) { return nested(Kind::Start, {std::move(list)}, 1); }
Steps& Steps::atEnd(std::function<void()> f) {
    m_ends.push_back(std::move(f));
    return *this;
}

void Steps::rewind() {
    m_at = 0;
    for (Step& step : m_steps) {
        step.begun = false;
        step.elapsed = 0;
        step.round = 0;
        for (Steps& part : step.parts) part.rewind();
    }
}

void Steps::Step::begin(Carrier& carrier) {
    begun = true;
    elapsed = 0;
    switch (kind) {
        case Kind::MoveTo: case Kind::MoveBy: case Kind::Curve: case Kind::Arc:
            from = carrier.position();
            break;
        case Kind::ScaleTo: case Kind::ScaleBy: from = carrier.scale(); break;
        case Kind::RotateTo: case Kind::RotateBy: from.x = carrier.rotation(); break;
        case Kind::FadeIn: from.x = 0; break;
        case Kind::FadeTo: from.x = carrier.opacity(); break;
        default: break;
    }
}

void Steps::Step::apply(Carrier& carrier, double t) const {
    auto between = [&](Point to) { return t >= 1 ? to : from + (to - from) * t; };
    switch (kind) {
        case Kind::MoveTo: carrier.setPosition(between(a)); break;
        case Kind::MoveBy: carrier.setPosition(between(from + a)); break;
        case Kind::ScaleTo: carrier.setScale(between(a)); break;
        case Kind::ScaleBy: carrier.setScale(between({from.x * a.x, from.y * a.y})); break;
        case Kind::RotateTo: carrier.setRotation(between(a).x); break;
        case Kind::RotateBy: carrier.setRotation(between(from + a).x); break;
        case Kind::FadeIn: case Kind::FadeTo: carrier.setOpacity(between(a).x); break;
        case Kind::Sweep: carrier.setPercent(t >= 1 ? a.y : a.x + (a.y - a.x) * t); break;
        case Kind::Curve: {
            double u = 1 - t;
            carrier.setPosition(t >= 1 ? a : from * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + a * (t * t * t));
            break;
        }
        case Kind::Arc: {
            Point p = between(a);
            if (t < 1) p.y += b.y * 4 * t * (1 - t);
            carrier.setPosition(p);
            break;
        }
        default: break;
    }
}

bool Steps::Step::advance(Track& track, double& dt) {
    if (kind >= Kind::Sequence) return advanceParts(track, dt);
    if (!begun) begin(*track.carrier);
    elapsed += dt;
    if (elapsed < duration - kTolerance) {
        dt = 0;
        if (kind != Kind::Wait) apply(*track.carrier, ease(elapsed / duration));
        return false;
    }
    dt = std::max(0.0, elapsed - duration);
    begun = false;
    apply(*track.carrier, 1);
    return true;
}

bool Steps::Step::advanceParts(Track& track, double& dt) {
    if (kind == Kind::Together) {
        if (!begun) {
            begun = true;
            elapsed = std::numeric_limits<double>::infinity();  // what the last to end leaves of the tick
            round = 0;
            for (Steps& part : parts) part.rewind();
        }
        double left = std::numeric_limits<double>::infinity();
        bool all = true;
        for (Steps& part : parts) {
            if (part.m_at >= part.m_steps.size()) continue;
            double own = dt;
            if (part.advance(track, own)) left = std::min(left, own);
            else all = false;
        }
        if (!all) {
            dt = 0;
            return false;
        }
        if (left < dt) dt = left;
        begun = false;
        return true;
    }
    while (round < times) {
        double before = dt;
        if (!parts[0].advance(track, dt)) return false;
        parts[0].rewind();
        if (times != std::numeric_limits<int>::max()) ++round;
        else if (dt == before) return false;  // a round without duration: once a tick, or it would never end
    }
    round = 0;
    return true;
}

bool Steps::advance(Track& track, double& dt) {
    while (m_at < m_steps.size()) {
        if (track.paused || !track.carrier) return false;
        Step& step = m_steps[m_at];
        if (!step.instant()) {
            if (track.stopped || !track.carrier->onStage()) return false;
            if (!step.advance(track, dt)) return false;
            ++m_at;
            continue;
        }
        ++m_at;
        switch (step.kind) {
            case Kind::Call: guarded(step.function); break;
            case Kind::Show: track.carrier->setVisible(true); break;
            case Kind::Hide: track.carrier->setVisible(false); break;
            default: {
                Steps beside = step.parts[0];
                track.runner->add(*track.carrier, std::move(beside));
            }
        }
    }
    return true;
}

// ---- Runner ----

Runner::Runner() = default;

Runner::~Runner() {
    for (auto& track : m_tracks) end(*track);
}

// Takes the track off its carrier and tells its end handlers, once.
void Runner::end(Track& track) {
    track.stopped = true;
    if (Carrier* carrier = std::exchange(track.carrier, nullptr)) {
        Track** link = &carrier->m_tracks;
        while (*link != &track) link = &(*link)->next;
        *link = track.next;
    }
    for (auto& done : std::exchange(track.list.m_ends, {})) guarded(done);
}

void Runner::add(Carrier& carrier, Steps list) {
    std::unique_ptr<Track> track;
    if (m_spare.empty()) {
        track = std::make_unique<Track>();
    } else {
        track = std::move(m_spare.back());
        m_spare.pop_back();
    }
    track->runner = this;
    track->carrier = &carrier;
    track->list = std::move(list);
    track->next = nullptr;
    track->fresh = true;
    track->paused = track->stopped = track->inside = false;
    Track** link = &carrier.m_tracks;
    while (*link) link = &(*link)->next;
    *link = track.get();
    m_tracks.push_back(std::move(track));
}

void Runner::run(Carrier& carrier, Steps list) {
    stop(carrier);
    add(carrier, std::move(list));
}

void Runner::stop(Carrier& carrier) {
    for (Track* track = carrier.m_tracks; track;) {
        // A list that stops itself from one of its calls still runs the instant steps behind that call.
        if (track->inside || track->stopped) {
            track->stopped = true;
            track = track->next;
        } else {
            end(*track);
            track = carrier.m_tracks;  // an end handler may have changed the list
        }
    }
}

void Runner::pause(Carrier& carrier) {
    for (Track* track = carrier.m_tracks; track; track = track->next) track->paused = true;
}

void Runner::resume(Carrier& carrier) {
    for (Track* track = carrier.m_tracks; track; track = track->next) track->paused = false;
}

int Runner::running(const Carrier& carrier) const {
    int count = 0;
    for (Track* track = carrier.m_tracks; track; track = track->next) count += !track->stopped;
    return count;
}

void Runner::advance(double dt) {
    const std::size_t count = m_tracks.size();  // what starts now has its first tick in the next pass
    for (std::size_t i = 0; i < count; ++i) {
        Track& track = *m_tracks[i];
        if (!track.carrier || track.paused || track.stopped || !track.carrier->onStage()) continue;
        double left = track.fresh ? 0 : dt;
        track.fresh = false;
        track.inside = true;
        bool through = track.list.advance(track, left);
        track.inside = false;
        if (through || track.stopped) end(track);
    }
    std::size_t kept = 0;
    for (std::size_t i = 0; i < m_tracks.size(); ++i) {
        if (!m_tracks[i]->carrier) {
            m_tracks[i]->list = Steps();
            m_spare.push_back(std::move(m_tracks[i]));
        } else if (kept++ != i) {
            m_tracks[kept - 1] = std::move(m_tracks[i]);
        }
    }
    m_tracks.resize(kept);
}

Carrier::~Carrier() {
    while (m_tracks) Runner::end(*m_tracks);
}

}  // namespace kx
