#include "platform/draw_list.h"

namespace kx {

void DrawList::begin(Size screen) {
    m_screen = screen;
    m_vertexCount = m_indexCount = 0;
    m_runs.clear();
    m_clips.assign(1, Rect{0, 0, screen.width, screen.height});
}

void DrawList::extend(const Texture* texture, Blend blend, int indices) {
    const Rect& clip = m_clips.back();
    if (m_runs.empty() || m_runs.back().texture != texture || m_runs.back().blend != blend || m_runs.back().clip != clip)
        m_runs.push_back({texture, blend, clip, static_cast<int>(m_indexCount), 0});
    m_runs.back().indexCount += indices;
}

Vertex* DrawList::quad(const Texture* texture, Blend blend) {
    extend(texture, blend, 6);
    if (m_vertexCount + 4 > m_vertices.size()) m_vertices.resize(std::max<std::size_t>(4096, m_vertices.size() * 2));
    if (m_indexCount + 6 > m_indices.size()) m_indices.resize(std::max<std::size_t>(6144, m_indices.size() * 2));
    int first = static_cast<int>(m_vertexCount);
    int* index = &m_indices[m_indexCount];
    index[0] = first, index[1] = first + 1, index[2] = first + 2;
    index[3] = first, index[4] = first + 2, index[5] = first + 3;
    m_indexCount += 6;
    m_vertexCount += 4;
    return &m_vertices[static_cast<std::size_t>(first)];
}

Vertex* DrawList::mesh(const Texture* texture, Blend blend, int corners, std::span<const int> triangles) {
    extend(texture, blend, static_cast<int>(triangles.size()));
    std::size_t first = m_vertexCount;
    m_vertexCount += static_cast<std::size_t>(corners);
    if (m_vertexCount > m_vertices.size()) m_vertices.resize(std::max(m_vertexCount, m_vertices.size() * 2));
    if (m_indexCount + triangles.size() > m_indices.size())
        m_indices.resize(std::max(m_indexCount + triangles.size(), m_indices.size() * 2));
    for (int corner : triangles) m_indices[m_indexCount++] = static_cast<int>(first) + corner;
    return &m_vertices[first];
}

void DrawList::pushClip(Rect area) { m_clips.push_back(m_clips.back().cut(area)); }
void DrawList::popClip() { m_clips.pop_back(); }

}  // namespace kx
