/*
 * Shows one elite chapter at a time, with arrows to its neighbours, its road and its chests. Every
 * change of chapter goes through gotoForceElite, which draws everything from the handler. The
 * update event calls it again for the same chapter, so new results and claims appear without
 * moving the player.
 */
#include "gamelogic/story/elite/elite_wnd.h"

#include "gamebase/fill_text.h"
#include "gamebase/text_util.h"
#include "gamecore/event.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/tables/force.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/story/openers.h"
#include "network/msg_story.h"
#include "platform/stage.h"

namespace kx {

void showForceEliteWnd() { open<kxForceEliteWnd>(); }
static const Destination kElite({"forceelite"}, showForceEliteWnd);

kxForceEliteWnd::kxForceEliteWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    get<Button>("btnLeft").onTap([this] { gotoForceElite(m_forceId - 1); });
    get<Button>("btnRight").onTap([this] { onRight(); });
    for (const char* arrow : {"spriteLeft", "spriteRight"}) kxUIEffect::runFadeToAction(get(arrow));
    registerEvent(*this, Event_Update_ForceElite, [this] { gotoForceElite(m_forceId); });
}

// Starts at the current chapter, or the one before while the main story keeps it locked: a locked
// 4 gives 3, a locked 1 stays 1.
void kxForceEliteWnd::refresh() {
    int chapter = kForceEliteHandler.getCurForceEliteId();
    gotoForceElite(std::max(kForceEliteHandler.isForceUnLock(chapter) ? chapter : chapter - 1, 1));
}

void kxForceEliteWnd::onRight() {
    const ForceElite* next = kxForceEliteTable.getRecord(m_forceId + 1);
    if (!next) return;
    if (refuse(!kForceEliteHandler.isForceUnLock(next->id), fillText("通过主线第%d章解锁", next->mainId))) return;
    if (!refuse(next->id > kForceEliteHandler.getCurForceEliteId(), "通过本章节后开启")) gotoForceElite(next->id);
}

void kxForceEliteWnd::gotoForceElite(int chapter) {
    const ForceElite* row = kxForceEliteTable.getRecord(chapter);
    if (!row) return;
    // Set only once the record is found, so onBox can use the record of m_forceId without a check.
    m_forceId = chapter;
    Node &left = get("btnLeft"), &right = get("btnRight");
    left.setVisible(chapter > 1);
    right.setVisible(chapter < kxForceEliteTable.size());
    // Grey under the same two conditions that make onRight refuse with a message.
    right.setGrey(chapter >= kForceEliteHandler.getCurForceEliteId() || !kForceEliteHandler.isForceUnLock(chapter + 1));
    setDot(left, kForceEliteHandler.hasForceEliteLeftNotify(chapter));
    setDot(right, kForceEliteHandler.hasForceEliteRightNotify(chapter));
    get<Label>("title").setText(fillText("第%s章", kxUtil::getNumberBig(chapter)));
    m_panel.refresh(*row);
    m_chests.refresh(kForceEliteHandler.getPassLevelsByForceEliteId(chapter), row->levelNum,
                     kForceEliteHandler.getForceEliteAwardByLevelId(chapter));
}

// The index counts from 1. After a claim at 10.0, a tap on the same box at 10.5 is ignored if it
// is no longer claimable, and one at 11.5 shows its awards; another box shows them at once.
void kxForceEliteWnd::onBox(int index) {
    constexpr double kDoubleTap = 1;  // A second tap this soon after a claim asks for no preview.
    double now = stage().now();
    if (boxState(kForceEliteHandler.getForceEliteAwardByLevelId(m_forceId), index) == ECommonState::YES) {
        m_claimed = index;
        m_claimedAt = now;
        send(GS_ForceElite_LevelAward_Req{.ForceId = m_forceId, .Index = index});
    } else if (index != m_claimed || now - m_claimedAt > kDoubleTap) {
        showOnlineAwardWnd(kxForceEliteTable.getRecord(m_forceId)->awardList[index - 1]);
    }
}

}  // namespace kx
