/*
 * Shows the day's banquets and sends the claims for them. The window pairs each item with a
 * LegionDinner state from the player's guild info and with opening hours from the base table. It
 * redraws the items once a second, because their state depends on the server's clock as well as on
 * the stored data. The buttons only send a request; the view changes when new data arrives.
 */
#include "gamecore/player/legion_help.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/server_time.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/attribute_line.h"
#include "gamelogic/shared/each_second.h"
#include "platform/sprite.h"

namespace kx {
namespace {

// One of the day's banquets.
class kxLegionDinnerItem : public Panel {
public:
    explicit kxLegionDinnerItem(int index) : Panel("layout/legion/tb_tili"), m_index(index) {
        setPicture(get<Sprite>("spriteIcon"), str("image/legion/dinner/tili_icon", index, ".png"));
        get<Button>("btnFree").onTap([this] { claim({}); });
        // Both paid buttons send the same request. It carries no price, so the doubled cost of a
        // missed banquet is only shown here.
        for (std::string_view button : {"btnVip", "btnOutdate"})
            get<Button>(button).onTap([this] { claim(EMoneyType::Diamond); });
    }

    // It goes by the time of day: a banquet stays open through the minute in which it ends, and is missed until
    // midnight.
    void refresh(const LegionDinner& dinner, LegionBase::Dinner::Hours hours) {
        // Times are compared as text. That works because hours and minutes have two digits each,
        // so that "09:00" sorts before "12:00".
        std::string now = kxUtil::SprintfHHMM(kTimeHandler.getServerTime() + kTimeHandler.getTimeZoneDelt());
        std::string start = fillText("%02d:00", hours.startHour), end = fillText("%02d:00", hours.endHour);
        bool claimed = dinner.State == ECommonState::END, waiting = dinner.State == ECommonState::NO;
        // The comparison is strict: with an end hour of 14, "14:00" is not yet missed, but "14:01"
        // is.
        bool missed = waiting && end < now;
        // The start time holds back only a banquet in state NO. One in a state other than NO and
        // END counts as open at any hour.
        bool open = !claimed && !missed && !(waiting && now < start);

        get<Label>("lbTime").setText(fillText("宴会开启时间:%s-%s", start, end));
        // A missed banquet costs double: a base cost of 20 is shown as 40.
        get<Label>("lbCost").setText(str(kLegionBaseTable->dinner.diamondCost * (missed ? 2 : 1)));
        get("lbTime").setVisible(!missed && !open);
        get("spriteClaimed").setVisible(claimed);
        for (std::string_view part : {"spriteMissed", "btnOutdate"}) get(part).setVisible(missed);
        for (std::string_view part : {"btnFree", "btnVip", "spriteRays"}) get(part).setVisible(open);
        get("nodeCost").setVisible(missed || open);
    }

private:
    void claim(EMoneyType payment) { send(GS_LegionAux_Dinner_Req{.Index = m_index, .Type = payment}); }

    int m_index;
};

// The three banquets of the day, at which a member claims stamina.
class kxLegionDinnerWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/legion/legion_dinner", .kind = EWinType::Pop_OnlyDark, .name = "wndLegionDinner"};

    kxLegionDinnerWnd() {
        // The size is read before the push, so the items are numbered from 1. That number selects
        // the picture and goes into the request as Index.
        for (Node* place : getAll("nodeDinner"))
            m_items.push_back(&place->emplace<kxLegionDinnerItem>(static_cast<int>(m_items.size()) + 1));
        registerEvent(*this, Event_LegionDetailAck, [this] { refresh(); });
        hideWithoutLegion(*this);
        // Only the items are redrawn each second; the description depends on the guild's level,
        // not on the time.
        eachSecond(*this, [this] { refreshItems(); });  // a banquet begins and ends while the window is open
    }

    void refresh() {
        describe();
        refreshItems();
    }

private:
    void refreshItems() {
        std::vector<LegionDinner> dinners = kLegionHandler.legionInfo().DinnerList;
        const auto& hours = kLegionBaseTable->dinner.openHours;
        // The three lists come from different sources, so the shortest one sets the limit. Items
        // beyond it keep their last look.
        for (std::size_t i = 0; i < std::min({dinners.size(), hours.size(), m_items.size()}); ++i)
            m_items[i]->refresh(dinners[i], hours[i]);
        // This also runs on each tick, so a banquet that is missed while the window is open gets
        // noticed as well.
        if (std::ranges::any_of(dinners, kxLegionHelp::isMissed)) kSetHandler.legionParty().see();
    }

    void describe() {
        constexpr int kDefaultStamina = 40;
        const LegionLevel* level = kxLegionLevelTable.getRecord(kLegionHandler.getMyLegionLevel());
        // Without a table row for the guild's level the text falls back to 40 stamina, and to 80
        // for the paid claims.
        int stamina = level ? level->tili : kDefaultStamina;
        double width = m_description.refresh(
            fillText("普通领取可领取[color=0x61E23E]%d[/color]体力，贵宾领取和补领可领取[color=0x61E23E]%d[/color]体力",
                     stamina, 2 * stamina));
        m_description.setPosition({(m_description.parent()->size().width - width) / 2, 0});
    }

    static constexpr double kFontSize = 24;
    std::vector<kxLegionDinnerItem*> m_items;
    kxAttributeLine& m_description = get("nodeDesc").emplace<kxAttributeLine>(kFontSize);
};

}  // namespace

void showLegionDinner() { open<kxLegionDinnerWnd>(); }

}  // namespace kx
