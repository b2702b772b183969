// What the season sells: the emperor tier for money, and levels for diamonds.
#include "gamebase/fill_text.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/vip.h"
#include "gamelogic/overlord/openers.h"
#include "gamelogic/overlord/overlord_parts.h"
#include "gamelogic/pay/pay.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/grid.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/message_box.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_overlord.h"
#include "platform/sys/store.h"

namespace kx {
namespace {

// Sells the emperor tier and shows the total of its awards.
class kxOverlordActiveWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{.layout = "layout/overlord/overlord_active", .kind = EWinType::Pop_OnlyDark};

    kxOverlordActiveWnd() {
        kxUIEffect::createArrowMoveAction(get("arrow"), 5, 2);
        get<Button>("btnActive").onTap([this] { onActive(); });
        // Filled once, since the total over all levels comes from the table and does not depend on
        // the player's progress.
        m_awards.fill(tierAwards(true, 0, kxOverlordLevelAwardTable.size()), [](kxItem& cell, const Award& award) {
            cell.setItemTouch(ItemTouch::Tap);
            cell.refreshAward(award, {.name = false});
        });
        // The goods of a payment may come after the window was closed.
        registerEvent(*this, Event_Update_VipShopInfo, [this] {
            // Shop news can have other causes, so the season is requested again only while an
            // order from this window is pending.
            if (m_ordered) send(GS_Overlord_Data_Req{});
        });
        registerEvent(*this, Event_Update_Overlord, [this] {
            // Season data also arrives for other reasons; until the tier is active the order stays
            // pending.
            if (!kOverlordHandler.isOverlordActive()) return;
            m_ordered = false;
            // The player may have closed the window before the tier arrived.
            if (isShow()) hide();
        });
    }

    void refresh() {
        m_hero.refreshAvatar();
        // A missing goods row leaves the price empty.
        const VipGoods* goods = kxVipShopTable.getRecord(kOverlordHandler.info()->BaseInfo.GoodsId);
        get<Label>("price").setText(goods ? priceText(goods->price) : "");
    }

private:
    void onActive() {
        auto info = gameData<OverlordInfo>();
        if (!info) return;
        // With the tier already active there is nothing left to buy, so the tap closes the window
        // and starts no payment.
        if (kOverlordHandler.isOverlordActive()) return hide();
        // Set before the payment starts, so that news arriving during the call already finds the
        // order pending.
        m_ordered = true;
        kxChannelUtil_Pay::onPay(info->BaseInfo.GoodsId);
    }

    SeasonHero m_hero{get("seasonHero")};
    Grid<kxItem> m_awards{get("awards"), {.perLine = 5, .step = {112, 100}, .scale = 0.8}};
    // True from the start of a payment until the tier is active; closing the window does not reset
    // it.
    bool m_ordered = false;
};

// Sells season levels in three offers.
class kxOverlordLevelUpWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/overlord/overlord_levelup", .kind = EWinType::Pop_OnlyDark, .onNewData = OnNewData::Keep};

    kxOverlordLevelUpWnd() {
        // A purchase changes the level and the daily counts, so the open window redraws itself
        // with each update.
        registerEvent(*this, Event_Update_Overlord, [this] { refresh(); });
    }

    void refresh() {
        OverlordLevelInfo info = kOverlordHandler.info()->LevelInfo;
        get<Label>("use").setText(info.Level >= kxOverlordLevelAwardTable.size()
                                      ? useAfterLastAward()
                                      : "提升霸业等级，即可领取对应奖励并获得霸业积分");
        const auto& offers = info.BuyLevelList;
        // The first card takes the offer whose Index is 1, the second Index 2 and so on, whatever
        // the order of the list. The number rises inside the search, so a card hidden for lack of
        // an offer still uses up its number.
        for (int index = 1; Button * card : getAll<Button>("offer")) {
            auto offer = std::ranges::find(offers, index++, &OverlordLevelOffer::Index);
            card->setVisible(offer != offers.end());
            if (offer == offers.end()) continue;
            kx::get<Label>(*card, "levels").setText(str(offer->AddLevel));
            kx::get<Label>(*card, "gain").setText(fillText("+%d级", offer->AddLevel));
            // A limit of 0 leaves the text empty.
            kx::get<Label>(*card, "limit")
                .setText(offer->LimitNum ? fillText("每日仅限购买%d/%d次", offer->BuyCount, offer->LimitNum) : "");
            kx::get<Label>(*card, "price").setText(str(offer->Diamond));
            // Keeps a copy of the offer, as the iterator points into data local to this call.
            card->onTap([this, offer = *offer] { onUpgrade(offer); });
        }
    }

private:
    // The note that points need the emperor tier is added only for players without it.
    static std::string useAfterLastAward() {
        return str("等级奖励已到顶，继续提升只增加霸业积分与排名",
                   kOverlordHandler.isOverlordActive() ? "" : "；激活【帝王】后积分才能兑换");
    }
    // Checks the daily limit first, then the diamonds, and only then asks for consent, so the
    // player is not asked about a purchase that these checks would refuse.
    void onUpgrade(const OverlordLevelOffer& offer) {
        static constexpr std::string_view kWithoutAsking = "OverlordLevelUp";
        if (refuse(offer.soldOut(), "本档位今日购买次数已达上限,请选择其他进行购买~")) return;
        if (!kMoneyHandler.enough(EMoneyType::Diamond, offer.Diamond))
            return open<kxMessageNewBoxWnd>(std::string()).refreshUnDiamond(goToRecharge);
        // Holds just the index, by value, because the message box may call it after this method
        // has returned.
        auto buy = [index = offer.Index] { send(GS_Overlord_BuyLevel_Req{index}); };
        // The stored mark is one for all offers: once set, a tap on whichever card buys without a
        // question.
        if (store().get(kWithoutAsking) == "1") return buy();
        // The second choice in the box also buys; it differs only in setting the mark first.
        auto buyAndStopAsking = [buy] {
            store().set(kWithoutAsking, "1");
            buy();
        };
        showMessageNewBoxWnd(fillText("花费%d钻石提升%d级，是否继续提示？", offer.Diamond, offer.AddLevel), "", buy,
                             "提升等级", buyAndStopAsking, "不再提示");
    }

    // Closes this window and the season's window behind it, so that neither covers the
    // destination.
    static void goToRecharge() {
        kxLinkHelper::execLink("vip");
        hide<kxOverlordLevelUpWnd>();
        // The name has to match the one in the description of kxOverlordWnd; if they differ, that
        // window stays open.
        if (kxBaseWnd* season = kxWndScene::current().found("wndOverlord")) season->hide();
    }
};

}  // namespace

void showOverlordActiveWnd() { open<kxOverlordActiveWnd>(); }
void showOverlordLevelUpWnd() { open<kxOverlordLevelUpWnd>(); }

}  // namespace kx
