/*
 * Describes timed changes of a carrier and plays them. Steps builds a flat array of ops: a group
 * stands before its parts, and `span` tells how many ops to skip to get past it. Runner::add()
 * wraps a list in a Track and links it to its carrier; later passes advance it. Time flows from
 * step to step: an op uses what it needs and returns the rest, or a negative number while it is
 * still running. Call functions are kept apart from the ops and found by index. End handlers run
 * once, whether the list finished, was stopped or lost its carrier.
 */
#include "platform/steps.h"

#include "platform/error.h"

#include <limits>
#include <numbers>

namespace kx {
namespace {
// Sums of frame times have rounding errors, but n frames of 1/30 s must end a step of n/30 s.
constexpr double kTolerance = 1e-5;
constexpr std::int32_t kForever = std::numeric_limits<std::int32_t>::max();
}  // namespace

// Maps the share of time that has passed to the share of the way. InOut joins two mirrored halves:
// with a rate of 2, 0.25 gives 0.125 and 0.75 gives 0.875.
double Ease::operator()(double t) const {
    switch (kind) {
        case Linear: return t;
        case In: return std::pow(t, rate);
        case InOut: return t < 0.5 ? 0.5 * std::pow(2 * t, rate) : 1 - 0.5 * std::pow(2 - 2 * t, rate);
        case SineOut: return std::sin(t * std::numbers::pi / 2);
        // The formula reaches just 1 - 1/1024 at the end, hence the separate case.
        case ExpoOut: return t >= 1 ? 1 : 1 - std::pow(2, -10 * t);
    }
    return t;
}

// The order matters, since the code compares kinds: up to Start they are instant, between Start
// and Together they are timed, and Together and Repeat run their parts in place.
enum class Steps::Kind : std::uint8_t {
    Call,
    Show,
    Hide,
    Start,  // instant
    Wait,
    MoveTo,
    MoveBy,
    ScaleTo,
    RotateTo,
    RotateBy,
    FadeIn,
    FadeTo,
    Sweep,
    Curve,
    Together,
    Repeat,  // groups
    Room     // never runs: holds further data of the op before it
};

// One entry of the flat array. It holds both the description and the progress, so each running
// list needs its own copy. The union has one meaning per op, and a step that needs more data puts
// it in a Room behind it. As `span` has 16 bits, a group can hold at most 32766 further ops.
struct Steps::Op {
    Kind kind;
    bool begun : 1 = false, done : 1 = false;  // done: a finished part of a Together
    bool eased : 1 = false;                    // the next op holds the easing
    std::int16_t span = 1;                     // the number of ops: this one, its parts and its Room
    float duration = 0;
    double elapsed = 0;
    union {
        struct {
            Point from, to;
        } way;
        struct {
            Point one, two;
        } room;
        struct {
            std::int32_t at, times, round;
        } loop;  // of groups
        struct {
            Ease::Kind kind;
            float rate;
        } ease;
        std::int32_t call;
    };

    explicit Op(Kind kind) : kind(kind), way{} {}
    bool instant() const { return kind <= Kind::Start; }
    void begin(Carrier&);
    void apply(Carrier&, double t) const;
};

struct Steps::Calls {
    std::vector<std::function<void()>> within, ends;
};

// A running list of steps. Its runner owns it until it ends; `carrier` is null once the carrier is destroyed.
struct Track {
    using Op = Steps::Op;
    using Kind = Steps::Kind;

    Runner* runner = nullptr;
    Carrier* carrier = nullptr;
    Track* next = nullptr;  // of the same carrier
    std::int32_t at = 0;
    // `fresh` lasts until the first tick, which gets no time. `inside` is set while advance()
    // works on this track, when stop() may mark it but not end it.
    bool fresh = true, paused = false, stopped = false, inside = false;
    Steps list;

    // These return the time that is left over, or kRunning while the step has not ended.
    static constexpr double kRunning = -1;
    double advance(double dt);
    double sequence(Op* ops, std::int32_t length, std::int32_t& at, double dt);
    double advance(Op& op, double dt) {
        return op.kind < Kind::Together ? timed(op, dt) : op.kind == Kind::Repeat ? repeat(op, dt) : together(op, dt);
    }

    // The innermost running step, which a tick advances directly. When it ends, its left-over time is kept in `rest`
    // until the descent through the groups around it has reached it.
    Op* open = nullptr;
    double rest = kRunning;
    double timed(Op&, double dt);
    double together(Op&, double dt);
    double repeat(Op&, double dt);
    void instant(const Op&);
};

Steps::Steps() = default;
Steps::Steps(Steps&&) noexcept = default;
Steps& Steps::operator=(Steps&&) noexcept = default;
Steps::Steps(const Steps& other)
    : m_ops(other.m_ops), m_calls(other.m_calls ? std::make_unique<Calls>(*other.m_calls) : nullptr) {}
Steps& Steps::operator=(const Steps& other) { return *this = Steps(other); }
Steps::~Steps() = default;

bool Steps::empty() const { return m_ops.empty(); }

double Steps::seconds() const { return m_ops.empty() ? 0 : secondsOf(&m_ops.front(), &m_ops.back() + 1); }

// Walking by spans leaves out Rooms and the parts of a Start, which run beside the list. Three
// rounds of a wait of 0.5 s and a Together of 1 s and 2 s make 3 * (0.5 + 2) = 7.5.
double Steps::secondsOf(const Op* from, const Op* to) {
    double all = 0;
    for (const Op* op = from; op != to; op += op->span) {
        if (op->kind == Kind::Repeat) {
            all += op->loop.times * secondsOf(op + 1, op + op->span);
        } else if (op->kind == Kind::Together) {
            double longest = 0;
            for (const Op* part = op + 1; part != op + op->span; part += part->span)
                longest = std::max(longest, secondsOf(part, part + part->span));
            all += longest;
        } else {
            all += op->duration;
        }
    }
    return all;
}

Steps::Calls& Steps::calls() {
    if (!m_calls) m_calls = std::make_unique<Calls>();
    return *m_calls;
}

Steps::Op& Steps::put(Kind kind, double seconds, Point to) {
    Op& op = m_ops.emplace_back(kind);
    op.duration = static_cast<float>(std::max(0.0, seconds));
    op.way.to = to;
    return op;
}

Steps& Steps::timed(Kind kind, double seconds, Ease ease, Point to) {
    put(kind, seconds, to);
    if (ease.kind == Ease::Linear) return *this;
    m_ops.back().span = 2;
    m_ops.back().eased = true;
    put(Kind::Room).ease = {ease.kind, static_cast<float>(ease.rate)};
    return *this;
}

void Steps::append(const Steps& list) {
    // Taken before the functions are joined: with two calls here, call 0 of the other list becomes
    // 2.
    auto shift = static_cast<std::int32_t>(m_calls ? m_calls->within.size() : 0);
    for (Op op : list.m_ops) {
        if (op.kind == Kind::Call) op.call += shift;
        m_ops.push_back(op);
    }
    if (!list.m_calls) return;
    auto& [within, ends] = *list.m_calls;
    calls().within.insert(calls().within.end(), within.begin(), within.end());
    // An end handler of a nested list thus waits for the end of the whole track, not of its part.
    calls().ends.insert(calls().ends.end(), ends.begin(), ends.end());
}

Steps& Steps::group(Kind kind, int times, const std::vector<Steps>& parts) {
    std::size_t first = m_ops.size();
    auto close = [&](std::size_t op) { m_ops[op].span = static_cast<std::int16_t>(m_ops.size() - op); };
    put(kind).loop = {0, times, 0};
    for (const Steps& part : parts) {
        // The parts of a Together are told apart by their spans.
        bool wrap =
            kind == Kind::Together && (part.m_ops.empty() || part.m_ops[0].span != static_cast<int>(part.m_ops.size()));
        std::size_t start = m_ops.size();
        // Makes the part a single op: a wait and an eased move get a Repeat with a span of 4, run
        // once. An empty part ends at once.
        if (wrap) put(Kind::Repeat).loop = {0, 1, 0};
        append(part);
        if (wrap) close(start);
    }
    close(first);
    return *this;
}

Steps& Steps::call(std::function<void()> f) {
    put(Kind::Call).call = static_cast<std::int32_t>(calls().within.size());
    calls().within.push_back(std::move(f));
    return *this;
}
Steps& Steps::show() { return timed(Kind::Show, 0, {}, {}); }
Steps& Steps::hide() { return timed(Kind::Hide, 0, {}, {}); }
Steps& Steps::wait(double s) { return timed(Kind::Wait, s, {}, {}); }
Steps& Steps::moveTo(Point p, double s, Ease e) { return timed(Kind::MoveTo, s, e, p); }
Steps& Steps::moveBy(Point p, double s, Ease e) { return timed(Kind::MoveBy, s, e, p); }
Steps& Steps::scaleTo(double k, double s, Ease e) { return timed(Kind::ScaleTo, s, e, {k, k}); }
Steps& Steps::scaleTo(Point k, double s, Ease e) { return timed(Kind::ScaleTo, s, e, k); }
Steps& Steps::rotateTo(double d, double s, Ease e) { return timed(Kind::RotateTo, s, e, {d, 0}); }
Steps& Steps::rotateBy(double d, double s, Ease e) { return timed(Kind::RotateBy, s, e, {d, 0}); }
// begin() doesn't read the opacity for FadeIn, so it starts from 0, whatever the carrier has.
Steps& Steps::fadeIn(double s, Ease e) { return timed(Kind::FadeIn, s, e, {255, 0}); }
Steps& Steps::fadeOut(double s, Ease e) { return fadeTo(0, s, e); }
Steps& Steps::fadeTo(double o, double s, Ease e) { return timed(Kind::FadeTo, s, e, {o, 0}); }

Steps& Steps::sweep(double from, double to, double s, Ease e) {
    // An easing adds a Room, so the step may not be the last op afterwards.
    std::size_t at = m_ops.size();
    timed(Kind::Sweep, s, e, {to, 0});
    m_ops[at].way.from.x = static_cast<float>(from);
    return *this;
}

Steps& Steps::curveTo(Point control1, Point control2, Point end, double s) {
    put(Kind::Curve, s, end).span = 2;
    put(Kind::Room).room = {control1, control2};
    return *this;
}

Steps& Steps::then(Steps list) { return repeat(1, std::move(list)); }
Steps& Steps::together(std::vector<Steps> lists) { return group(Kind::Together, 1, lists); }
Steps& Steps::repeat(int times, Steps list) { return group(Kind::Repeat, std::max(0, times), {std::move(list)}); }
Steps& Steps::forever(Steps list) { return group(Kind::Repeat, kForever, {std::move(list)}); }
Steps& Steps::start(Steps list) { return group(Kind::Start, 1, {std::move(list)}); }
Steps& Steps::atEnd(std::function<void()> f) {
    calls().ends.push_back(std::move(f));
    return *this;
}

// Reads the starting value when the step's turn comes, not when the list is built, and again in
// each round: a moveBy of 10 repeated three times ends 30 further on.
void Steps::Op::begin(Carrier& carrier) {
    begun = true;
    elapsed = 0;
    switch (kind) {
        case Kind::MoveTo:
        case Kind::MoveBy:
        case Kind::Curve: way.from = carrier.position(); break;
        case Kind::ScaleTo: way.from = carrier.scale(); break;
        case Kind::RotateTo:
        case Kind::RotateBy: way.from.x = static_cast<float>(carrier.rotation()); break;
        case Kind::FadeTo: way.from.x = static_cast<float>(carrier.opacity()); break;
        default: break;
    }
}

void Steps::Op::apply(Carrier& carrier, double t) const {
    auto [from, to] = way;
    auto between = [&](Point to) { return t >= 1 ? to : from + (to - from) * t; };
    switch (kind) {
        case Kind::MoveTo: carrier.setPosition(between(to)); break;
        // Sets an absolute position, so two moves that run at the same time overwrite each other
        // instead of adding up.
        case Kind::MoveBy: carrier.setPosition(from + to * t); break;
        case Kind::ScaleTo: carrier.setScale(between(to)); break;
        case Kind::RotateTo: carrier.setRotation(between(to).x); break;
        case Kind::RotateBy: carrier.setRotation(from.x + to.x * t); break;
        case Kind::FadeIn:
        case Kind::FadeTo: carrier.setOpacity(between(to).x); break;
        case Kind::Sweep: carrier.setPercent(between(to).x); break;
        case Kind::Curve: {
            auto [b, c] = this[1].room;
            double u = 1 - t;
            carrier.setPosition(
                t >= 1 ? to : from * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + to * (t * t * t));
            break;
        }
        default: break;
    }
}

// Ends a step that has used up its duration and passes on the excess. With 0.5 s to last, 0.4 s
// elapsed and a tick of 0.25 s, the next step gets 0.15 s. A duration of 0 ends at once and never
// reaches the division.
inline double Track::timed(Op& op, double dt) {
    if (!op.begun) op.begin(*carrier);
    op.elapsed += dt;
    double left = op.elapsed - op.duration;
    if (left < -kTolerance) {
        if (op.kind == Kind::Wait) return kRunning;
        double t = op.elapsed / op.duration;
        op.apply(*carrier, op.eased ? Ease{(&op)[1].ease.kind, (&op)[1].ease.rate}(t) : t);
        return kRunning;
    }
    op.begun = false;
    op.apply(*carrier, 1);
    // Not below 0, since a negative result means that the step is still running.
    return std::max(0.0, left);
}

// While the open step goes on, the groups around it aren't visited. Once it has ended, sequence()
// walks down from the outermost level along the saved indices until it meets the open step, and
// takes `rest` as the time to go on with.
double Track::advance(double dt) {
    if (Op* op = std::exchange(open, nullptr)) {
        rest = advance(*op, dt);
        open = op;
        if (rest < 0) return kRunning;
    }
    return sequence(list.m_ops.data(), static_cast<std::int32_t>(list.m_ops.size()), at, dt);
}

double Track::sequence(Op* ops, std::int32_t length, std::int32_t& at, double dt) {
    while (at < length) {
        Op& op = ops[at];
        if (&op == open) {
            dt = std::exchange(rest, kRunning);
            open = nullptr;
        } else if (rest >= 0) {  // descending to the step that has ended
            dt = advance(op, dt);
        } else {
            if (paused || !carrier) return kRunning;
            if (op.instant()) {
                at += op.span;  // before the call, which may pause this list
                instant(op);
                continue;
            }
            // Comes after the instant steps, so a stopped list still gets through those that
            // follow directly.
            if (stopped || !carrier->onStage()) return kRunning;
            dt = advance(op, dt);
        }
        if (dt < 0) {
            // The innermost level returns first and so sets it; the outer ones leave it alone.
            if (!open) open = &op;
            return kRunning;
        }
        at += op.span;
    }
    return dt;
}

void Track::instant(const Op& op) {
    switch (op.kind) {
        case Kind::Call: guarded(list.m_calls->within[static_cast<std::size_t>(op.call)]); break;
        case Kind::Show: carrier->setVisible(true); break;
        case Kind::Hide: carrier->setVisible(false); break;
        default: {
            // A Start gets a track of its own with a copy of its parts. It takes the whole
            // `within` list, so the indices still fit, but no end handlers, which stay with this
            // list.
            Steps beside;
            beside.m_ops.assign(&op + 1, &op + op.span);
            if (list.m_calls) beside.calls().within = list.m_calls->within;
            runner->add(*carrier, std::move(beside));
        }
    }
}

// Starts new rounds as long as time is left: a wait of 0.1 s forever gets through two rounds in a
// tick of 0.25 s and is 0.05 s into the third.
double Track::repeat(Op& op, double dt) {
    while (op.loop.round < op.loop.times) {
        double left = sequence(&op + 1, op.span - 1, op.loop.at, dt);
        if (left < 0) return kRunning;
        op.loop.at = 0;
        if (op.loop.times != kForever) ++op.loop.round;
        else if (left == dt) return kRunning;  // a round without duration runs once a tick
        dt = left;
    }
    op.loop.round = 0;
    return dt;
}

// Gives each unfinished part the full tick. The group ends with its longest part and returns that
// part's rest: parts of 0.1 s and 0.3 s with ticks of 0.25 s end in the second tick, with 0.2 s
// left.
double Track::together(Op& group, double dt) {
    double left = dt;
    bool all = true;
    Op* end = &group + group.span;
    for (Op* op = &group + 1; op != end; op += op->span) {
        if (op->done) continue;
        double own = dt;
        if (paused || stopped || !carrier) own = kRunning;
        else if (op->instant()) instant(*op);
        else own = advance(*op, dt);
        op->done = own >= 0;
        if (op->done) left = std::min(left, own);
        else all = false;
    }
    open = nullptr;  // several parts run, so there is no single step
    if (!all) return kRunning;
    for (Op* op = &group + 1; op != end; op += op->span) op->done = false;
    return left;
}

// ---- Runner ----

Runner::Runner() = default;

// Carriers may outlive the runner and must not keep links to its tracks.
Runner::~Runner() {
    for (auto& track : m_tracks) end(*track);
}

// Removes the track from its carrier and calls its end handlers, once.
void Runner::end(Track& track) {
    track.stopped = true;
    // Unlinked before the handlers run, so one that stops or starts lists on this carrier no
    // longer meets this track. The Track itself stays in m_tracks until a pass of advance() takes
    // it out.
    if (Carrier* carrier = std::exchange(track.carrier, nullptr)) {
        Track** link = &carrier->m_tracks;
        while (*link != &track) link = &(*link)->next;
        *link = track.next;
    }
    if (track.list.m_calls)
        for (auto& done : std::exchange(track.list.m_calls->ends, {})) guarded(done);
}

void Runner::add(Carrier& carrier, Steps list) {
    std::unique_ptr<Track> track;
    if (m_spare.empty()) {
        track = std::make_unique<Track>();
    } else {
        track = std::move(m_spare.back());
        m_spare.pop_back();
    }
    // A reused track still has its old state, so each field is set.
    track->runner = this;
    track->carrier = &carrier;
    track->list = std::move(list);
    track->at = 0;
    track->next = nullptr;
    track->open = nullptr;
    track->rest = Track::kRunning;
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

// A list that an end handler starts on the same carrier is stopped as well, because the search
// begins again at the head.
void Runner::stop(Carrier& carrier) {
    for (Track* track = carrier.m_tracks; track;) {
        // A list that stops itself from one of its calls still runs the instant steps after that call.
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
    std::size_t kept = 0;
    for (std::size_t i = 0; i < count; ++i) {
        Track& track = *m_tracks[i];
        if (track.carrier && !track.paused && !track.stopped && track.carrier->onStage()) {
            // With no time in the first tick, a timed step at the start of a list shows its
            // starting state first.
            double left = track.fresh ? 0 : dt;
            track.fresh = false;
            track.inside = true;
            bool through = track.advance(left) >= 0;
            track.inside = false;
            if (through || track.stopped) end(track);
        }
        if (!track.carrier) {
            // Frees what the functions hold now, not when the track is used again.
            track.list = Steps();
            m_spare.push_back(std::move(m_tracks[i]));
        } else if (kept++ != i) {
            m_tracks[kept - 1] = std::move(m_tracks[i]);
        }
    }
    m_tracks.erase(m_tracks.begin() + static_cast<std::ptrdiff_t>(kept),
                   m_tracks.begin() + static_cast<std::ptrdiff_t>(count));
}

// Counted in the time that advance() is given. Infinite when there is no list or all are paused,
// and 0 when the time isn't known, as before the first tick or when several parts run at once.
double Runner::timeToNextStep() const {
    double least = std::numeric_limits<double>::infinity();
    for (const auto& track : m_tracks) {
        if (!track->carrier || track->paused) continue;
        const Track::Op* op = track->open;
        if (!op || op->kind >= Track::Kind::Together) return 0;
        least = std::min(least, op->duration - op->elapsed);
    }
    return least;
}

// end() unlinks the head each time, which brings the loop to its end. Handlers run even now, so
// they must not count on the carrier.
Carrier::~Carrier() {
    while (m_tracks) Runner::end(*m_tracks);
}

}  // namespace kx
