#pragma once
#include "gamelogic/shared/tabs.h"

namespace kx {

// The page of a tab that is one layout file.
class LayoutPage : public TabPage {
protected:
    LayoutPage(Node& layer, std::string_view layout) : m_panel(layer.emplace<Panel>(layout)) {}
    template<class T = Node> T& get(std::string_view name) { return m_panel.get<T>(name); }

    Panel& m_panel;
};

}  // namespace kx
