/*
 * Shows the growth gifts on a poster with a countdown, a buy button and arrows to the neighbours.
 * refresh builds the poster and showGiftById fills it. An update of VipShopInfo fills it again for
 * the gift on display, so a gift that has left the list gives way to the first one remaining.
 * Turning plays the exit and then goes through refresh again with the neighbour's id.
 */
#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/vip.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/gift/openers.h"
#include "gamelogic/gift/poster_wnd.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/item.h"
#include "network/msg_pay.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

// Like fillAwards, but every award glows, precious or not.
void fillShiningAwards(Node& row, const std::vector<Award>& awards) {
    auto cells = getAll<kxItem>(row, "award");
    for (std::size_t i = 0; i < cells.size(); ++i) {
        // Cells without an award are hidden: with 4 cells and 2 awards, the last two disappear.
        // Awards beyond the last cell are not shown.
        cells[i]->setVisible(i < awards.size());
        if (i >= awards.size()) continue;
        CellView cell = view(awards[i]);
        cell.light = true;
        cells[i]->refresh(cell);
    }
    arrange(row);
}

// The growth gifts that are on offer, one at a time. It closes when the last one is bought.
class kxGiftGrowthMainWnd : public PosterWnd {
public:
    static constexpr WndDesc desc{.layout = kLayout, .kind = EWinType::Pop_OnlyDark, .name = "wndMainGiftGrowth"};
    kxGiftGrowthMainWnd() {
        registerEvent(*this, Event_Update_VipShopInfo, [this] { showGiftById(m_gift.GoodsId); });
        eachSecond(*this, [this] { refreshTime(); });
    }

    void refresh(int goodsId) {
        // The button reads m_gift when it is tapped, so it buys the gift on display, which need
        // not be the one asked for here.
        Panel& page = present("layout/gift/giftgrowth", [this] { kxChannelUtil_Pay::onPay(m_gift.GoodsId); });
        page.get<Button>("btnLeft").onTap([this] { turn(-1); });
        page.get<Button>("btnRight").onTap([this] { turn(1); });
        showGiftById(goodsId);
    }

    void onClose() override {
        leave(kExitSeconds, [this] { hide(); });
    }

private:
    static constexpr double kExitSeconds = 0.5;

    // checkGrowthGift tests this flag, so clearing it keeps the window from opening again for the
    // same activation.
    void onShow() override { kVipHandler.bnewGrowGift = false; }
    void fetch() override { send(GS_Pay_VipShopInfo_Req{}); }

    // Shows the first gift if this one is not on offer.
    void showGiftById(int goodsId) {
        // Updates can arrive while there is no poster, and the nodes filled below belong to it.
        if (!poster()) return;
        m_gifts = kVipHandler.getGrowthGiftList(EGiftGoodsType::Growth);
        if (m_gifts.empty()) return hide();
        const TimedGift* wanted = findGoods(m_gifts, goodsId);
        // Copied rather than pointed to, because the next update assigns m_gifts anew and would
        // leave a pointer dangling.
        m_gift = wanted ? *wanted : m_gifts.front();
        get("arrows").setVisible(m_gifts.size() > 1);
        get<Label>("name").setText(kxVipShopTable.getGoodsName(m_gift.GoodsId));
        get<Button>("btnGo").setTitle(priceText(m_gift.Price));
        fillShiningAwards(get("awards"), kxVipShopTable.getGoodsAwardList(m_gift.GoodsId));
        refreshTime();
    }

    void refreshTime() {
        if (!poster()) return;
        // From zero downwards the countdown is blank and the gift can no longer be bought.
        double left = m_gift.ExpireTm - kTimeHandler.getServerTime();
        get<Label>("time").setText(left > 0 ? "礼包倒计时:" + kxUtil::SprintfHHMMSSNo24(left) : "");
        get<Button>("btnGo").setEnabled(left > 0);
    }

    void turn(int by) {
        // findGoods returns a pointer into m_gifts, so subtracting data() gives the index. Adding
        // count before the modulo keeps a step to the left from going negative: with 3 gifts and
        // index 0, (0 - 1 + 3) % 3 is 2, the last gift.
        auto count = std::ssize(m_gifts), shown = findGoods(m_gifts, m_gift.GoodsId) - m_gifts.data();
        int next = m_gifts[static_cast<std::size_t>((shown + by + count) % count)].GoodsId;
        // The id is captured instead of the index, since m_gifts may be filled anew while the exit
        // plays.
        leave(kExitSeconds, [this, next] { refresh(next); });
    }

    std::vector<TimedGift> m_gifts;
    TimedGift m_gift;  // the gift on display
};

}  // namespace

void showGiftGrowthMainWnd(int goodsId) { open<kxGiftGrowthMainWnd>(goodsId); }

void checkGrowthGift() {
    if (kVipHandler.bnewGrowGift) showGiftGrowthMainWnd(kVipHandler.newGrowGiftId);
}

}  // namespace kx
