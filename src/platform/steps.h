#pragma once
#include "platform/geometry.h"

#include <functional>
#include <memory>
#include <vector>

namespace kx {

class Runner;
struct Track;

// The easing of a step from 0 to 1; linear by default.
struct Ease {
    enum Kind : std::uint8_t { Linear, In, InOut, SineOut, ExpoOut } kind = Linear;
    double rate = 1;
    static Ease in(double rate) { return {In, rate}; }
    static Ease inOut(double rate) { return {InOut, rate}; }
    static Ease sineOut() { return {SineOut}; }
    static Ease expoOut() { return {ExpoOut}; }
    double operator()(double t) const;
};

// What timed steps work on: a node, or anything else with a position, such as a fighter of a battle that is not shown.
// A carrier overrides only the properties that it has.
class Carrier {
public:
    virtual Point position() const { return {}; }
    virtual void setPosition(Point) {}
    virtual Point scale() const { return {1, 1}; }
    virtual void setScale(Point) {}
    virtual double rotation() const { return 0; }
    virtual void setRotation(double) {}
    virtual double opacity() const { return 255; }
    virtual void setOpacity(double) {}
    virtual double percent() const { return 0; }
    virtual void setPercent(double) {}
    virtual void setVisible(bool) {}
    bool onStage() const { return m_onStage; }  // steps stand still while this is false

protected:
    Carrier() = default;
    Carrier(const Carrier&) = delete;
    Carrier& operator=(const Carrier&) = delete;
    ~Carrier();

    bool m_onStage = true;

private:
    friend class Runner;
    Track* m_tracks = nullptr;
};

// A list of timed steps, built in one line and handed to a carrier:
//
//     play(node, steps().moveTo(p, 0.7).wait(0.2).call(f));
//
// Consecutive instant steps run in one tick and left-over time flows into the next step.
class Steps {
public:
    Steps();
    Steps(Steps&&) noexcept;
    Steps& operator=(Steps&&) noexcept;
    Steps(const Steps&);
    Steps& operator=(const Steps&);
    ~Steps();

    Steps& call(std::function<void()>);
    Steps& wait(double seconds);
    Steps& moveTo(Point, double seconds, Ease = {});
    Steps& moveBy(Point, double seconds, Ease = {});
    Steps& scaleTo(double, double seconds, Ease = {});
    Steps& scaleTo(Point, double seconds, Ease = {});
    Steps& rotateTo(double degrees, double seconds, Ease = {});
    Steps& rotateBy(double degrees, double seconds, Ease = {});
    Steps& fadeIn(double seconds, Ease = {});   // from 0 to 255
    Steps& fadeOut(double seconds, Ease = {});  // to 0
    Steps& fadeTo(double opacity, double seconds, Ease = {});
    Steps& show();
    Steps& hide();
    Steps& sweep(double fromPercent, double toPercent, double seconds, Ease = {});  // a bar
    Steps& curveTo(Point control1, Point control2, Point end, double seconds);

    Steps& then(Steps);                   // one after the other
    Steps& together(std::vector<Steps>);  // ends with the last of them
    Steps& repeat(int times, Steps);
    Steps& forever(Steps);
    Steps& start(Steps);  // beside this list, which does not wait for it
    // Called once, however the list stops: finished, replaced, or its carrier destroyed.
    Steps& atEnd(std::function<void()>);

    bool empty() const;
    double seconds() const;  // how long the list takes, without what it starts beside it

private:
    friend class Runner;
    friend struct Track;
    enum class Kind : std::uint8_t;
    // One step, or a group followed by its parts: a whole list is one block of memory, since
    // thousands of them are read each frame.
    struct Op;
    struct Calls;
    Op& put(Kind, double seconds = 0, Point to = {});
    Steps& timed(Kind, double seconds, Ease, Point to);
    static double secondsOf(const Op* from, const Op* to);
    void append(const Steps&);
    Steps& group(Kind, int times, const std::vector<Steps>& parts);
    Calls& calls();

    std::vector<Op> m_ops;
    std::unique_ptr<Calls> m_calls;
};

inline Steps steps() { return {}; }

// Runs the step lists of its carriers, in the order in which they were started. The frame has one for
// all nodes; a battle has its own and advances it by its own clock.
class Runner {
public:
    Runner();
    ~Runner();
    Runner(const Runner&) = delete;

    // None of these executes a step: the first tick is the next pass, at 0 s.
    void run(Carrier&, Steps);  // in place of what runs on the carrier
    void add(Carrier&, Steps);  // beside it
    void stop(Carrier&);
    // Steps that are started on a paused carrier still run.
    void pause(Carrier&);
    void resume(Carrier&);
    int running(const Carrier&) const;

    void advance(double dt);
    bool empty() const { return m_tracks.empty(); }
    // Until a step of any list begins or ends. Less time than this can pass in one advance() as well as in many.
    double timeToNextStep() const;

private:
    friend class Carrier;
    static void end(Track&);
    std::vector<std::unique_ptr<Track>> m_tracks;
    std::vector<std::unique_ptr<Track>> m_spare;
};

}  // namespace kx
