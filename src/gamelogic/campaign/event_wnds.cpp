// The pop-ups that describe an event of the map and ask whether to go there. Each closes as it sends its request.
#include "gamecore/combat/records.h"
#include "gamecore/player/campaign.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/campaign/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_campaign.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// Gives the event pop-ups the same behaviour; they differ just in layout and name. It is constexpr
// so that each window's static desc can be built from it.
constexpr WndDesc popUp(std::string_view layout, std::string_view name) {
    return {.layout = layout,
            .kind = EWinType::Pop_OnlyDark,
            .entrance = Entrance::PopIn,
            .onNewData = OnNewData::Close,
            .name = name};
}

// The base of the event pop-ups: the event's picture, name and description, and a confirm button.
class EventWnd : public kxBaseWnd {
protected:
    EventWnd() {
        get<Button>("btnFight").onTap([this] {
            // m_event is null until describe has run, so an early tap does nothing. If confirm
            // returns false, no request went out and the pop-up stays open for the player to
            // choose.
            if (m_event && confirm(*m_event)) hide();
        });
    }

    void describe(const CampaignEventRow& event) {
        // Keeps the address and not a copy, so the row must outlive the pop-up's use of it.
        // Derived windows call describe first in refresh, which ties the confirm button to the new
        // event.
        m_event = &event;
        setPicture(get<Sprite>("eventIcon"), event.icon);
        get<Label>("title").setText(event.descShort);
        get<Label>("lbDesc").setText(event.descLong);
    }

private:
    virtual bool confirm(const CampaignEventRow&) = 0;  // returns whether the request was sent

    const CampaignEventRow* m_event = nullptr;
};

// The pop-up for a person to talk to, a healing spring or a captive.
class kxCampaignNormalWnd : public EventWnd {
public:
    static constexpr WndDesc desc = popUp("layout/campaign/campaign_normal", "wndCampaignNormal");
    void refresh(const CampaignEventRow& event) { describe(event); }

private:
    bool confirm(const CampaignEventRow& event) override {
        // The event's type picks the request. Whatever is neither a spring nor a captive counts as
        // a person to talk to, so a new type shown in this window needs its own branch here.
        if (event.eventType == ECampaignEventType::Recover) send(GS_CampaignEvent_Recover_Req{event.eventName});
        else if (event.eventType == ECampaignEventType::Rescue) send(GS_CampaignEvent_Rescue_Req{event.eventName});
        else send(GS_CampaignEvent_Npc_Req{event.eventName});
        return true;
    }
};

// Shows the first enemies of the event's line-up.
class kxCampaignLevelWnd : public EventWnd {
public:
    static constexpr WndDesc desc = popUp("layout/campaign/campaign_level", "wndCampaignLevel");

    void refresh(const CampaignEventRow& event) {
        describe(event);
        // An event without a line-up gives an empty list, and then all the cells are hidden.
        std::vector<BattleHero> enemies = enemiesOf(kxEventEnemyTable.getRecord(event.eventTid));
        for (std::size_t i = 0; i < m_cells.size(); ++i) {
            // The test guards the access to enemies[i]. With five cells and three enemies, the
            // first three are filled and the last two hidden; enemies beyond the last cell are
            // left out.
            if (i < enemies.size()) m_cells[i]->refresh(view(enemies[i]));
            m_cells[i]->setVisible(i < enemies.size());
            m_cells[i]->setItemTouch(ItemTouch::None);
        }
        arrange(get("enemies"));
    }

private:
    static std::vector<BattleHero> enemiesOf(const LineUp* lineUp) {
        if (!lineUp) return {};
        std::vector<BattleHero> enemies;
        // Zero marks an empty place, and an id missing from the hero table is skipped as well, so
        // the result has no gaps: 0, 12, 0, 15 gives two enemies if both are known. Level, star
        // and quality come from the line-up as a whole, so its enemies share them.
        for (int id : lineUp->p)
            if (const Hero* hero = id ? kxHeroTable.getRecord(id) : nullptr)
                enemies.push_back({.TemplateId = id,
                                   .AvatarId = hero->avatarId,
                                   .Level = lineUp->lv,
                                   .Star = kxNpcShowTable.getStar(lineUp->lv, lineUp->bossDiff),
                                   .QualityLevel = kxNpcShowTable.getQualityLvl(lineUp->lv)});
        return enemies;
    }

    bool confirm(const CampaignEventRow& event) override {
        // This reports the choice of the enemy; the fight itself is requested later, from the
        // line-up window.
        send(GS_CampaignEvent_Enemy_Req{event.eventName});
        return true;
    }

    std::vector<kxItem*> m_cells = getAll<kxItem>("enemy");
};

// Lets the player choose one of the heroes who offer to join the team for this campaign.
class kxCampaignHelpWnd : public EventWnd {
public:
    static constexpr WndDesc desc = popUp("layout/campaign/campaign_help", "wndCampaignHelp");
    kxCampaignHelpWnd() {
        int index = 0;
        // Each handler captures its own copy of the raised index, so the buttons carry the numbers
        // 1, 2, 3 and so on. Capturing index by reference would leave it dangling after the
        // constructor.
        for (Button* slot : m_slots) slot->onTap([this, chosen = ++index] { choose(chosen); });
    }

    void refresh(const CampaignEventRow& event, const CampaignEventDetail& detail) {
        describe(event);
        auto offers = detail.extra<std::vector<CampaignHelperOffer>>();
        for (std::size_t i = 0; i < m_slots.size(); ++i) {
            m_slots[i]->setVisible(i < offers.size());
            // Buttons without an offer are hidden above and must not reach offers[i], which would
            // be out of range.
            if (i >= offers.size()) continue;
            bindHero(*m_slots[i], offers[i]);
            // The kx:: prefix is needed because the window's own get hides the free function that
            // takes a node.
            kx::get<Label>(*m_slots[i], "power").setText(str("战力 ", offers[i].FV));
        }
        arrange(get("helpers"));
        // Clears the choice made for an earlier event, so a number from the old offers cannot be
        // sent with the new one.
        choose(0);
    }

private:
    void choose(int chosen) {
        m_currIndex = chosen;
        // Counts from 1 to match the handlers: for a choice of 2, the second button alone gets the
        // check. A choice of 0 clears them all and greys the confirm button.
        int index = 0;
        for (Button* slot : m_slots) kx::get(*slot, "check").setVisible(++index == chosen);
        get<Button>("btnFight").setGrey(!chosen);
    }

    bool confirm(const CampaignEventRow& event) override {
        // The server gets the position of the offer, counted from 1, and not a hero id, so the
        // buttons must keep the order of the offers.
        if (m_currIndex) send(GS_CampaignEvent_Helper_Req{event.eventName, m_currIndex});
        return m_currIndex != 0;
    }

    std::vector<Button*> m_slots = getAll<Button>("helper");
    int m_currIndex = 0;  // from 1; 0: nobody
};

}  // namespace

void showCampaignNormalWnd(const CampaignEventRow& event) { open<kxCampaignNormalWnd>(event); }
void showCampaignLevelWnd(const CampaignEventRow& event) { open<kxCampaignLevelWnd>(event); }
void showCampaignHelpWnd(const CampaignEventRow& event, const CampaignEventDetail& detail) {
    open<kxCampaignHelpWnd>(event, detail);
}

}  // namespace kx
