#pragma once
#include "platform/texture.h"

#include <optional>

namespace kx {

// A page of pixels with premultiplied alpha, which becomes one texture of the graphics card. Small prints share a
// sheet, so that they are drawn in one call; a large print has a sheet of its own. The pixels are held in one place
// only: here until they are uploaded, then on the card.
class Sheet {
public:
    static constexpr int kSide = 1024;  // of a shared sheet
    static constexpr int kWhite = 4;    // side of the white corner of a shared sheet, which draws plain colour

    struct Place {
        int x, y;
    };
    struct Patch {
        Place place;
        Image image;
    };

    Sheet() = default;  // an unused one
    static Sheet shared();
    Sheet(Image print, const Texture& of);

    int width() const { return m_width; }
    int height() const { return m_height; }
    bool isShared() const { return !m_skyline.empty(); }
    bool isOrphan() const { return m_width > 0 && !isShared() && !m_owner; }  // the texture of its one print is gone

    // Moves a print to the highest free place of a shared sheet. Without room, the print is left as it is.
    std::optional<Place> add(Image& print);

    // Hands over the pixels that the graphics card does not have yet.
    std::vector<Patch> takePatches();
    bool isOnCard() const { return m_onCard; }
    // The whole sheet, for drawing without a graphics card. It must not be on the card.
    const Image& flatten();

private:
    struct Step {
        int x, width, y;
    };
    std::optional<Place> reserve(int columns, int rows);

    int m_width = 0, m_height = 0;
    std::vector<Patch> m_patches;
    std::vector<Step> m_skyline;  // where the free part begins, from left to right
    Weak<Texture> m_owner;
    bool m_onCard = false;
};

}  // namespace kx
