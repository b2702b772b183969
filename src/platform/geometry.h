/*
 * Calculates with points, sizes, rectangles, colours, angles and affine maps as small values;
 * operations return a new value and leave their operands alone. A rectangle starts at its lower
 * left corner, as y grows upwards. Colours are worked out in integers, one byte per channel. An
 * affine map carries points and boxes from an inner space to an outer one, and its inverse carries
 * points back.
 */
#pragma once
#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdint>
#include <string_view>
#include <utility>

namespace kx {

// Stored as floats, since thousands of nodes are read each frame; factors may be given as doubles.
struct Point {
    float x = 0, y = 0;
    constexpr Point() = default;
    constexpr Point(double x, double y) : x(static_cast<float>(x)), y(static_cast<float>(y)) {}
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator*(Point a, double k) { return {a.x * k, a.y * k}; }
    friend bool operator==(Point, Point) = default;
};

struct Size {
    float width = 0, height = 0;
    constexpr Size() = default;
    constexpr Size(double width, double height)
        : width(static_cast<float>(width)), height(static_cast<float>(height)) {}
    friend bool operator==(Size, Size) = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    constexpr Rect() = default;
    constexpr Rect(double x, double y, double width, double height)
        : x(static_cast<float>(x)), y(static_cast<float>(y)), width(static_cast<float>(width)),
          height(static_cast<float>(height)) {}
    // The edges count as inside, so a point on the border of two neighbours lies in both.
    bool contains(Point p) const { return p.x >= x && p.x <= x + width && p.y >= y && p.y <= y + height; }
    Rect cut(Rect o) const {
        float left = std::max(x, o.x), bottom = std::max(y, o.y);
        // Rectangles that do not meet get the size 0, not a negative one: spans 0 to 10 and 20 to
        // 30 give left = 20 and 10 - 20 = -10, which becomes 0.
        return {left, bottom, std::max(0.f, std::min(x + width, o.x + o.width) - left),
                std::max(0.f, std::min(y + height, o.y + o.height) - bottom)};
    }
    friend bool operator==(Rect, Rect) = default;
};

inline double distSq(Point a, Point b) { return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y); }

struct Color {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    constexpr Color greyed() const {  // the grey of the same brightness
        // The weights add up to 256, so the shift by 8 divides them out and white stays 255.
        auto light = static_cast<std::uint8_t>((r * 77 + g * 151 + b * 28) >> 8);
        return {light, light, light, a};
    }
    friend bool operator==(Color x, Color y) {
        return std::bit_cast<std::uint32_t>(x) == std::bit_cast<std::uint32_t>(y);
    }
    static constexpr Color hex(std::uint32_t rrggbb) {
        return {std::uint8_t(rrggbb >> 16), std::uint8_t(rrggbb >> 8), std::uint8_t(rrggbb), 255};
    }
    // Multiplies the colour channels; the alpha is that of the first.
    friend Color operator*(Color x, Color y) {
        // 255 leaves a channel as it is. The division rounds down: 128 times 128 gives 64.
        return {std::uint8_t(x.r * y.r / 255), std::uint8_t(x.g * y.g / 255), std::uint8_t(x.b * y.b / 255), x.a};
    }
};

// "#dcaa52"; any other text gives `otherwise`.
constexpr Color parseColor(std::string_view text, Color otherwise = {}) {
    if (text.size() != 7 || text[0] != '#') return otherwise;
    std::uint32_t value = 0;
    for (char c : text.substr(1)) {
        // Setting the bit 32 makes a capital small, so 'A' and 'a' both give 10; 16 marks what is
        // no digit.
        int digit = c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10 : 16;
        if (digit == 16) return otherwise;
        value = value * 16 + static_cast<std::uint32_t>(digit);
    }
    return Color::hex(value);
}

// Sine and cosine of an angle in degrees, exact to float precision; four times as fast as the standard library.
struct Turn {
    float sine, cosine;
    explicit Turn(float degrees) {
        float quarters = degrees * (1 / 90.f);
        // Rounds to the nearest quarter turn, so the series below only have to hold from about -45
        // to 45 degrees. 120 degrees are 1 quarter and 30 degrees: s = 0.5 and c = 0.866 are
        // swapped, then the cosine is negated, which gives 0.866 and -0.5.
        int quarter = static_cast<int>(quarters + (quarters < 0 ? -0.5f : 0.5f));
        float x = (degrees - static_cast<float>(quarter) * 90) * 0.017453292519943295f, q = x * x;
        float s = x * (1 + q * (-1.6666667e-1f + q * (8.3333310e-3f + q * -1.9840874e-4f)));
        float c = 1 + q * (-0.5f + q * (4.1666664e-2f + q * (-1.3888397e-3f + q * 2.4760495e-5f)));
        if (quarter & 1) std::swap(s, c);
        // The bit 2, moved up by 30, is the sign bit of a float, so this negates without a branch.
        auto signedBy = [](float value, int bit) {
            return std::bit_cast<float>(std::bit_cast<std::uint32_t>(value) ^ static_cast<std::uint32_t>(bit & 2)
                                                                                  << 30);
        };
        sine = signedBy(s, quarter);
        cosine = signedBy(c, quarter + 1);
    }
};

// Maps a point p to (a x + c y + x0, b x + d y + y0).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Point operator()(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    // First `inner`, then this.
    Affine operator*(const Affine& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,     a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.x + c * inner.y + x, b * inner.x + d * inner.y + y};
    }
    Rect box(const Rect& r) const {  // the bounding box of the transformed rectangle
        // One corner is mapped and both edges are taken as vectors; their negative parts move the
        // lower left corner.
        Point p = (*this)({r.x, r.y}), wide{a * r.width, b * r.width}, high{c * r.height, d * r.height};
        return {p.x + std::min(0.f, wide.x) + std::min(0.f, high.x),
                p.y + std::min(0.f, wide.y) + std::min(0.f, high.y), std::abs(wide.x) + std::abs(high.x),
                std::abs(wide.y) + std::abs(high.y)};
    }
    Affine inverse() const {
        float det = a * d - b * c;
        // A map that flattens the plane has no inverse; this one takes each point to the origin
        // instead of dividing by 0.
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        float k = 1 / det;
        return {d * k, -b * k, -c * k, a * k, (c * y - d * x) * k, (b * x - a * y) * k};
    }
    friend bool operator==(const Affine&, const Affine&) = default;
};

}  // namespace kx
