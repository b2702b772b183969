#pragma once
#include "platform/geometry.h"
#include "platform/ref.h"

#include <functional>
#include <vector>

namespace kx {

// Pixels row by row from the top. Alpha is not premultiplied, unless the owner says so.
struct Image {
    int width = 0, height = 0;
    std::vector<Color> pixels;
};

// The borders of a stretchable picture, which keep their size.
struct Margins {
    float left = 0, top = 0, right = 0, bottom = 0;
};

// A picture to draw with. Its size is in its own units; the pixels are made when it first shows, as many
// as it covers on the screen.
class Texture : public Object {
public:
    // Makes the pixels, at most as many as asked for. It runs on worker threads, so it must not use game state or copy
    // a Ref.
    using Draw = std::function<Image(int width, int height)>;

    Texture(Size size, Draw draw) : m_draw(std::move(draw)), m_size(size) {}
    Texture(Image image, Size size);
    Size size() const { return m_size; }
    Image image(int width, int height) const { return m_draw(width, height); }
    const Margins& margins() const { return m_margins; }
    void setMargins(const Margins& margins) { m_margins = margins; }
    // It has no lines to keep sharp, so pixels made for about the right size are good enough.
    void setSoft() { m_soft = true; }
    const Texture* greyed() const;  // the same picture without colours

private:
    friend class Sheets;
    struct Print {            // the picture in one size, somewhere on a sheet
        float width, height;  // as it was asked for
        int sheet, x, y, columns, rows;
        unsigned age;  // of the sheet's slot; when they differ, the print has been dropped
    };
    struct Wish {  // a size that is shown, though another print serves for it
        float width, height;
        unsigned frame;
        int frames;
    };

    Draw m_draw;
    Size m_size;
    Margins m_margins;
    bool m_soft = false;
    mutable std::vector<Print> m_prints;
    mutable std::vector<Wish> m_wishes;
    mutable Ref<Texture> m_grey;
};

// Where the mask is clear, so is the picture.
Ref<Texture> masked(const Ref<Texture>& picture, const Ref<Texture>& mask);

}  // namespace kx
