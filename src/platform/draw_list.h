#pragma once
#include "platform/geometry.h"

#include <span>
#include <vector>

namespace kx {

class Texture;

enum class Blend : std::uint8_t { Over, Add };

// A corner of a triangle, in the layout that graphics drivers take.
struct Vertex {
    float x, y;
    Color color;
    float u, v;
};

// What one frame draws, back to front: triangles in screen units (origin bottom-left, y up), collected
// in runs of one texture, blending and clip. Keeps its memory from frame to frame.
class DrawList {
public:
    struct Run {
        const Texture* texture;  // none: plain colour
        Blend blend;
        Rect clip;
        int firstIndex, indexCount;
    };

    void begin(Size screen);
    // Room for a four-cornered piece; corners are lower left, lower right, upper right, upper left.
    Vertex* quad(const Texture*, Blend = Blend::Over);
    // Room for a piece of any shape; `triangles` holds three corner numbers each.
    Vertex* mesh(const Texture*, Blend, int corners, std::span<const int> triangles);
    void pushClip(Rect screenArea);
    void popClip();

    Size screen() const { return m_screen; }
    std::span<const Vertex> vertices() const { return {m_vertices.data(), m_vertexCount}; }
    std::span<const int> indices() const { return {m_indices.data(), m_indexCount}; }
    std::span<const Run> runs() const { return m_runs; }

private:
    void extend(const Texture*, Blend, int indices);

    Size m_screen;
    // Sized ahead and counted apart: growing a vector by each piece would clear what is written next.
    std::vector<Vertex> m_vertices;
    std::vector<int> m_indices;
    std::size_t m_vertexCount = 0, m_indexCount = 0;
    std::vector<Run> m_runs;
    std::vector<Rect> m_clips;
};

}  // namespace kx
