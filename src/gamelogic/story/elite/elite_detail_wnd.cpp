/*
 * Shows one elite level with its drops, costs and attempts left today, and starts a fight or a
 * sweep. Both check the stamina first and the attempts second; when no attempts are left, buying
 * more is offered and no request is sent. The window never changes the counts itself but redraws
 * when Event_Update_ForceElite arrives.
 */
#include "gamecore/event.h"
#include "gamecore/player/force_elite.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/force.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/wnd_scene.h"
#include "gamelogic/story/openers.h"
#include "network/msg_story.h"

namespace kx {
namespace {

// DailyCount is what today allows and CombatCount what is used: 3 allowed and 1 used leave 2.
int leftToday(int level) {
    auto today = kForceEliteHandler.getForceEliteLevelInfo(level);
    return today.DailyCount - today.CombatCount;
}

// Widened before multiplying, so that the product is computed in 64 bits.
std::int64_t staminaFor(int fights) { return std::int64_t(fights) * kForceEliteBaseTable->constTili; }

// Offers more attempts only if the diamonds suffice and the day's purchases, which depend on the
// VIP level, are not used up.
void buyFights(int level, Shortage shortage) {
    if (shortOfDiamonds(kForceEliteBaseTable->buyCost, shortage)) return;
    AttemptOffer more = kForceEliteHandler.getForceEliteLevelInfo(level).more(g_Self.getVipLevel());
    if (!refuse(more.left() == 0, "今日购买已达上限")) showBuyCombatWnd(EBuyType::E_ForceElite, more, level);
}

bool noneLeft(int level, Shortage shortage = Shortage::Go) {
    return refuse(leftToday(level) < 1, [=] { buyFights(level, shortage); });
}

}  // namespace

// The stamina is checked for all the fights together. The shortage argument matters only if
// attempts must be bought and diamonds are lacking.
void sweepElite(int level, int count, Shortage shortage) {
    if (shortOfTili(staminaFor(count)) || noneLeft(level, shortage)) return;
    send(GS_ForceElite_SaoDang_Req{.LevelId = level, .Count = count});
}

// The pop-up of an elite level, which can be fought or, once passed, swept a limited number of times a day.
class kxForceEliteDetailWnd : public kxBaseWnd {
public:
    static constexpr WndDesc desc{
        .layout = "layout/story/forceelite_detail", .kind = EWinType::Pop_OnlyDark, .onNewData = OnNewData::Close};
    kxForceEliteDetailWnd();
    void refresh(const ForceEliteLevel&);

private:
    void onFight();
    const ForceEliteLevel* m_record = nullptr;
};

void showForceEliteDetailWnd(const ForceEliteLevel& level) { open<kxForceEliteDetailWnd>(level); }

kxForceEliteDetailWnd::kxForceEliteDetailWnd() {
    get<Button>("btnFight").onTap([this] { onFight(); });
    get<Button>("sweepOnce").onTap([this] { sweepElite(m_record->id, 1, Shortage::Go); });
    // With no attempts left the stamina cost is 0, so the tap leads to the purchase of attempts.
    get<Button>("sweepAll").onTap([this] { sweepElite(m_record->id, leftToday(m_record->id), Shortage::Go); });
    get<Button>("add").onTap([this] { buyFights(m_record->id, Shortage::Go); });
    registerEvent(*this, Event_Update_ForceElite, [this] {
        if (m_record) refresh(*m_record);
    });
    // The answer opens the line-up before it posts this event, so the pop-up goes away once its
    // successor is there.
    registerEvent(*this, Event_GS_ForceElite_FightPreview_Ack, [this] { hide(); });
}

void kxForceEliteDetailWnd::refresh(const ForceEliteLevel& level) {
    // Keeps a pointer, not a copy, for the taps and later redraws: the record must outlive the
    // window.
    m_record = &level;
    int left = leftToday(level.id), allowed = kForceEliteHandler.getForceEliteLevelInfo(level.id).DailyCount;
    get<Label>("title").setText(str(levelLabel(level.id), ' ', level.name));
    get<Label>("desc").setText(level.desc);
    get<Label>("uses").setText(str("今日剩余次数：", left, '/', allowed));
    get<Label>("costOnce").setText(str(staminaFor(1)));
    get<Label>("costFight").setText(str(staminaFor(1)));
    // With no attempts left this shows the cost of one fight instead of 0.
    get<Label>("costAll").setText(str(staminaFor(std::max(left, 1))));
    fillAwards(get("awards"), level.awards(), {.name = false});
    get("chance").setVisible(std::ranges::any_of(level.awardList, [](const Drop& drop) { return drop.Chance < 1; }));
    arrange(get("drops"));
    bool sweeps = kForceEliteHandler.getForceEliteCanFightSweep(level.id).sweep;
    get("sweeps").setVisible(sweeps);
    get("hint").setVisible(!sweeps);
    arrange(get("buttons"));
}

// Only asks for the preview; the fight itself starts later, from the line-up.
void kxForceEliteDetailWnd::onFight() {
    if (shortOfTili(staminaFor(1)) || noneLeft(m_record->id)) return;
    send(GS_ForceElite_FightPreview_Req{.LevelId = m_record->id});
}

}  // namespace kx
