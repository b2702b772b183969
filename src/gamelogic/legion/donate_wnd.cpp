/*
 * Offers a donation of gold or of diamonds and shows the guild's experience, today's donations and
 * the benefits of the present and next level. The offers are filled in once by the constructor,
 * because they come from the base table. Everything else is redrawn by refresh on each
 * Event_LegionDetailAck. A tap runs the checks in onDonate and sends a request, whose answer leads
 * back to refresh.
 */
#include "gamecore/player/holdings.h"
#include "gamelogic/legion/common.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"

namespace kx {
namespace {

// Each type other than Gold gets the diamond terms, so a third currency would need its own case
// here.
const LegionBase::Donation& donationOf(EMoneyType type) {
    return type == EMoneyType::Gold ? kLegionBaseTable->donate.gold : kLegionBaseTable->donate.diamond;
}

// Takes donations of gold or diamonds, which give the guild experience, and shows what its next level brings.
class kxLegionDonateWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc = legionPopUp("layout/legion/legion_donate", "wndLegionDonate");

    kxLegionDonateWnd() {
        offer(get("nodeGold"), "btnGold", EMoneyType::Gold);
        offer(get("nodeDiamond"), "btnDiamond", EMoneyType::Diamond);
        constexpr double kSwayDistance = 5, kSwaySeconds = 2;
        for (Node* arrow : getAll("arrow")) kxUIEffect::createRowMoveAction(*arrow, kSwayDistance, kSwaySeconds);
        registerEvent(*this, Event_LegionDetailAck, [this] { refresh(); });
        hideWithoutLegion(*this);
    }

    void refresh() {
        int daily = kLegionBaseTable->donate.dailyCount;
        // The player's own count is in the guild info, not in LegionDetail, so this label is
        // filled even if the detail has not arrived. With 10 a day and 3 used it shows 7/10.
        get<Label>("lbCount").setText(str("今日可投资次数：", daily - kLegionHandler.legionInfo().Donate, '/', daily));
        auto guild = gameData<LegionDetail>();
        if (!guild) return;
        showLegionExp(*this, *guild);
        const LegionLevel* now = kxLegionLevelTable.getRecord(guild->LegionBaseInfo.Level);
        if (!now) return;
        // At the highest level there is no next row; next is then null and its column must not be
        // filled.
        const LegionLevel* next = kxLegionLevelTable.getRecord(now->level + 1);
        showLevel(get("nodeNow"), *now);
        if (next) showLevel(get("nodeNext"), *next);
        for (std::string_view column : {"nodeArrows", "nodeNext"}) get(column).setVisible(next != nullptr);
        // The columns are arranged after their visibility is set, so that the layout matches the
        // columns now shown.
        arrange(get("columns"));
        setLegionBar(*this, "progressDonate", guild->LegionSetInfo.DonateCount, now->donateMax);
        get<Label>("lbDonate").setText(str(guild->LegionSetInfo.DonateCount, '/', now->donateMax));
    }

private:
    static void offer(Node& row, std::string_view button, EMoneyType type) {
        const LegionBase::Donation& donation = donationOf(type);
        // The qualified name is needed: inside the class a plain get finds the window's own
        // member, which does not search the given row.
        kx::get<Label>(row, "lbGainExp").setText(str('+', donation.exp));
        kx::get<Label>(row, "lbGainMoney").setText(str('+', donation.legionMoney));
        kx::get<Label>(row, "lbCost").setText(str(donation.cost));
        kx::get<Button>(row, button).onTap([type] { onDonate(type); });
    }

    static void showLevel(Node& column, const LegionLevel& row) {
        kx::get<Label>(column, "lbBadge").setText(fillText("%d级军团", row.level));
        int line = 0;
        // The order of the values is fixed by the layout: member goes to "lbValue1", tili to
        // "lbValue2", and so on. A new value needs a matching label.
        for (int value : {row.member, row.tili, row.rollingNum, row.donateMax})
            kx::get<Label>(column, str("lbValue", ++line)).setText(str(value));
    }

    static void onDonate(EMoneyType type) {
        int cost = donationOf(type).cost;
        // The daily limit comes first, so a player who has used it up is not sent to get more
        // money.
        if (refuse(kLegionHandler.legionInfo().Donate >= kLegionBaseTable->donate.dailyCount, "今日投资已达上限"))
            return;
        // Each currency has its own way out of a shortage: gold opens the golden touch window,
        // diamonds go through shortOfDiamonds. Either branch yields true if the donation must
        // stop.
        if (type == EMoneyType::Gold ? refuse(!kMoneyHandler.enough(type, cost), [=] { showGoldenTouch(type); })
                                     : shortOfDiamonds(cost, Shortage::Go))
            return;
        send(GS_LegionAux_Donate_Req{.Type = type});
    }
};

}  // namespace

void showLegionDonateWnd() { open<kxLegionDonateWnd>(); }

}  // namespace kx
