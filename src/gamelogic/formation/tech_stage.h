#pragma once

// The two panels in the middle of the formation window. The current tab decides which is shown.
namespace kx {

class Node;
struct Formation;

// Shows the lord in a formation's aura, the ring of its passive skills, and the button that puts it into use.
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
