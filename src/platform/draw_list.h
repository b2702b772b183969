#pragma once
#include "platform/geometry.h"

#include <span>
#include <vector>

namespace kx {

class Texture;

enum class Blend : std::uint8_t { Over, Add };

// A corner of a triangle, in the layout that graphics drivers take: pixels from the upper left, a colour
// multiplied by its own alpha, and a place in the picture from 0 to 1. Light that is added has alpha 0,
// so that both blendings are drawn in one go.
struct Vertex {
    float x, y;
    Color color;
    float u, v;
};

// What one frame draws, back to front: triangles collected in runs of one picture and clip. Keeps its
// memory from frame to frame.
class DrawList {
public:
    struct Run {
        const Texture* texture;  // none: plain colour
        Rect clip;               // pixels from the upper left
        int firstVertex, firstIndex;
        // The squared size in pixels at which the whole picture shows: a print is made for it.
        float widthSq, heightSq;
    };

    void begin(Size screen, float beyond = 0);  // pictures within `beyond` of the screen count as visible
    // For screenshots: every picture is printed at its exact size, even one that may be moving.
    void setExact(bool exact) { m_exact = exact; }
    bool exact() const { return m_exact; }
    // Maps the stage, whose y points up, to the list's pixels.
    Affine ground() const { return {1, 0, 0, -1, 0, m_screen.height}; }

    // Appends a quad of a picture that shows at the given squared size. The caller fills in the corners: lower left,
    // lower right, upper right, upper left.
    Vertex* quad(const Texture* texture, float widthSq = 0, float heightSq = 0) {
        if (m_vertexCount + 4 > m_vertices.size() || m_indexCount + 6 > m_indices.size()) grow(4, 6);
        extend(texture, widthSq, heightSq);
        int first = static_cast<int>(m_vertexCount);
        int* index = &m_indices[m_indexCount];
        index[0] = first, index[1] = first + 1, index[2] = first + 2;
        index[3] = first, index[4] = first + 2, index[5] = first + 3;
        m_indexCount += 6;
        m_vertexCount += 4;
        return &m_vertices[static_cast<std::size_t>(first)];
    }
    // Appends a mesh of any shape; `triangles` holds three corner numbers each.
    Vertex* mesh(const Texture*, int corners, std::span<const int> triangles, float widthSq = 0, float heightSq = 0);

    // From here on nothing shows outside an area of a node's own space, nor outside the clips around it.
    void pushClip(const Affine& place, const Rect& own);
    void popClip();
    const Rect& clip() const { return m_clips.back(); }

    Size screen() const { return m_screen; }
    std::span<Vertex> vertices() { return {m_vertices.data(), m_vertexCount}; }
    std::span<const int> indices() const { return {m_indices.data(), m_indexCount}; }
    std::span<const Run> runs() const { return m_runs; }

private:
    void extend(const Texture* texture, float widthSq, float heightSq) {
        if (m_clipped || m_runs.empty() || m_runs.back().texture != texture) startRun(texture);
        Run& run = m_runs.back();
        run.widthSq = std::max(run.widthSq, widthSq);
        run.heightSq = std::max(run.heightSq, heightSq);
    }
    void startRun(const Texture*);
    void grow(std::size_t corners, std::size_t indices);

    Size m_screen;
    // The counts are kept apart from the vectors, because growing a vector for each quad would initialise it
    // needlessly.
    std::vector<Vertex> m_vertices;
    std::vector<int> m_indices;
    std::size_t m_vertexCount = 0, m_indexCount = 0;
    std::vector<Run> m_runs;
    std::vector<Rect> m_clips;
    bool m_exact = false;
    bool m_clipped = false;  // since the last run began
};

}  // namespace kx
