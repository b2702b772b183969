#pragma once
#include "gamelogic/shared/panel.h"

namespace kx {

struct Zhanwei;

// A button with the battle position in use, which unfolds the list of all eight. Applying one rearranges the heroes.
// It has no window of its own: its host gives it a node with "layout/formation/zhanwei_list" in it, and redraws it.
class kxZhanweiListPanel {
public:
    explicit kxZhanweiListPanel(Node& root);
    kxZhanweiListPanel(const kxZhanweiListPanel&) = delete;
    void refresh();
    void refreshCampaign();  // for the campaign's own line-up instead

    void onCurrIcon();  // folds or unfolds the list
    void onIcon(const Zhanwei&);
    void onTouch();  // applies the one chosen

private:
    void redraw(int inUse);

    Node& m_root;
    Node &m_list = get(m_root, "layerList"), &m_detail = get(m_root, "nodeDetail");
    bool m_campaign = false;
    const Zhanwei* m_currRecord = nullptr;  // tapped last
};

}  // namespace kx
