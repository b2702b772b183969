#pragma once

// The two panels that take turns in the middle of the formation window.
namespace kx {

class Node;
struct Formation;

// The lord in the aura of a formation, within the ring of its passive skills; the button takes it into use.
class kxTechWnd_Point {
public:
    explicit kxTechWnd_Point(Node& layer) : m_layer(layer) {}
    void refresh(const Formation&);

private:
    void refreshPassives(const Formation&);
    void onSure(const Formation&);
    Node& m_layer;
};

// A formation's active skill in a ring of gems, one lit for each level. A level just gained lights up.
class kxTechWnd_Middle {
public:
    explicit kxTechWnd_Middle(Node& layer) : m_layer(layer) {}
    void refresh(const Formation&);

private:
    Node& m_layer;
    int m_formationId = 0, m_level = 0;  // shown last
};

}  // namespace kx
