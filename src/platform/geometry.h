#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace kx {

struct Point {
    double x = 0, y = 0;
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator*(Point a, double k) { return {a.x * k, a.y * k}; }
    friend bool operator==(Point, Point) = default;
};

struct Size {
    double width = 0, height = 0;
    friend bool operator==(Size, Size) = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;
    bool contains(Point p) const { return p.x >= x && p.x <= x + width && p.y >= y && p.y <= y + height; }
    Rect cut(Rect o) const {
        double left = std::max(x, o.x), bottom = std::max(y, o.y);
        return {left, bottom, std::max(0.0, std::min(x + width, o.x + o.width) - left),
                std::max(0.0, std::min(y + height, o.y + o.height) - bottom)};
    }
    friend bool operator==(Rect, Rect) = default;
};

inline double distSq(Point a, Point b) { return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y); }

struct Color {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;
    friend bool operator==(Color, Color) = default;
    static constexpr Color hex(std::uint32_t rrggbb) {
        return {std::uint8_t(rrggbb >> 16), std::uint8_t(rrggbb >> 8), std::uint8_t(rrggbb), 255};
    }
};

// Maps a point p to (a x + c y + x0, b x + d y + y0).
struct Affine {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Point operator()(Point p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    // First `inner`, then this.
    Affine operator*(const Affine& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,
                a * inner.c + c * inner.d, b * inner.c + d * inner.d,
                a * inner.x + c * inner.y + x, b * inner.x + d * inner.y + y};
    }
    Affine inverse() const {
        float det = a * d - b * c;
        if (det == 0) return {0, 0, 0, 0, 0, 0};
        float k = 1 / det;
        return {d * k, -b * k, -c * k, a * k, (c * y - d * x) * k, (b * x - a * y) * k};
    }
};

}  // namespace kx
