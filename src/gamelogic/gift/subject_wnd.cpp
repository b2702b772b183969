/*
 * Leads through a chain of posters in one window. firstPage picks the start, and setSubjectVisible
 * records the page in m_page and builds its poster. Closing a poster runs onClose, leave and then
 * onNext, which presents the next page or hides the window. The main buttons open other windows
 * and do not move the chain on.
 */
#include "gamecore/event.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/novice.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/task.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/activity/openers.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/gift/poster_wnd.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/vip/openers.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

using enum ESubjectType;

// The first purchase that the player has still to make, or else the page after these.
ESubjectType firstPage() {
    // The first test that holds decides, so the order is the order of priority. A player who has
    // recharged but lacks the hero pack starts at GuanYu, whatever else is open.
    if (!kGiftHandler.isFirstRecharge()) return FirstBuy;
    if (kGiftHandler.isGuanYuNotBuy()) return GuanYu;
    if (kGiftHandler.isTwoCardBonusOpen()) return FirstCard;
    // This page is passed over only by a player who is exactly at kLastPackLevel and has bought
    // that level's pack.
    if (g_Self.getVipLevel() != kLastPackLevel || !kVipHandler.isLevelPackBuy(kLastPackLevel)) return LvBu;
    return ESubjectType::FreeVip;
}

// Decides both the title of the LvBu page's button and where it leads, so that the two go by the
// same rule.
bool isAdvertisedPackDue() {
    return kVipHandler.isLevelPackDue(kLvBuPackLevel) || kVipHandler.isLevelPackDue(kLastPackLevel);
}

void onFirstBuy() {
    // Tested at the tap and not when the poster is made, because the recharge can happen while the
    // poster is open.
    if (kGiftHandler.isFirstRecharge()) showFirstCharge2Wnd();
    else showVipWnd();
}

void onLvBu() {
    if (isAdvertisedPackDue()) showVipLevelPack(g_Self.getVipLevel());
    else showVipWnd();
}

// Leads through the day's offers: at most one purchase, then free VIP, then the login awards while they run.
class kxSubjectWnd : public PosterWnd {
public:
    static constexpr WndDesc desc{
        .layout = kLayout, .kind = EWinType::Pop_HideAll, .onNewData = OnNewData::Keep, .name = "wndSubject"};

    kxSubjectWnd() {
        registerEvent(*this, Event_Update_VipShopInfo, [this] {
            // The button now leads to the awards of the recharge.
            if (poster() && m_page == FirstBuy && kGiftHandler.isFirstRecharge()) get<Button>("btnGo").setTitle("前往");
        });
    }

    void refresh(ESubjectType page) { setSubjectVisible(page); }

    void onClose() override {
        constexpr double kFramesPerSecond = 30;
        constexpr double kSpeedUp = 2.5;  // the next page does not wait for the whole exit
        // For GuanYu this is 10 / 30 / 2.5, about 0.13 seconds. LvBu has 0 frames and so adds no
        // wait.
        leave(exitFrames() / kFramesPerSecond / kSpeedUp, [this] { onNext(); });
    }

private:
    int exitFrames() const {
        switch (m_page) {
            case LvBu: return 0;
            case FirstBuy:
            case GuanYu: return 10;
            case ESubjectType::FreeVip: return 11;
            // Serves FirstCard and LoginAward.
            default: return 13;
        }
    }

    void onNext() {
        // Relies on the order of ESubjectType: the purchase pages must come before FreeVip, and
        // FreeVip before LoginAward. From LoginAward neither test holds, so the window hides.
        if (m_page < ESubjectType::FreeVip) setSubjectVisible(ESubjectType::FreeVip);
        else if (m_page < LoginAward && kNoviceTaskHandler.isNoviceTask7Open()) setSubjectVisible(LoginAward);
        else hide();
    }

    void setSubjectVisible(ESubjectType page) {
        // exitFrames, onNext and the update handler all go by m_page, so it has to name the poster
        // that is being shown.
        m_page = page;
        switch (page) {
            case FirstBuy:
                // This is the same poster as the city's pop-up, so it counts as seen here too and
                // offerFirstCharge need not repeat it.
                kSetHandler.firstChargeWnd().see();
                return presentFirstCharge("layout/gift/first_gift", onFirstBuy);
            case GuanYu: return presentHeroPack();
            case FirstCard: return presentFirstCard();
            case LvBu: return presentLvBu();
            case LoginAward: return presentLoginAward();
            default: return presentFreeVip();
        }
    }

    void presentFirstCard() {
        present("layout/gift/subject_firstcard", [] { showGiftWnd(EGiftTab::FirstCard); });
        fillAwards(get("awards"), kVipBaseTable->twoCard.firstAward, {.light = true});
    }

    void presentLvBu() {
        present("layout/gift/subject_lvbu", onLvBu);
        // Advertises the kLvBuPackLevel pack as long as it is still ahead, and after that the one
        // for kLastPackLevel.
        int level = kVipHandler.isLevelPackAhead(kLvBuPackLevel) ? kLvBuPackLevel : kLastPackLevel;
        get<Label>("level").setText(str("贵族", level, "礼包"));
        // Without a table row for the level, the awards are left as the layout has them.
        if (const VipLevelPack* pack = kxVipLevelPackTable.getRecord(level))
            fillAwards(get("awards"), pack->awardList, {.light = true});
        get<Button>("btnGo").setTitle(isAdvertisedPackDue() ? "去购买" : "前往");
    }

    void presentFreeVip() {
        present("layout/gift/subject_freevip", [] { showVipWnd(EVipTab::FreeVip); });
        Award diamonds{EResourceType::Money, static_cast<int>(EMoneyType::Diamond)},
            exp{EResourceType::Money, static_cast<int>(EMoneyType::VipExp)};
        // Adds up all rows into two totals: rows with 10 and 20 vipExp add 30 to the first. Awards
        // other than diamonds are left out of the sum.
        for (const auto& day : kxFreeVipTable) {
            exp.Count += day.vipExp;
            for (const Award& award : day.awardList)
                if (award.Type == diamonds.Type && award.Id == diamonds.Id) diamonds.Count += award.Count;
        }
        fillAwards(get("awards"), std::array{exp, diamonds});
    }

    void presentLoginAward() {
        Panel& page = present("layout/gift/subject_login", [] { showActivityWnd(EActivityTab::LoginAward); });
        // The table's days count from 1, one for each cell in turn. Only a day's first award is
        // shown, and a cell whose day has no row or no award is not filled.
        for (int day = 1; kxItem * cell : getAll<kxItem>("award")) {
            const NoviceLogin* row = kxNoviceLogin7Table.getRecord(day++);
            if (row && !row->awardList.empty()) cell->refreshAward(row->awardList.front(), {.name = false});
        }
        markClaimedDays(page);
        // Belongs to the page, since the handler keeps a reference to it and the page is replaced
        // by the next poster.
        registerEvent(page, Event_Update_NoviceTask7Info, [&page] { markClaimedDays(page); });
    }

    static void markClaimedDays(Panel& page) {
        for (int day = 1; Node * card : page.getAll("day")) {
            bool taken = kNoviceTaskHandler.isLoginAwardGetted(day);
            // The name carries the day, so the third card greys its "award3". The increment sits
            // here because isLoginAwardGetted above still needs the current day; moving it up
            // would shift the marks by one.
            kx::get(*card, str("award", day++)).setGrey(taken);
            kx::get(*card, "taken").setVisible(taken);
        }
    }

    ESubjectType m_page{};
};

}  // namespace

// The starting page is worked out anew at each call, from what the player has bought by then.
void showSubjectWnd() { open<kxSubjectWnd>(firstPage()); }

}  // namespace kx
