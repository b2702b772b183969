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
    Vertex* quad(const Texture* texture, Blend blend = Blend::Over) {
        if (m_vertexCount + 4 > m_vertices.size() || m_indexCount + 6 > m_indices.size()) grow(4, 6);
        extend(texture, blend, 6);
        int first = static_cast<int>(m_vertexCount);
        int* index = &m_indices[m_indexCount];
        index[0] = first, index[1] = first + 1, index[2] = first + 2;
        index[3] = first, index[4] = first + 2, index[5] = first + 3;
        m_indexCount += 6;
        m_vertexCount += 4;
        return &m_vertices[static_cast<std::size_t>(first)];
    }
    // Room for a piece of any shape; `triangles` holds three corner numbers each.
    Vertex* mesh(const Texture*, Blend, int corners, std::span<const int> triangles);
    std::span<Vertex> corners(std::size_t first) { return {&m_vertices[first], m_vertexCount - first}; }  // since then
    void pushClip(Rect screenArea);
    void popClip();

    Size screen() const { return m_screen; }
    std::span<const Vertex> vertices() const { return {m_vertices.data(), m_vertexCount}; }
    std::span<const int> indices() const { return {m_indices.data(), m_indexCount}; }
    std::span<const Run> runs() const { return m_runs; }

private:
    void extend(const Texture* texture, Blend blend, int indices) {
        if (m_clipped || m_runs.empty() || m_runs.back().texture != texture || m_runs.back().blend != blend) startRun(texture, blend);
        m_runs.back().indexCount += indices;
    }
    void startRun(const Texture*, Blend);
    void grow(std::size_t corners, std::size_t indices);

    Size m_screen;
    // Sized ahead and counted apart: growing a vector by each piece would clear what is written next.
    std::vector<Vertex> m_vertices;
    std::vector<int> m_indices;
    std::size_t m_vertexCount = 0, m_indexCount = 0;
    std::vector<Run> m_runs;
    std::vector<Rect> m_clips;
    bool m_clipped = false;  // since the last run began
};

}  // namespace kx
