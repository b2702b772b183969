/*
 * Finds places for prints on a sheet and holds their pixels as patches until they are handed over
 * or flattened. The steps of the skyline cover a shared sheet's width without gaps, and space
 * above them is not given out again. A sheet made from a single print has no skyline, so it
 * accepts no further print.
 */
#include "platform/draw/sheet.h"

namespace kx {

static Image whiteSquare(int side) { return {side, side, std::vector<Color>(static_cast<std::size_t>(side * side))}; }

Sheet Sheet::shared() {
    Sheet sheet;
    sheet.m_width = sheet.m_height = kSide;
    sheet.m_skyline = {{0, kSide, 0}};
    Image corner = whiteSquare(kWhite);
    // The first print on an empty sheet lands at 0, 0, where plain colour is looked up.
    sheet.add(corner);
    return sheet;
}

Sheet::Sheet(Image print, const Texture& of)
    : m_width(print.width), m_height(print.height), m_owner(const_cast<Texture*>(&of)) {
    m_patches.push_back({{0, 0}, std::move(print)});
}

std::optional<Sheet::Place> Sheet::add(Image& print) {
    std::optional<Place> place = reserve(print.width, print.height);
    if (place) m_patches.push_back({*place, std::move(print)});
    return place;
}

std::optional<Sheet::Place> Sheet::reserve(int columns, int rows) {
    auto best = m_skyline.end();
    // One more than the lowest top that fits: 100 rows on 1024 start from 925, so 924 is still
    // accepted. Equal heights go to the leftmost place.
    int y = height() - rows + 1;
    for (auto first = m_skyline.begin(); first != m_skyline.end() && first->x + columns <= width(); ++first) {
        int top = 0;
        for (auto step = first; step != m_skyline.end() && step->x < first->x + columns; ++step)
            top = std::max(top, step->y);
        if (top < y) best = first, y = top;
    }
    if (best == m_skyline.end()) return {};
    int x = best->x, end = x + columns;
    auto rest = std::find_if(best, m_skyline.end(), [end](const Step& step) { return step.x + step.width > end; });
    // A step covered in part keeps its right end. With steps {0, 4, 4} and {4, 1020, 0}, a print
    // of 10 by 20 goes to 4, 0 and leaves {0, 4, 4}, {4, 10, 20}, {14, 1010, 0}.
    if (rest != m_skyline.end() && rest->x < end) rest->width -= end - rest->x, rest->x = end;
    m_skyline.insert(m_skyline.erase(best, rest), {x, columns, y + rows});
    return Place{x, y};
}

std::vector<Sheet::Patch> Sheet::takePatches() {
    m_onCard = m_width > 0;
    return std::exchange(m_patches, {});
}

// The first patch becomes the whole sheet, and the others are copied into it.
const Image& Sheet::flatten() {
    // A narrower first patch means a shared sheet that was not flattened yet. Later calls copy
    // only the prints added since.
    if (m_patches.front().image.width != m_width) m_patches.insert(m_patches.begin(), {{0, 0}, whiteSquare(kSide)});
    Image& whole = m_patches.front().image;
    for (; m_patches.size() > 1; m_patches.pop_back()) {
        const auto& [place, image] = m_patches.back();
        for (int row = 0; row < image.height; ++row)
            std::copy_n(image.pixels.begin() + row * image.width, image.width,
                        whole.pixels.begin() + (place.y + row) * m_width + place.x);
    }
    return whole;
}

}  // namespace kx
