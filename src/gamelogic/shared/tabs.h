#pragma once
#include "gamelogic/shared/window.h"
#include "platform/ui/button.h"

namespace kx {

// The content of a tab. It is created when the tab is first selected.
struct TabPage {
    virtual ~TabPage() = default;
    virtual void refresh() = 0;           // its tab was selected
    virtual void fetch() {}               // requests what it shows: it was selected, or the game has connected anew
    virtual void onData() { refresh(); }  // an event came while it shows
    virtual void onFrame(double) {}       // also while another tab shows
};

struct Tab {
    std::string key;  // the name of its button in the layout
    std::function<std::unique_ptr<TabPage>(Node& layer, Button& tab)> page;
    std::function<bool()> bopen = {};  // Returns false to refuse, after telling the player why.
    std::function<bool()> dot = {};
    std::string title = {};  // only for tabs that are created at run time
};

// A row of buttons, of which one is selected, and the page that belongs to it.
class TabStrip {
public:
    // Buttons that a list of the layout lacks are made from its row layout. The pages lie one above the other.
    TabStrip(Node& buttons, Node& pages, ButtonEvent switchesOn = ButtonEvent::ReleaseInside)
        : m_buttons(buttons), m_pages(pages), m_switchesOn(switchesOn) {}
    TabStrip(const TabStrip&) = delete;

    void initTab(std::vector<Tab> tabs);  // selects the first at once, if it may open
    // Selecting the current tab refreshes it. Returns false, and changes nothing, if the tab refuses to open.
    bool selectTab(std::string_view key);
    const std::string& currTab() const;  // its key; "" before any was selected
    TabPage* page() const;
    void fetch();
    void onData();
    void onFrame(double frameTime);

    std::function<void()> onSelect;  // Runs after each selection, also that of the current tab.

private:
    struct Entry {
        Tab tab;
        Button* button;
        Node* layer = nullptr;
        std::unique_ptr<TabPage> page;
    };
    Button& buttonOf(const Tab&);

    Node &m_buttons, &m_pages;
    ButtonEvent m_switchesOn;
    std::vector<Entry> m_tabs;
    int m_current = -1;
};

// A window with a TabStrip. Its layout has the nodes "tabs" and "pages".
class kxTabWnd : public kxBaseWnd {
public:
    void selectTab(std::string_view key) { m_strip.selectTab(key); }
    void onFrameUpdate(double frameTime) override { m_strip.onFrame(frameTime); }
    void startAnew() override;  // at the tab that is selected

protected:
    void fetch() override { m_strip.fetch(); }
    void initTab(std::vector<Tab> tabs) { m_strip.initTab(std::move(tabs)); }
    void onData() { m_strip.onData(); }
    TabStrip m_strip{get("tabs"), get("pages")};
};

}  // namespace kx
