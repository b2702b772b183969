#pragma once
#include "gamecore/player/story.h"
#include "gamelogic/shared/progress.h"

namespace kx {

// The three chests of a chapter on their bar, for its stars or, in an elite one, for the levels passed.
class ChapterChests {
public:
    ChapterChests(Node& controls, std::function<void(int index)> onBox);  // they count from 1
    ChapterChests(const ChapterChests&) = delete;
    void refresh(int value, const std::array<int, 3>& needs, const std::vector<ForceBox>&);

private:
    Node& m_controls;
    std::function<void(int)> m_onBox;
    std::optional<ChestBar> m_bar;
};

// The stars of a story chapter beside the chests that they open, which lead to their awards:
// "layout/story/chapter_stars".
class ChapterStars {
public:
    explicit ChapterStars(Node& controls);
    void refresh(int chapter);

private:
    Node& m_controls;
    ChapterChests m_chests;
    int m_chapter = 0;
};

// Three stars, of which those are lit that the player has earned in a level; none for an ordinary one.
class StarRow;
void showLevelStars(StarRow&, int level);

}  // namespace kx
