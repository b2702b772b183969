/*
 * Types, taps and drags on two edit boxes in a running scene and reads their texts back. The
 * driver finds a box by its name and gives it the keyboard; from then on typist() stands for the
 * box that has it, and is null when none does. Keys, typed text and text still being composed all
 * go in through that one pointer, so a test has to give a box the keyboard before it uses it.
 */
#include "platform/driver/driver.h"
#include "platform/keyboard.h"
#include "platform/ui/button.h"
#include "platform/ui/edit_box.h"

#include <gtest/gtest.h>

namespace kx {
namespace {

class EditBoxTest : public testing::Test {
protected:
    EditBoxTest() {
        scene->add(&box);
        scene->add(&other);
        box.setName("box");
        other.setName("other");
        other.setPosition({0, 300});
        box.onChange = [this] { ++changes; };
    }
    void keys(std::initializer_list<Key> keys, bool shift = false) {
        for (Key key : keys) typist()->key(key, shift);
    }
    Ref<Node> scene = make<Node>(Size{600, 400});
    EditBox& box = *new EditBox(Size{300, 60});
    EditBox& other = *new EditBox(Size{300, 60});
    int changes = 0;
    // Stands after the scene that its function hands to the stage, since members are made in this
    // order and destroyed in reverse.
    Driver driver{[this] { stage().replaceScene(scene); }};
};

TEST_F(EditBoxTest, TakesACertainNumberOfCharactersWhileItHasTheKeyboard) {
    EXPECT_FALSE(typist());
    box.setMaxLength(7);
    // The line break becomes a space and counts: 5 + 1 + 1 characters make 7, and the rest is
    // dropped. The whole text is told as one change.
    driver.type("box", "桃园三结义\n的兄弟们");
    EXPECT_EQ(box.text(), "桃园三结义 的");
    EXPECT_EQ(changes, 1);
    box.setMaxLength(7, true);
    // Now a Chinese character counts as two: 4 + 2 make 6, the next would make 8, but a single c
    // still fits.
    driver.type("box", "桃园ab三结义");
    EXPECT_EQ(box.text(), "桃园ab");
    typist()->typed("c");
    EXPECT_EQ(box.text(), "桃园abc");
    driver.type("other", "a");
    EXPECT_FALSE(box.focused());
    EXPECT_EQ(other.text(), "a");
    // The rule holds for what is typed from now on; the "a" already there stays.
    other.setDigitsOnly(true);
    typist()->typed("1b2");
    EXPECT_EQ(other.text(), "a12");
    stage().touches().began(1, {500, 350});
    EXPECT_FALSE(typist());
}

TEST_F(EditBoxTest, MovesSelectsCopiesAndPastesByTheKeyboard) {
    driver.type("box", "abcdef");
    keys({Key::Home, Key::Right, Key::Right});
    typist()->typed("X");
    EXPECT_EQ(box.text(), "abXcdef");
    keys({Key::Right, Key::Right}, true);
    // Shift has selected "cd". Cut leaves abXef, pasting at the end gives abXefcd, and Backspace
    // takes the d.
    keys({Key::Cut, Key::End, Key::Paste, Key::Backspace});
    EXPECT_EQ(box.text(), "abXefc");
    keys({Key::Home, Key::Delete});
    EXPECT_EQ(box.text(), "bXefc");
    keys({Key::SelectAll, Key::Left, Key::Backspace});  // the cursor goes to the selection's start
    EXPECT_EQ(box.text(), "bXefc");
}

TEST_F(EditBoxTest, SettingTheSameTextKeepsTheCursorAndHidingKeepsTheText) {
    driver.type("box", "secret");
    keys({Key::Home});
    box.setText("secret");
    typist()->typed("1");
    EXPECT_EQ(box.text(), "1secret");
    setClipboard("old");
    box.setPassword(true);
    keys({Key::SelectAll, Key::Copy});
    EXPECT_EQ(clipboard(), "old");
    box.setPassword(false);
    EXPECT_EQ(box.text(), "1secret");
}

TEST_F(EditBoxTest, AFingerPutsTheCursorBetweenTheNearestLettersAndDragsASelection) {
    driver.type("box", "一二三四五六七八");
    driver.run(1);     // no double tap, which selects all
    double step = 25;  // the width of a character
    // A gap is counted in characters from the left: 2.4 is nearest to gap 2 and 4.7 to gap 5, so
    // the third to fifth characters are selected.
    auto at = [&](double gap) { return Point{16 + step * gap, 30}; };
    stage().touches().began(1, at(2.4));
    stage().touches().moved(1, at(4.7));
    stage().touches().ended(1, at(4.7));
    typist()->composing("xx");
    EXPECT_EQ(box.text(), "一二三四五六七八");
    typist()->typed("-");
    EXPECT_EQ(box.text(), "一二-六七八");
}

TEST_F(EditBoxTest, WhatAnInputMethodStillComposesCountsWhenTheKeyboardGoesElsewhere) {
    std::string read;
    auto& button = scene->emplace<Button>(Size{100, 60});
    button.setName("button");
    button.setPosition({400, 200});
    button.onTap([&] { read = box.text(); });
    driver.type("box", "江东");
    typist()->composing("小霸王");
    // The button's function must already find the composed text in the box, so it has to be taken
    // over before the tap is told.
    driver.tap("button");
    EXPECT_EQ(read, "江东小霸王");
    EXPECT_FALSE(typist());

    driver.tap("other");
    typist()->composing("sun quan");
    for (const char* name : {"box", "other", "box"}) driver.tapAt(driver.place(name));  // hastily
    EXPECT_TRUE(box.focused());
    EXPECT_EQ(other.text(), "sunquan");
    EXPECT_EQ(box.text(), "江东小霸王");
    // Removing a box in the middle of composing must take the keyboard away, and a later tap must
    // find nothing left of it.
    typist()->composing("gone with its window");
    box.remove();
    EXPECT_FALSE(typist());
    driver.tapAt({500, 350});
}

TEST_F(EditBoxTest, TabMovesToTheNextVisibleBox) {
    driver.type("box", "name");
    keys({Key::Tab});
    typist()->typed("secret");
    EXPECT_EQ(box.text(), "name");
    EXPECT_EQ(other.text(), "secret");
    keys({Key::Tab}, true);
    EXPECT_TRUE(box.focused());
    // With the other box hidden, Tab finds no other place to go and stays.
    other.setVisible(false);
    keys({Key::Tab});
    EXPECT_TRUE(box.focused());
}

}  // namespace
}  // namespace kx
