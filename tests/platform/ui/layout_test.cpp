/*
 * Writes small layouts to a file, loads them and compares the resulting nodes, their places and
 * the lines that were logged. load() is the way in for the tests that bring their own XML, and the
 * fixture collects every log line above plain information in `logged`. An empty `logged` therefore
 * means that the loader had nothing to complain about. The timeline test also runs the loaded
 * nodes on the stage, and the last test loads layouts that lie in the source tree.
 */
#include "platform/driver/driver.h"
#include "platform/log.h"
#include "platform/ui/button.h"
#include "platform/ui/layout.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace kx {
namespace {

class LayoutTest : public testing::Test {
protected:
    LayoutTest() {
        setLogListener([this](LogLevel level, std::string_view line) {
            if (level != LogLevel::Info) logged += str(line, '\n');
        });
    }
    // The listener refers to this fixture, so it is taken off before the members go.
    ~LayoutTest() override { setLogListener({}); }
    // As a file of its own, newer than the one before.
    Ref<Node> load(const std::string& xml) {
        // The stream is a temporary, closed at the end of this statement, so the file is complete
        // before its time is changed and before it is loaded.
        std::ofstream(path + ".xml") << xml;
        // Writes that follow each other quickly may get the same time from the file system. Adding
        // 1, 2, 3 and so on seconds keeps them apart.
        auto time = std::filesystem::last_write_time(path + ".xml") + std::chrono::seconds(++writes);
        std::filesystem::last_write_time(path + ".xml", time);
        return loadLayout(path);
    }
    // A missing name gives an empty box, so a test fails by comparison and not by a null pointer.
    static Rect box(const Ref<Node>& root, const char* name) {
        Node* node = root->find(name);
        return node ? node->box() : Rect{};
    }

    std::string path = testing::TempDir() + "kx_layout", logged;
    int writes = 0;
};

TEST_F(LayoutTest, PlacesByTheUpperLeftCornerByTheEdgesOrInTheMiddle) {
    auto root = load(R"(
        <panel w="400" h="300">
            <panel name="corner" x="10" y="20" w="50" h="60"/>
            <panel name="edges" x="10" right="20" bottom="30" h="40"/>
            <panel name="middle" w="100" h="50%" dy="5"/>
            <text name="right" right="20" y="100" text="12"/>
            <row x="0" y="0" gap="10"><panel name="a{i}" times="3" w="20" h="{i}0"/></row>
            <grid right="0" bottom="0" columns="2" gap="10"><panel name="b{i}" times="4" w="20" h="20"/></grid>
        </panel>)");
    // The layout measures y downwards from the top, a box upwards from the bottom: 300 - 20 - 60 =
    // 220.
    EXPECT_EQ(box(root, "corner"), (Rect{10, 220, 50, 60}));
    // Two opposite edges give the width: 400 - 10 - 20 = 370.
    EXPECT_EQ(box(root, "edges"), (Rect{10, 30, 370, 40}));
    // Half of 300 is 150, which in the middle starts at 75; dy moves it down by 5 to 70.
    EXPECT_EQ(box(root, "middle"), (Rect{150, 70, 100, 150}));
    EXPECT_EQ(root->find("right")->position(), (Point{380, 200}));  // the middle of its line, whatever its text
    EXPECT_EQ(root->find("right")->anchor(), (Point{1, 0.5}));
    // {i} counts from 1. The third part starts after two widths and two gaps: 2 * (20 + 10) = 60.
    // The row is as high as its highest part, 30, and a1 stands in the middle of that: (30 - 10) /
    // 2 = 10.
    EXPECT_EQ(box(root, "a3"), (Rect{60, 0, 20, 30}));
    EXPECT_EQ(box(root, "a1"), (Rect{0, 10, 20, 10}));
    // The grid is 2 * 20 + 10 = 50 each way and fills from left to right, then downwards, so b2 is
    // at the upper right and b3 at the lower left.
    EXPECT_EQ(box(root, "b2"), (Rect{30, 30, 20, 20}));
    EXPECT_EQ(box(root, "b3"), (Rect{0, 0, 20, 20}));
    EXPECT_EQ(logged, "");
}

TEST_F(LayoutTest, AMistakeGivesOneLineWithFileLineAndWhatWasFound) {
    struct Case {
        const char *xml, *line;
    };
    for (auto [xml, line] :
         std::vector<Case>{{"<panel>\n\n<buton/></panel>", ":3: <buton> is neither an element nor a part"},
                           {"<panel>\n<text colour=\"red\"/></panel>", ":2: <text> has no use for colour=\"red\""},
                           {"<row><text x=\"5\" text=\"a\"/></row>", ":1: <text> has no use for x=\"5\""},
                           {"<panel w=\"1o\"/>", ":1: <panel> w=\"1o\" is no number"},
                           {"<text color=\"rde\"/>", ":1: <text> color=\"rde\" is no colour"},
                           {"<button style=\"rde\"/>", ":1: <button> there is no style \"rde\""},
                           {"<panel visible=\"no\"/>", ":1: <panel> visible=\"no\" is none of false, true"},
                           {"<popup titel=\"a\"/>", ":1: <popup> has no use for titel=\"a\""},
                           {"<panel>\n<text></panel>", ":2: Start-end tags mismatch"}}) {
        logged.clear();
        load(xml);
        // The whole log is compared, so a second complaint about the same mistake would fail as
        // well.
        EXPECT_EQ(logged, str(path, ".xml", line, '\n'));
    }
}

TEST_F(LayoutTest, PartsTakeParametersChildrenAndAttributes) {
    auto root = load(
        R"(<panel><popup name="box" title="说明" w="600" h="400"><button name="ok" style="red" text="确定"/></popup></panel>)");
    // The panel names no size and gets the whole 1480 by 720, while w and h reach the box inside
    // the popup.
    EXPECT_EQ(root->size(), (Size{1480, 720}));
    EXPECT_EQ(root->find("box")->size(), (Size{600, 400}));
    // A title of two characters is spaced out here and on the button; the text of the entry below
    // stays as written.
    EXPECT_EQ(dynamic_cast<Label&>(*root->find("box")->children()[1]).text(), "说 明");
    auto& ok = dynamic_cast<Button&>(*root->find("ok"));
    EXPECT_EQ(ok.parent(), root->find("box"));
    EXPECT_EQ(ok.title().text(), "确 定");
    // The layout above has no such name: it comes with the popup.
    EXPECT_TRUE(root->find("close"));
    // Its button has an icon and a text, too, and the mark that the game draws on it.
    registerElement("mark", [](const Element& e) { return make<Node>(e.size({1, 1})); });
    root = load(R"(<entry name="bag" icon="icons/bag" text="背包" enabled="false"/>)");
    EXPECT_EQ(dynamic_cast<Button&>(*root).title().text(), "背包");
    EXPECT_EQ(root->children().size(), 5) << "with a ground under the text";
    EXPECT_EQ(dynamic_cast<Button&>(*root).enabled(), false);
    EXPECT_EQ(logged, "");
}

TEST_F(LayoutTest, PlaysStepsAtOnceOrByTheNameOfTheirTimeline) {
    auto root = load(R"(
        <panel w="100" h="100">
            <panel name="logo" w="10" h="10" opacity="0">
                <steps><fade to="255" time="0.2"/></steps>
                <steps timeline="leave"><move right="20" down="10" time="0.1"/><scale to="0.5"/></steps>
                <steps timeline="return"><hide/><wait time="0.1"/><show/></steps>
            </panel>
        </panel>)");
    Driver driver([&] { stage().replaceScene(root); });
    Node& logo = *root->find("logo");
    // A frame is a thirtieth of a second, so the fade of 0.2 s takes 6 frames, and one is to
    // spare. The same goes for the 5 frames after each timeline of 0.1 s.
    driver.frame(7);
    EXPECT_EQ(logo.opacity(), 255);
    EXPECT_EQ(logo.position(), (Point{50, 50}));
    EXPECT_FALSE(playTimeline(*root, "enter"));
    // 20 to the right and 10 down lead from (50, 50) to (70, 40), since y grows upwards in a node.
    EXPECT_TRUE(playTimeline(*root, "leave"));
    driver.frame(5);
    EXPECT_EQ(logo.position(), (Point{70, 40}));
    EXPECT_EQ(logo.scale().x, 0.5);
    EXPECT_TRUE(playTimeline(*root, "return"));
    EXPECT_FALSE(logo.visible()) << "the next frame may come after a step's own";
    driver.frame(5);
    EXPECT_TRUE(logo.visible());
    EXPECT_EQ(logged, "");
}

// The layouts of the ranking window, drawn after its design.
TEST_F(LayoutTest, AWholeWindowLoadsWithoutAComplaint) {
    // Static, so that the element is registered once even if the test is repeated in one process.
    [[maybe_unused]] static const bool once = registerElement(
        "backdrop", [](const Element& e) { return make<Node>(e.number("scene") > 0 ? e.room() : Size{}); });
    // The path starts from the working directory, so the tests have to be run from the folder that
    // contains tests/.
    std::string folder = std::filesystem::absolute("tests/platform/ui/").string();
    auto root = loadLayout(folder + "rankings"), row = loadLayout(folder + "rankings_row");
    ASSERT_TRUE(root && row);
    EXPECT_EQ(logged, "");
    // The upper edge lies 118 below the top of 720, and a height of 460 puts the lower one at 142.
    // A row is as wide as the list.
    EXPECT_EQ(root->find("list")->box(), (Rect{452, 720 - 118 - 460, 962, 460}));
    EXPECT_EQ(row->size(), (Size{962, 92}));
}

}  // namespace
}  // namespace kx
