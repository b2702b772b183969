/*
 * Offers the cards of a campaign event and sends the player's choice. A tap on a card only
 * enlarges it and shows its confirm button; the confirm button sends the request and closes the
 * window. The event's name is kept because the choice, the re-roll and the lookup after a re-roll
 * all go by it.
 */
#include "gamecore/event.h"
#include "gamelogic/campaign/campaign_parts.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_campaign.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

constexpr double kChosenScale = 1.2, kGrowTime = 0.05;

// Three buff cards, of which the player takes one. The offer can be re-rolled once.
class kxCampaignBuffCardWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/campaign/campaign_buffcard",
                                  .kind = EWinType::Pop_OnlyDark,
                                  .onNewData = OnNewData::Close,
                                  .name = "wndCampaignBuffCard"};
    kxCampaignBuffCardWnd() {
        int index = 0;
        for (Node* card : m_cards) {
            kx::get<Button>(*card, "frame").onTap([this, card] { select(card); });
            // The number is fixed when the handler is made, not when it runs, so the cards send 1,
            // 2 and 3 in the order of m_cards.
            kx::get<Button>(*card, "btnSure").onTap([this, chosen = ++index] {
                send(GS_CampaignEvent_BuffCard_Req{m_eventName, chosen});
                hide();
            });
        }
        get<Button>("btnRefresh").onTap([this] {
            ask(*this, "是否刷新锦囊？", [this] { send(GS_CampaignEvent_BuffCardReflush_Req{m_eventName}); });
        });
        registerEvent(*this, Event_GS_CampaignEvent_BuffCardReflush_Ack, [this] {
            // The new map is stored before this event is posted, so the lookup finds the new
            // offer. If the event is no longer there, nothing is left to choose.
            if (const CampaignEventDetail* event = kCampaignHandler.getEventDetail(m_eventName)) refresh(*event);
            else hide();
        });
    }

    void refresh(const CampaignEventDetail& event) {
        m_eventName = event.EventName;
        auto offer = event.extra<CampaignCardOffer>();
        // Bounded by the shorter list, so neither the nodes nor the offered cards are read past
        // their end.
        for (std::size_t i = 0; i < std::min(m_cards.size(), offer.Cards.size()); ++i) {
            kx::get<BuffCardFace>(*m_cards[i], "face").refreshItem(offer.Cards[i]);
            kx::get(*m_cards[i], "owned").setVisible(kCampaignHandler.buffCardIsGetted(offer.Cards[i]));
            // A card chosen before a re-roll may still be enlarged, and the new one in its place
            // should not start out that way.
            m_cards[i]->setScale(1);
        }
        // No card equals nullptr, so this unmarks them all and hides every confirm button.
        select(nullptr);
        get("btnRefresh").setVisible(!offer.Rerolled);
    }

private:
    void select(const Node* chosen) {
        // One pass both marks the new choice and undoes the old one: the chosen card grows to 1.2
        // and the others go back to 1.
        for (Node* card : m_cards) {
            kx::get<BuffCardFace>(*card, "face").setSelected(card == chosen);
            kx::get(*card, "btnSure").setVisible(card == chosen);
            play(*card, steps().scaleTo(card == chosen ? kChosenScale : 1, kGrowTime));
        }
    }

    // The order matters: a card's place here selects its entry in the offer and the number sent to
    // the server.
    std::vector<Node*> m_cards = getAll("card");
    std::string m_eventName;
};

}  // namespace

void showCampaignBuffCardWnd(const CampaignEventDetail& event) { open<kxCampaignBuffCardWnd>(event); }

}  // namespace kx
