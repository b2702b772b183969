/*
 * Puts a list, a map or a ring of cards into a running scene, moves it by calls or by the driver's
 * finger and checks where it comes to rest. An offset is the place of the content's lower left
 * corner in the view, so a list of 1000 in a view of 400 is at its top at y = -600 and at its end
 * at 0. Animated movement needs frames from the driver before its result can be read.
 */
#include "platform/driver/driver.h"
#include "platform/text.h"
#include "platform/ui/circle_view.h"
#include "platform/ui/table_view.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

class ScrollTest : public testing::Test {
protected:
    // The name is what the driver looks for in drag() and tap(). The scene gets the view, and the
    // reference is for the test's own use.
    template<class T> T& put(T* view) {
        view->setName("view");
        scene->add(view);
        return *view;
    }
    // Rows of 100 in a view of 400 that goes downwards, or of 100 in one of 300 that goes across.
    kxTableViewHelper& list(int rows, Direction direction = Direction::Vertical) {
        auto& list = put(new kxTableViewHelper(Size{300, 400}, direction));
        for (int i = 0; i < rows; ++i) list.add(make<Node>(Size{100, 100}));
        list.layout();
        return list;
    }
    Ref<Node> scene = make<Node>();
    Driver driver{[this] { stage().replaceScene(scene); }};
};

TEST_F(ScrollTest, RowsFollowEachOtherFromTheTopEachByItsOwnSize) {
    auto& list = this->list(2);
    // 400 - 200 = 200: the content is lifted until its upper edge meets that of the view.
    EXPECT_EQ(list.offset(), (Point{0, 200})) << "a short list stays at the top";
    auto row = make<Node>(Size{300, 150});
    list.add(make<Node>());  // takes no room
    list.add(row);
    list.removeAt(0);
    // Changes to the rows are laid out in the next frame: 100 + 0 + 150 = 250, with the last row
    // at the bottom.
    driver.frame();
    EXPECT_EQ(list.contentSize(), (Size{300, 250}));
    EXPECT_EQ(row->box(), (Rect{0, 0, 300, 150}));
    // `row` is still held by the test, so it outlives its removal and can be added again.
    list.removeAll();
    EXPECT_FALSE(row->parent());
    list.add(row);
    driver.frame();
    EXPECT_EQ(row->screenPoint({0, 150}), (Point{0, 400}));
}

TEST_F(ScrollTest, ShowsARow) {
    struct Case {
        Direction direction;
        int row, first;
        bool bottomUp;
        Point offset;
    };
    // A mark in the table, not a place: the offset has to stay what it was before the call.
    Point untouched{-7, -7};
    for (auto& [direction, row, first, bottomUp, offset] :
         std::vector<Case>{{Direction::Vertical, 5, 4, false, {0, -400}},
                           {Direction::Vertical, 10, 4, false, {0, 0}},    // a row too far: the end
                           {Direction::Vertical, 0, 0, false, {0, -600}},  // the top
                           {Direction::Vertical, 3, 4, false, untouched},
                           {Direction::Vertical, 11, 4, false, untouched},
                           {Direction::Vertical, 3, 0, true, {0, -301}},
                           {Direction::Horizontal, 2, 0, false, {-200, 0}},
                           {Direction::Horizontal, 9, 0, false, {-700, 0}}}) {
        auto& list = this->list(10, direction);
        Point before = list.offset();
        list.showRow(row, 10, 100, first, bottomUp);
        EXPECT_EQ(list.offset(), offset == untouched ? before : offset) << "row " << row << ", first " << first;
        // Makes room for the next case, which puts another view of the same name.
        list.remove();
    }
}

TEST_F(ScrollTest, RollsOnAfterAFlingAndComesToRestInside) {
    auto& list = this->list(50);
    auto mask = make<Node>();
    list.setEdgeMasks({.top = mask.get()});
    EXPECT_FALSE(mask->visible());
    // The list starts at its top, 400 - 5000 = -4600, where the upper mask is hidden. A quick drag
    // of 200 upwards throws it.
    driver.drag("view", {0, 200}, 0.1);
    double thrown = list.offset().y;
    EXPECT_TRUE(list.rolling());
    EXPECT_TRUE(mask->visible());
    driver.run(4);
    EXPECT_GT(list.offset().y, thrown + 300);
    EXPECT_EQ(list.offset().y, std::round(list.offset().y));
    driver.frame(5);
    double rest = list.offset().y;

    driver.drag("view", {0, -300}, 0.1);  // to the top and beyond
    driver.drag("view", {0, -300}, 0.1);
    driver.run(1);
    // Slow, and begun at the top, so the list is pulled past its edge and held there; it goes back
    // in the frames after.
    driver.drag("view", {0, -300}, 0.5);
    EXPECT_LT(list.offset().y, 400 - 5000) << "gives way beyond its edge";
    driver.run(2);
    EXPECT_EQ(list.offset().y, 400 - 5000);
    // The fling had come to rest elsewhere, so the list really travelled back to its top.
    EXPECT_NE(rest, 400 - 5000);
}

TEST_F(ScrollTest, AMapStaysWithinItsEdgesAndZoomsAroundItsMiddle) {
    auto& map = put(new ScrollView(Size{1680, 720}));
    map.setContentSize({5600, 3500});
    map.setZoomLimits(0.5, 1);
    map.setOffset({-9999, 20});
    // Each axis is held for itself: x stops at 1680 - 5600 = -3920, and y may not rise above 0.
    EXPECT_EQ(map.offset(), (Point{1680 - 5600, 0}));
    map.setOffset({-2000, -1000});
    // The point of the map under the middle of the view has to be there still after zooming, to
    // within a tenth of a unit.
    Point middle = map.content().ownPoint({840, 360});
    map.setZoom(0.8);
    EXPECT_NEAR(distSq(map.content().ownPoint({840, 360}), middle), 0, 0.01);
    map.setZoom(0.1);
    EXPECT_EQ(map.zoom(), 0.5);
    map.setOffset({-300, -400}, 0.5);
    // Half a second is 15 frames; two are to spare.
    driver.frame(17);
    EXPECT_EQ(map.offset(), (Point{-300, -400}));
    stage().touches().wheel({100, 100}, -1);
    stage().touches().wheel({100, 100}, -1);  // goes on from where the first notch leads
    driver.run(1);
    // A notch moves 80, so two make 160: from -400 to -240.
    EXPECT_EQ(map.offset(), (Point{-300, -240}));
    map.setDragging(false);
    // With dragging off the driver finds nothing to drag under this name and throws.
    EXPECT_THROW(driver.drag("view", {-100, 0}), DriverError);
}

TEST_F(ScrollTest, TheRingOfCardsComesToRestWithOneInFront) {
    std::vector<Ref<Node>> cards;
    for (int i = 0; i < 4; ++i) cards.push_back(make<Node>(Size{200, 300}));
    auto& ring = put(new kxCircleScrollView(cards, Size{800, 400}));
    std::string said;
    ring.onRolling = [&] { said += str('r', ring.centre()); };
    ring.onRest = [&] { said += str('e', ring.centre(), ' '); };
    ring.onClick = [&] { said += str('c', ring.centre(), ' '); };
    // From card 0 to card 3 of four is a single step back, so rolling is told once, then the rest.
    ring.setCentre(3);  // backwards, the short way
    driver.run(1.5);
    EXPECT_EQ(std::exchange(said, ""), "r3e3 ");
    EXPECT_FLOAT_EQ(cards[3]->scale().x, 1);
    // Card 1 is across the ring from card 3 and so has the smallest scale.
    EXPECT_FLOAT_EQ(cards[1]->scale().x, 0.5);
    driver.tap("view");
    driver.run(1);
    EXPECT_EQ(std::exchange(said, ""), "c3 e3 ");
    driver.drag("view", {-300, 0});
    driver.run(2);
    // After 3 the ring goes on with 0. How far the drag carries it is left open; only the last
    // word must be a rest at the centre it then has.
    EXPECT_EQ(said.substr(0, 2), "r0");
    EXPECT_EQ(said.substr(said.size() - 3), str('e', ring.centre(), ' '));
}

}  // namespace
}  // namespace kx
