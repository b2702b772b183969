/*
 * Offers awards in exchange for season points, with one card for each row of the exchange table.
 * The constructor writes what follows from the table alone and binds the buttons once; refresh
 * writes what depends on the level, the tier, the points and the reminders. A tap goes to onScore,
 * which checks the data of that moment before it sends the request. Cards are found by name
 * through the row's index, so the layout needs a node for each index in the table.
 */
#include "gamebase/fill_text.h"
#include "gamecore/tables/data_config.h"
#include "gamelogic/overlord/openers.h"
#include "gamelogic/overlord/overlord_parts.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/claim.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_overlord.h"
#include "platform/draw/label.h"

namespace kx {
namespace {

void onScore(const OverlordExchange& row) {
    OverlordScoreInfo score = kOverlordHandler.info()->ScoreInfo;
    // The checks stop at the first that refuses, so the player sees one reason: the tier comes
    // before the exchange limit, and the limit before the points.
    if (refuse(!kOverlordHandler.isOverlordActive(), "请先激活帝王") ||
        refuse(exchangesLeft(score, row) == 0, "兑换次数已超过上限，无法兑换") ||
        refuse(score.Score < row.score, "积分不足"))
        return;
    send(GS_Overlord_Exchange_Req{row.index});
}

// Exchanges season points for fragments, for players who hold the emperor tier.
class kxOverlordWnd_Score : public LayoutPage {
public:
    kxOverlordWnd_Score(Node& layer, const std::function<void()>& onReminder)
        : LayoutPage(layer, "layout/overlord/exchange") {
        get<Button>("btnKing").onTap([] {
            // With the tier active the tap ends in the notice and the purchase window stays
            // closed.
            if (!refuse(kOverlordHandler.isOverlordActive(), "已激活")) showOverlordActiveWnd();
        });
        for (const OverlordExchange& row : kxOverlordExchangeTable) {
            Node& card = cardOf(row);
            // Guards front(), which needs a list that is not empty; the card shows the first award
            // only.
            if (!row.awardList.empty()) {
                const Award& award = row.awardList.front();
                kx::get<Label>(card, "name").setText(describe(award.Type, award.Id).name);
                kx::get<kxItem>(card, "item").refreshAward(award, {.name = false});
            }
            kx::get<Label>(card, "limit").setText(fillText("【帝王】%d级开启", row.unlockLvl));
            auto& exchange = kx::get<Button>(card, "btnScore");
            exchange.setTitle(fillText("%d积分", row.score));
            // Refers to the table's own row, not a copy, so the table has to stay in place as long
            // as the page.
            exchange.onTap([&row] { onScore(row); });
            // The callback is copied because the constructor's parameter is a reference that may
            // not last until a tap.
            kx::get<Button>(card, "btnTishi").onTap([&row, onReminder] {
                // Switched before the callback runs, so that the redraw it starts sees the new
                // state.
                kOverlordHandler.setReminder(row.index, !kOverlordHandler.isReminderOn(row.index));
                onReminder();
            });
        }
    }

    void refresh() override {
        const OverlordInfo info = *kOverlordHandler.info();
        bool active = kOverlordHandler.isOverlordActive();
        get<Label>("seasonLevel").setText(str("Lv.", info.LevelInfo.Level));
        get<Label>("score").setText(str(info.ScoreInfo.Score));
        get<Button>("btnKing").setTitle("激活帝王");
        showInstead(get<Button>("btnKing"), active ? "已激活" : "");
        get("kingGlow").setVisible(!active);
        for (const OverlordExchange& row : kxOverlordExchangeTable) {
            Node& card = cardOf(row);
            // The unlock text and the button take turns: with an unlock level of 40, level 39
            // shows the text and level 40 the button.
            bool open = info.LevelInfo.Level >= row.unlockLvl;
            kx::get(card, "limit").setVisible(!open);
            Node& exchange = kx::get(card, "btnScore");
            exchange.setVisible(open);
            exchange.setGrey(!active);
            setDot(exchange, kOverlordHandler.hasOverlordExchangeGiftByIndex(row.index));
            auto left = exchangesLeft(info.ScoreInfo, row);
            // Tests whether there is a number, not its size, so rows without a limit show nothing.
            kx::get<Label>(card, "left").setText(left ? str("可兑换", *left, '/', row.numLimit) : "");
            kx::get(card, "check").setVisible(kOverlordHandler.isReminderOn(row.index));
        }
    }

private:
    Node& cardOf(const OverlordExchange& row) { return get(str("exchange", row.index)); }
};

}  // namespace

std::unique_ptr<TabPage> createOverlordScore(Node& layer, std::function<void()> onReminder) {
    return std::make_unique<kxOverlordWnd_Score>(layer, onReminder);
}

}  // namespace kx
