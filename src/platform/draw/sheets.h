#pragma once
#include "platform/draw_list.h"
#include "platform/texture.h"

#include <chrono>
#include <cstdlib>
#include <memory>
#include <optional>

namespace kx {

// A page of pixels that many pictures share, so that they are drawn in one go. Here alpha is multiplied in.
struct Sheet {
    int width = 0, height = 0;
    std::unique_ptr<Color[], decltype(&std::free)> pixels{nullptr, &std::free};
    bool shared = false;     // else it holds one large picture
    unsigned age = 0;        // counts how often the sheet started anew
    unsigned lastFrame = 0;  // that drew from it
    struct Step {
        int x, width, y;
    };
    std::vector<Step> edge;              // where the free part begins, from left to right
    int changedFrom = 0, changedTo = 0;  // rows that the graphics card has not seen
};

// Triangles of one sheet and clip: one call to the graphics driver.
struct DrawCall {
    int sheet;
    Rect clip;
    int firstIndex, indexCount;
};

// Keeps every picture in the size in which it shows, packed on sheets. What stands still gets its exact
// size; what grows or shrinks is drawn from a print of about the right one. When memory runs short, the
// sheets that have not been drawn from for longest start anew.
class Sheets {
public:
    // Makes the prints that are missing and leads the list's corners to their places on the sheets.
    std::span<const DrawCall> settle(DrawList&);
    // The same within a part of a frame's time. A picture whose print is not made by then shows a frame or two later.
    std::span<const DrawCall> settleInTime(DrawList&);
    Sheet& sheet(int index) { return m_sheets[static_cast<std::size_t>(index)]; }
    int count() const { return static_cast<int>(m_sheets.size()); }

private:
    struct Job {
        const Texture* texture;
        std::size_t print;
        bool replaces;  // a print that was shown until now
        bool made = false;
        Image image = {};
    };
    std::size_t choose(const DrawList::Run&, std::span<const Vertex> corners, bool exact);
    bool standsStill(const Texture&, float width, float height);
    void print();
    void put(const Image&, Texture::Print&);
    int start(int width, int height, bool shared);
    int plainSheet();

    std::vector<Sheet> m_sheets;
    std::vector<DrawCall> m_calls;
    std::vector<std::size_t> m_chosen;  // the print of each run
    std::vector<Job> m_jobs;
    int m_refined = 0;  // pixels of this frame's jobs that could wait
    unsigned m_frame = 1;
    std::optional<std::chrono::steady_clock::time_point> m_deadline;
    std::chrono::steady_clock::time_point m_lastSettled = std::chrono::steady_clock::now();
};

Sheets& sheets();

}  // namespace kx
