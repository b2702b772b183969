#pragma once
#include "gamecore/player/story.h"
#include "gamelogic/shared/progress.h"

namespace kx {

// A chapter's three chests on their bar, earned by stars or, in an elite chapter, by levels passed.
class ChapterChests {
public:
    ChapterChests(Node& controls, std::function<void(int index)> onBox);  // the index counts from 1
    ChapterChests(const ChapterChests&) = delete;
    void refresh(int value, const std::array<int, 3>& needs, const std::vector<ForceBox>&);

private:
    Node& m_controls;
    std::function<void(int)> m_onBox;
    std::array<int, 3> m_needs{};
    std::optional<ChestBar> m_bar;
};

// A story chapter's stars and chests ("layout/story/chapter_stars"). A tap on a chest opens the star awards.
class ChapterStars {
public:
    explicit ChapterStars(Node& controls);
    void refresh(int chapter);

private:
    Node& m_controls;
    ChapterChests m_chests;
    int m_chapter = 0;
};

// Shows three stars and lights those earned in the level. An ordinary level shows none.
class StarRow;
void showLevelStars(StarRow&, int level);

}  // namespace kx
