#pragma once
#include "gamelogic/shared/progress.h"

#include <optional>

namespace kx {

// The stars of a chapter beside the boxes that they open, "layout/chapter_stars" in a layout. A box leads to its awards.
class ChapterStars {
public:
    explicit ChapterStars(Node& controls) : m_controls(controls) {}
    ChapterStars(const ChapterStars&) = delete;
    void refresh(int chapter);

private:
    Node& m_controls;
    std::optional<ChestBar> m_boxes;
    int m_chapter = 0;
};

// What became of a box, as its button shows it.
Claim claimOfBox(int chapter, int index);

}  // namespace kx
