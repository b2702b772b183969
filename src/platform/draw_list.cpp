/*
 * Collects a frame's triangles in runs; a new run starts where the texture changes or a clip was
 * pushed or popped. Starting a frame resets the counts but leaves the buffers at their length, so
 * only the counts tell what is in use. Indices refer to the whole list, not to a run.
 */
#include "platform/draw_list.h"

namespace kx {

void DrawList::begin(Size screen, float beyond) {
    m_screen = screen;
    m_vertexCount = m_indexCount = 0;
    m_runs.clear();
    m_clips.assign(1, Rect{-beyond, -beyond, screen.width + 2 * beyond, screen.height + 2 * beyond});
}

void DrawList::startRun(const Texture* texture) {
    m_clipped = false;
    m_runs.push_back({texture, m_clips.back(), static_cast<int>(m_vertexCount), static_cast<int>(m_indexCount), 0, 0});
}

void DrawList::grow(std::size_t corners, std::size_t indices) {
    // At least doubles, so that growing stays rare. It may move the vertices, which ends the use
    // of pointers that quad() or mesh() returned before.
    if (m_vertexCount + corners > m_vertices.size())
        m_vertices.resize(std::max(m_vertexCount + corners, 2 * m_vertices.size() + 4096));
    if (m_indexCount + indices > m_indices.size())
        m_indices.resize(std::max(m_indexCount + indices, 2 * m_indices.size() + 6144));
}

Vertex* DrawList::mesh(const Texture* texture, int corners, std::span<const int> triangles, float widthSq,
                       float heightSq) {
    grow(static_cast<std::size_t>(corners), triangles.size());
    extend(texture, widthSq, heightSq);
    std::size_t first = m_vertexCount;
    m_vertexCount += static_cast<std::size_t>(corners);
    for (int corner : triangles) m_indices[m_indexCount++] = static_cast<int>(first) + corner;
    return &m_vertices[first];
}

void DrawList::pushClip(const Affine& place, const Rect& own) {
    m_clips.push_back(m_clips.back().cut(place.box(own)));
    m_clipped = true;
}

void DrawList::popClip() {
    m_clips.pop_back();
    m_clipped = true;
}

}  // namespace kx
