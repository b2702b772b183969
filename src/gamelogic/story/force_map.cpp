/*
 * Draws the story's land in a scrolling view and walks the player's figure over it from point to
 * point. restore places fog and figure from the stored game data, and refresh updates the markers
 * and redraws the roads when the chapter has changed. moveToPoint tells the server, plays the walk
 * and lifts the fog on the way. The camera is moved by follow each frame, towards a target set by
 * look or along with the walking figure, and a new touch cancels its glide.
 */
#include "gamelogic/story/force_map.h"

#include "gamecore/event.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/role_info.h"
#include "gamecore/player/story.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/panel.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/star_row.h"
#include "gamelogic/story/land_award.h"
#include "network/msg_story.h"
#include "platform/draw/label.h"
#include "platform/draw/pictures.h"
#include "platform/ui/button.h"

#include <numbers>

namespace kx {
namespace {

constexpr Size kView{1680, 720};      // also fills the widest screens
constexpr double kSpeed = 300;        // of the figure, in units a second
// 225 is 15 units squared, compared with distSq so that no root is needed.
constexpr double kTapDistance = 225;  // squared; beyond it a finger drags the land
constexpr double kDash = 34;          // from one to the next
constexpr double kGate = -52;         // of a city: before it stands who has come

// What lies on the land besides its roads and places: config/world/landscape.py.
struct Landmark {
    std::string piece;
    std::array<double, 2> position{};
    double turn = 0, scale = 1;
    int depth = 0;
};
RECORD(Landmark, piece, position, turn, scale, depth)
Table<Landmark> kLandscapeTable{{.file = "config/world/landscapeCsv", .key = position()}};

// Types below Road are cities, and several comparisons here rest on that order.
enum PointType { Road = 9, WorldBoss = 10, IdleCamp = 11 };

// A point in a square without a fog record is open to all. Otherwise the chapter that the record
// names must be passed.
bool isCanGoto(const WorldMapPoint& point) {
    const WorldFog* fog = kxWorldFogTable.getFid(WorldFogTable::getFogIndex(point.place()));
    return !fog || kForceHandler.isForcePass(fog->fid);
}

// The chapter that a city stands for: the latest that the player has reached there, or the first to come.
const Force* chapterAt(const WorldMapPoint& point) {
    // Needs the table in ascending order of id. For a city with chapters 2, 6 and 9, a current
    // chapter of 7 gives 6, and a current chapter of 1 gives 2. A point without chapters gives
    // null.
    const Force* found = nullptr;
    for (const Force& chapter : kxForceTable)
        if (chapter.bigMapId == point.id && (!found || chapter.id <= kForceHandler.getCurForceId())) found = &chapter;
    return found;
}

}  // namespace

struct kxForceMap::Marker : Panel {
    explicit Marker(const WorldMapPoint& point) : Panel("layout/tb_force_map"), row(point) {
        setAnchor({0.5, 0.5});
        setPosition(point.place());
        bool city = point.type < Road;
        get("city").setVisible(city);
        get("other").setVisible(!city);
        if (point.type == WorldBoss) setPicture(get<Sprite>("other"), "icons/boss");
        if (point.type == Road) get("other").setScale(0.6);
        get("plate").setVisible(point.type != Road && point.type != IdleCamp);
        name.setText(point.name);
        touch.setTapDistance(kTapDistance);
        // The touch is passed on as well, so that a drag of the land can begin on a marker.
        touch.setSwallows(false);
        touch.setZoomTarget(&get("look"));
    }

    void refresh() {
        const Force* chapter = chapterAt(row);
        int current = kForceHandler.getCurForceId();
        bool passed = chapter && chapter->id < current, here = chapter && chapter->id == current;
        // A point without a chapter gets the passed look, as nothing there is locked.
        setPicture(get<Sprite>("city"), here ? "map/city_open" : passed || !chapter ? "map/city_passed" : "map/city_locked");
        get("pin").setVisible(here);
        auto& stars = get<StarRow>("stars");
        stars.setVisible(passed || here);
        // Past this line chapter is not null, since both passed and here require one.
        if (!stars.visible()) return;
        int sum = kForceHandler.getStarsByForceId(chapter->id);
        std::vector<StarRow::Star> shown;
        // With thresholds 8, 16 and 24 and a sum of 17, the flag is set for the third star only.
        for (int need : chapter->levelNum) shown.push_back({"frames/star", sum < need});
        stars.refresh(shown);
    }

    const WorldMapPoint& row;
    Button& touch = get<Button>("touch");
    Label& name = get<Label>("name");
};

// Zooms by steps.
class kxForceMap::Wheel : public TouchTarget {
public:
    explicit Wheel(ScrollView& view) : m_view(view) {}
    // Fingers are left to the other targets, and only the wheel is handled here.
    bool began(const Touch&) override { return false; }
    bool wheel(Point at, double up) override {
        if (!m_view.allVisible() || !m_view.holds(at)) return false;
        // Each step multiplies, so two steps up give 1.21 times the zoom and two steps down undo
        // them.
        m_view.setZoom(m_view.zoom() * std::pow(1.1, up));
        return true;
    }

private:
    ScrollView& m_view;
};

kxForceMap::kxForceMap()
    : Node(kView), m_view(emplace<ScrollView>(kView)), m_land(m_view.content()), m_ground(m_land.emplace<Batch>()), m_roads(m_land.emplace<Batch>()),
      m_figure(m_land.emplace<Node>()), m_body(m_figure.emplace<kxUIAnimation>()), m_fog(m_land.emplace<kxForceFog>()) {
    m_view.setContentSize(Size(FORCE_MAP_WIDTH, FORCE_MAP_HEIGHT));
    m_view.setZoomLimits(kFar, kNear);
    drawGround();
    for (const WorldMapPoint& point : kxWorldMapTable) {
        auto marker = make<Marker>(point);
        marker->touch.onTap([this, &point] {
            // Asked at the time of the tap, so a point opens as soon as its cloud begins to fade.
            if (!m_fog.covers(WorldFogTable::getFogIndex(point.place())) && onPoint) onPoint(point);
        });
        m_markers[point.id] = marker.get();
        // A point 100 units lower on the map gets an order higher by 10. The orders must stay
        // below the figure's 900.
        m_land.add(marker, static_cast<int>(FORCE_MAP_HEIGHT - point.position[1]) / 10);  // nearer ones in front
    }
    m_body.setScale(0.62);
    m_body.setPosition({0, kGate});
    m_body.addShadow();
    m_figure.setOrder(900);
    m_fog.setOrder(1000);

    emplace<Node>(kView).setTouch(std::make_unique<Wheel>(m_view));
    onFingers(emplace<Node>(kView), [this](TouchPhase phase, std::span<const Touch> touches) { pinch(phase, touches); });
    setTick([this](double frameTime) { follow(frameTime); });
    registerEvent(*this, Event_MapMove_Ack, [this] {
        // During a walk the answer is passed over, because the steps lift the fog as the figure
        // reaches each point.
        if (!m_walks) liftFog();
    });
}

// ---- The land ----

void kxForceMap::drawGround() {
    auto parchment = picture("map/parchment");
    // The tiles are placed by their centres, 800 by 700 apart, so the first one starts at the
    // corner of the land.
    for (double x = 400; x < FORCE_MAP_WIDTH; x += 800)
        for (double y = 350; y < FORCE_MAP_HEIGHT; y += 700) m_ground.add({.position = {x, y}, .depth = -1, .own = parchment});
    for (const Landmark& mark : kLandscapeTable)
        m_ground.add({.position = {mark.position[0], mark.position[1]}, .scale = {mark.scale, mark.scale}, .rotation = mark.turn, .depth = mark.depth,
                      .own = picture("map/" + mark.piece)});
}

// Dashes between neighbours: red where the player has been, dark where he goes now, pale where he cannot go.
void kxForceMap::drawRoads() {
    m_roads.clear();
    const WorldMapPoint* goal = kxForceTable.getMapRecord(m_chapter);
    for (const WorldMapPoint& from : kxWorldMapTable)
        for (int id : from.nearId) {
            const WorldMapPoint* to = kxWorldMapTable.getRecord(id);
            // Neighbours that name each other are drawn once, from the lower id: 3 to 7 is drawn,
            // 7 to 3 skipped. A link named on one side only is drawn from that side.
            bool both = to && std::ranges::find(to->nearId, from.id) != to->nearId.end();
            if (!to || (both && id < from.id)) continue;
            bool open = isCanGoto(from) && isCanGoto(*to);
            auto dash = picture(!open ? "map/road_locked" : to == goal || &from == goal ? "map/road_open" : "map/road_passed");
            Point start = from.place(), way = to->place() - start;
            double length = std::hypot(way.x, way.y), turn = -std::atan2(way.y, way.x) * 180 / std::numbers::pi;
            // Dashes keep 84 units from a city and 30 from other points. Over 200 units from a
            // city to a road point they lie at 84, 118 and 152.
            double first = from.type < Road ? 84 : 30, last = length - (to->type < Road ? 84 : 30);
            for (double at = first; at <= last; at += kDash) m_roads.add({.position = start + way * (at / length), .scale = {0.8, 0.8}, .rotation = turn, .own = dash});
        }
}

void kxForceMap::restore() {
    auto info = gameData<ForceInfo>();
    auto player = gameData<RoleBaseInfo>();
    m_fog.restore(info ? info->ForceMap.FogList : std::vector<int>());
    m_body.refreshHeroTemplateId(player ? player->HeadId : 1);
    m_body.setAnimation("idle", true);
    // Without a known point the figure stays where it is.
    if (const WorldMapPoint* point = info ? kxWorldMapTable.getRecord(info->ForceMap.MapId) : nullptr) m_figure.setPosition(point->place());
    refresh();
}

void kxForceMap::refresh() {
    for (auto& [id, marker] : m_markers) marker->refresh();
    // The new chapter is stored before drawRoads runs, which takes its goal from it. The initial
    // -1 makes the first call draw.
    if (std::exchange(m_chapter, kForceHandler.getCurForceId()) != kForceHandler.getCurForceId()) drawRoads();
}

void kxForceMap::liftFog() {
    g_LandAward.finish();
    if (auto info = gameData<ForceInfo>()) m_fog.lift(info->ForceMap.FogList);
}

// ---- The figure ----

Point kxForceMap::figure() const { return m_figure.position(); }

const WorldMapPoint* kxForceMap::standsOn() const {
    // Compares positions exactly, so it finds nothing while the figure is between points. Each
    // walk must therefore end precisely on a place.
    auto found = std::ranges::find(kxWorldMapTable, figure(), &WorldMapPoint::place);
    return found == kxWorldMapTable.end() ? nullptr : &*found;
}

bool kxForceMap::moveToPoint(const WorldMapPoint& goal, std::function<void()> arrived) {
    const WorldMapPoint* start = standsOn();
    if (!start || m_walks || !isCanGoto(goal)) return false;
    auto way = start == &goal ? std::vector<int>() : kxWorldMapTable.getPassPointIds(start, &goal);
    // No path to another point means a jump: the figure vanishes, is moved and appears again.
    bool far = way.empty() && start != &goal;
    send(GS_Force_MapMove_Req{.MapId = goal.id, .OpenList = kxWorldFogTable.getAroundIndexList(way.empty() ? std::vector{goal.id} : way)});
    // Already there, so nothing is played and the callback runs before the return. It must not be
    // empty.
    if (start == &goal) return arrived(), true;

    m_walks = true;
    Steps steps;
    Point at = figure();
    for (int point : way) {
        Point to = kxWorldMapTable.getPointPos(point);
        // Both points are captured by value, because at moves on while the steps are being built.
        // A leg straight up or down keeps the way the figure faces.
        steps.call([this, at, to] {
            if (to.x != at.x) m_body.setMirrored(to.x > at.x);
            m_body.setAnimation("run", true);
        });
        // The time follows from the distance, so the pace is even: 600 units take 2 seconds.
        steps.moveTo(to, std::sqrt(distSq(at, to)) / kSpeed).call([this] { liftFog(); });
        at = to;
    }
    if (far) steps.hide().call([this, &goal] { m_figure.setPosition(goal.place()); }).wait(0.5).show().call([this] { liftFog(); });
    playScene(m_figure, std::move(steps), [this, &goal, arrived = std::move(arrived)] {
        // Cleared before arrived runs, so that the callback may start the next walk. goal is held
        // by reference throughout and must be a table record.
        m_walks = false;
        m_figure.setVisible(true);
        m_figure.setPosition(goal.place());  // also when the window was closed on the way
        m_body.setAnimation("idle", true);
        // If the map is no longer on show, the figure is still put in place but the callback is
        // left out.
        if (m_figure.allVisible()) arrived();
    });
    return true;
}

// ---- The view ----

void kxForceMap::place(Point at, double zoom) {
    m_view.setZoom(zoom);
    // Puts a land point in the middle of the view. The point (2000, 1000) at zoom 0.5 gives the
    // offset (-160, -140).
    m_view.setOffset(Point{kView.width / 2, kView.height / 2} - at * zoom);
}

void kxForceMap::look(Point at, double zoom, double seconds) {
    if (seconds <= 0) return place(at, zoom);
    double now = m_view.zoom();
    // The starting point is the land point now in the middle, found by reversing the sum in place.
    m_camera = {(Point{kView.width / 2, kView.height / 2} - m_view.offset()) * (1 / now), at, now, zoom, 0, seconds};
}

void kxForceMap::lookAtFigure(double zoom) { look(figure(), zoom); }

void kxForceMap::follow(double frameTime) {
    if (m_camera.time < m_camera.seconds) {
        m_camera.time = std::min(m_camera.time + frameTime, m_camera.seconds);
        double part = Ease::inOut(2)(m_camera.time / m_camera.seconds);
        // During a walk the glide heads for the moving figure instead of its own target, so it
        // ends on him without a jump.
        Point goal = m_walks ? figure() : m_camera.to;
        place(m_camera.from + (goal - m_camera.from) * part, m_camera.zoomFrom + (m_camera.zoomTo - m_camera.zoomFrom) * part);
    } else if (m_walks) {
        place(figure(), m_view.zoom());
    }
}

void kxForceMap::pinch(TouchPhase phase, std::span<const Touch> touches) {
    if (phase == TouchPhase::Began) m_camera = {};
    if (touches.size() < 2 || phase != TouchPhase::Moved) {
        // Forgets the distance, so the next move of two fingers only measures and does not zoom.
        m_fingers = 0;
        if (phase == TouchPhase::Ended) m_view.setDragging(true);
        if (phase == TouchPhase::Ended && touches.size() == 1 && distSq(touches[0].start, touches[0].at) < kTapDistance && onTap) onTap(touches[0].at);
        return;
    }
    m_view.setDragging(false);
    double apart = std::sqrt(distSq(touches[0].at, touches[1].at));
    // Fingers going from 200 to 250 apart turn a zoom of 0.6 into 0.75.
    if (m_fingers > 0) m_view.setZoom(m_view.zoom() * apart / m_fingers);
    m_fingers = apart;
}

}  // namespace kx
