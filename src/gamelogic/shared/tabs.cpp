/*
 * Switches between pages that belong to a strip of tab buttons. `initTab` finds or creates the
 * buttons and selects the first tab; `selectTab` builds a page at its first visit and afterwards
 * only shows or hides its layer. New data goes to the current page, whereas frames go to each page
 * built so far. `m_current` is negative as long as no tab is selected, which the accessors check.
 */
#include "gamelogic/shared/tabs.h"

#include "gamelogic/shared/ui_effect.h"
#include "platform/ui/table_view.h"

namespace kx {

// Scrolls a column of tabs just far enough to show tab i completely.
static void bringIntoSight(Node& buttons, int i) {
    auto* column = dynamic_cast<kxTableViewHelper*>(&buttons);
    if (!column || column->direction() != Direction::Vertical || i >= column->count()) return;
    // The rows are laid out first, so that the box of a newly added one is valid.
    column->layout();
    Rect row = column->at(i)->box();
    // These are the offsets at which the row touches the lower and the upper edge of the view. In
    // a view 300 high, a row at y 500 with height 60 gives -500 and -260: an offset of 0 becomes
    // -260, while -400 stays.
    double atBottom = -row.y, atTop = column->size().height - row.y - row.height;
    column->setOffset({0, std::min(std::max<double>(column->offset().y, atBottom), atTop)});
}

Button& TabStrip::buttonOf(const Tab& tab) {
    // A button that the layout already has keeps its own title. Otherwise a list gets a new cell,
    // and the button is named after the key so that later lookups find it.
    if (auto* button = dynamic_cast<Button*>(m_buttons.find(tab.key))) return *button;
    auto* list = dynamic_cast<kxTableViewHelper*>(&m_buttons);
    Button& button = list ? get<Button>(list->addNew(), "tab") : get<Button>(m_buttons, tab.key);
    button.setName(tab.key);
    button.setTitle(tab.title);
    return button;
}

void TabStrip::initTab(std::vector<Tab> tabs) {
    for (Tab& tab : tabs) {
        Button& button = buttonOf(tab);
        // The handler copies the key, because `tab` is moved into `m_tabs` below.
        button.on(m_switchesOn, [this, key = tab.key](Point) { selectTab(key); });
        if (tab.dot) dot(button, tab.dot);
        m_tabs.push_back({std::move(tab), &button});
    }
    if (!m_tabs.empty()) selectTab(m_tabs.front().tab.key);
}

bool TabStrip::selectTab(std::string_view key) {
    auto chosen = std::ranges::find(m_tabs, key, [](const Entry& entry) { return std::string_view(entry.tab.key); });
    // An unknown key, or a tab whose `bopen` refuses, leaves the current selection as it was.
    if (chosen == m_tabs.end() || (chosen->tab.bopen && !chosen->tab.bopen())) return false;
    m_current = static_cast<int>(chosen - m_tabs.begin());
    // The layer exists before its page, since the page is built into it. A tab that is never
    // visited costs nothing.
    if (!chosen->layer) {
        chosen->layer = &m_pages.emplace<Node>(m_pages.size());
        chosen->layer->setCascade(true);
        chosen->page = chosen->tab.page(*chosen->layer, *chosen->button);
    }
    for (Entry& entry : m_tabs) {
        bool selected = &entry == &*chosen;
        entry.button->setSelected(selected);
        if (entry.layer) entry.layer->setVisible(selected);
    }
    bringIntoSight(m_buttons, m_current);
    if (chosen->page) {
        // The page first shows what is there and then asks for newer data.
        chosen->page->refresh();
        chosen->page->fetch();
    }
    if (onSelect) onSelect();
    return true;
}

const std::string& TabStrip::currTab() const {
    // The function returns a reference, so the empty name must outlive the call.
    static const std::string none;
    return m_current < 0 ? none : m_tabs[static_cast<std::size_t>(m_current)].tab.key;
}

TabPage* TabStrip::page() const {
    return m_current < 0 ? nullptr : m_tabs[static_cast<std::size_t>(m_current)].page.get();
}

void TabStrip::fetch() {
    if (TabPage* current = page()) current->fetch();
}

void TabStrip::onData() {
    if (TabPage* current = page()) current->onData();
    // The dots of hidden tabs are updated too, since their buttons remain in view.
    for (Entry& entry : m_tabs)
        if (entry.tab.dot) setDot(*entry.button, entry.tab.dot());
}

void TabStrip::onFrame(double frameTime) {
    for (Entry& entry : m_tabs)
        if (entry.page) entry.page->onFrame(frameTime);
}

void kxTabWnd::startAnew() {
    // Copied rather than referenced, because the restart may select another tab and so change what
    // `currTab` refers to. The old tab is chosen again only if the window is still shown
    // afterwards.
    std::string tab = m_strip.currTab();
    kxBaseWnd::startAnew();
    if (isShow()) selectTab(tab);
}

}  // namespace kx
