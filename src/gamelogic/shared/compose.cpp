/*
 * Offers to turn fragments into a hero or a piece of equipment. refresh() looks up the target and
 * its costs, and onCompose() sends the request that fits the kind of target. The answer's handler
 * applies the changes to the player's data and then posts an event, upon which the window closes
 * or shows the new counts.
 */
#include "gamebase/colors.h"
#include "gamecore/player/fragments.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/costs.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/answer.h"
#include "network/msg_equip.h"
#include "network/msg_hero.h"

namespace kx {
namespace {

// A composed hero is always new, so the window that converts duplicates to fragments is skipped.
AwardRule withoutDuplicates() { return {true, false}; }

// The changes are applied before the event is posted, since the window reads the fragment counts
// again when it hears of it.
ANSWER(GS_Hero_Compose_Ack, applyDelta(withoutDuplicates), post(Event_WS_HeroFrag_Compose_Ack))
ANSWER(GS_Equip_Compose_Ack, applyDelta, post(Event_WS_Equip_Compose_Ack))

// Composes a hero or a piece of equipment from its fragments.
class kxFragComposeWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/shared/fragCompose", .kind = EWinType::Pop_OnlyDark_NoHide, .entrance = Entrance::PopIn};

    kxFragComposeWnd() {
        get<Button>("compose").onTap([this] { onCompose(); });
        registerEvent(*this, Event_WS_HeroFrag_Compose_Ack, [this] { refreshUpdate(); });
        registerEvent(*this, Event_WS_Equip_Compose_Ack, [this] { refreshUpdate(); });
    }

    // Of the slot, only whether it is Hero matters; any other value means equipment.
    void refresh(int id, EEquipSlotType slot) {
        m_id = id;
        m_hero = slot == EEquipSlotType::Hero;
        if (m_hero && kHeroHandler.find(id)) return hide();  // The answer that brought him may have been lost.
        EResourceType whole = m_hero ? EResourceType::Hero : EResourceType::Equip;
        auto resource = g_DataConfig.getResourceRecord(whole, id);
        if (!resource) return;
        int quality = resource->quality;
        if (m_hero) {
            const HeroRarity* rarity = kxHeroRarityTable.getRecord(resource->rarity);
            // A hero's name is coloured by a quality derived from his rarity, not by that of his
            // resource. Without a row for the rarity it is 1.
            quality = rarity ? kxHeroQualityTable.exchangeHeroQuality(rarity->qualityLvl).quality : 1;
        }
        auto& name = get<Label>("name");
        name.setText(resource->name);
        kxUtil::setColorName(name, quality);
        get<kxItem>("whole").refreshAward({whole, id, 0}, {.name = false, .number = false});

        m_costs = composeCosts(whole, id);
        // Guards front() below: without costs there is no fragment entry to show.
        if (m_costs.empty()) return;
        const Award& fragments = m_costs.front();
        get<kxItem>("fragment").refreshAward(fragments, {.name = false, .number = false});
        auto& count = get<Label>("count");
        count.setText(str(held(), "/", fragments.Count));
        setEnough(count, held() >= fragments.Count);
        // The first cost has its own display above, so the price row starts with the second.
        refreshCosts(get("price"), std::span(m_costs).subspan(1));
    }

private:
    // Asks the handler each time and keeps no copy, so the number is current once an answer has
    // been applied.
    std::int64_t held() const { return m_hero ? kHeroFragHandler.count(m_id) : kEquipFragHandler.count(m_id); }

    void onCompose() {
        // Tapping without enough fragments does nothing; the count in its "not enough" colour
        // already tells why.
        if (m_costs.empty() || held() < m_costs.front().Count) return;
        if (m_hero) send(GS_Hero_Compose_Req{.TemplateId = m_id});
        else send(GS_Equip_Compose_Req{.TemplateId = m_id});
    }

    // A new hero is presented by another window. Equipment can be composed again while fragments remain.
    void refreshUpdate() {
        // Bag merely stands for "not a hero" in refresh(), as this branch is reached by equipment
        // alone.
        if (m_hero || held() == 0) hide();
        else refresh(m_id, EEquipSlotType::Bag);
    }

    int m_id = 0;
    // Filled by refresh() and read again on a tap, so the check there uses the costs on display.
    std::vector<Award> m_costs;  // the fragments come first
    bool m_hero = false;
};

}  // namespace

void showFragComposeWnd(int id, EEquipSlotType slot) { open<kxFragComposeWnd>(id, slot); }

}  // namespace kx
