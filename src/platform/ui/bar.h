#pragma once
#include "platform/draw/slice.h"

namespace kx {

enum class Fill : std::uint8_t { Right, Left, Up, Round };  // the direction of growth; round is clockwise from the top

// A picture of which a part is shown, from 0 to 100 %. A picture with margins is shortened and keeps both its ends.
class Bar : public Node {
public:
    explicit Bar(Ref<Texture> picture = nullptr, Fill fill = Fill::Right);
    void setPicture(Ref<Texture>);
    double percent() const override { return m_percent; }
    void setPercent(double percent) override;
    void setInset(double units) { m_inset = static_cast<float>(units); }  // of the fill within the bar
    void slideTo(double percent);                                         // replaces a running slide

protected:
    void draw(DrawList&, const Look&) override;

private:
    void drawRound(DrawList&, const Look&);

    Ref<Texture> m_picture;
    Fill m_fill;
    float m_inset = 0;
    double m_percent = 100;
};

}  // namespace kx
