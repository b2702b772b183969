#pragma once
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/list_frame.h"
#include "gamelogic/story/force_tab.h"
#include "platform/ui/button.h"

namespace kx {

struct Force;

// A chapter in the list, and how far the player has come in it.
class kxForceStoryItem : public Panel {
public:
    kxForceStoryItem();
    void refresh(const Force&, bool selected);

    Button& btnTouch = get<Button>("btnTouch");
};

// The story tab: lists the chapters up to the next locked one. The figure walks to the selected chapter's city, and a
// button opens its levels.
class kxForceStoryWnd_Story : public ForceTab {
public:
    explicit kxForceStoryWnd_Story(kxForceWnd&);
    void refresh();  // selects the latest open chapter

private:
    void select(int chapter);
    void refreshSelectItem();
    void refreshDetail();

    Grid<kxForceStoryItem> m_list;
    ListFrame m_frame{get("listFrame"), get("layerContent")};
    int m_selected = 1;
};

}  // namespace kx
