#pragma once
#include "gamecore/player/campaign.h"
#include "platform/node.h"

namespace kx {

// The figures of the events on the open campaign's map: enemies, boxes, gates and the like.
class kxCampaignEvent : public Node {
public:
    void refresh();                             // shows all events as the model has them
    void triggerEvent(const CampaignTrigger&);  // changes one figure until the next refresh

    // The player has chosen this event: sends its request, or opens the window that does.
    static void touchEnd(const CampaignEventRow&, const CampaignEventDetail&);

private:
    class Figure;
    void show(const CampaignEventRow&, bool visible, ECampaignEventState, std::string_view firstClip = {});

    const CampaignMapSet* m_set = nullptr;
    std::map<const CampaignEventRow*, Figure*> m_figures;  // created when first shown
};

}  // namespace kx
