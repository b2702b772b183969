/*
 * Runs the wheel of one city: a start request is sent, the answer names a slot, and toTurnOne()
 * moves a light there before the result is told. The stored VisitDetail is already new when the
 * wheel starts, so m_city keeps the drawn state until refreshChange() copies the new one.
 * Meanwhile m_spin holds the answer, whose awards are applied when the run ends or is cut short.
 * While m_turning is set, the wrapped buttons, onClose() and follow() do nothing.
 */
#include "gamelogic/visit/story_wnd.h"

#include "gamecore/bubble.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/vip.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/item.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/progress.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/visit/city_look.h"
#include "gamelogic/visit/openers.h"
#include "network/msg_visit.h"
#include "platform/sys/random.h"

namespace kx {
namespace {

// The dot in 30. makes the division floating; with two integers kBurst would be 0 instead of about
// 0.37.
constexpr double kNextSlot = 0.01, kGlowFades = 0.6, kHold = 1, kBurst = 11 / 30.;  // seconds
constexpr double kFullestPercent = 99.9;
constexpr double kAfterglow = 40;  // the opacity that a slot's light keeps once the run has passed it

CellView mystery() { return {.icon = "image/icon/item/wenhao.png", .frame = "image/visit/frame_6.png"}; }

// Null for the slot of a special event.
const VisitAward* awardAt(int cityId, int slot) {
    const VisitCity* city = kxVisitTable.getRecord(cityId);
    const VisitOrder* order = kxVisitOrderTable.getRecord(cityId);
    if (!city || !order) return nullptr;
    // Slots count from one and the order list from zero, so slot 1 reads entry 0. The entry names
    // an award within the city's set, and at() throws for a slot that the list does not have.
    return kxVisitAwardTable.getRecord(city->setId, order->s.at(static_cast<std::size_t>(slot) - 1));
}

}  // namespace

kxVisitStoryWnd::kxVisitStoryWnd() {
    // Wraps an action so that a tap during a run is dropped. The flag is read at the time of the
    // tap, not when the button is set up.
    auto unlessTurning = [this](Button& button, std::function<void()> act) {
        button.onTap([this, act] {
            if (!m_turning) act();
        });
    };
    unlessTurning(get<Button>("btnStart"), [this] { onStart(); });
    unlessTurning(get<Button>("btnAdd"), [this] { onAdd(); });
    unlessTurning(get<Button>("btnChange"), [this] { onClose(); });
    for (std::size_t i = 0; i < m_opponents.size(); ++i)
        unlessTurning(kx::get<Button>(*m_opponents[i], "btnTrigger"), [this, i] { onTrigger(i); });
    registerEvent(*this, Event_Update_Money, [this] { refreshVisitCount(); });
}

void kxVisitStoryWnd::onClose() {
    // Checked here too, since closing can be asked for by other ways than the wrapped button.
    if (m_turning) return;
    showVisitWnd();
    hide();
}

// A spin's answer may have been lost with the connection. The city's record comes only with this answer.
void kxVisitStoryWnd::startAnew() { send(GS_Visit_Data_Req{.VisitId = m_city.VisitId}); }

// ---- Drawing ----

void kxVisitStoryWnd::refresh() {
    // Ends a running spin first, so that its awards are applied and m_turning is cleared before
    // the city is drawn.
    stopSteps(m_wheel);
    refreshChange();
    refreshSlots();
    tell("", "当前城市一片祥和");
    // The offer to move on needs a next city in the table, so the last city never makes it.
    if (m_city.Star >= kVisitStars && kxVisitTable.getRecord(m_city.VisitId + 1))
        showMessageBoxWnd(
            "恭喜主公！当前城市已达成三星通关，是否前往下一个城市进行探索？", [this] { onClose(); }, "下一个城市");
}

void kxVisitStoryWnd::follow() {
    // During a run the stored data already contains the outcome, and drawing it would give the
    // result away. The run calls refreshChange() itself when it is over.
    if (isShow() && !m_turning) refreshChange();
}

void kxVisitStoryWnd::refreshSlots() {
    int number = 0;
    for (Node* slot : m_slots) {
        kx::get(*slot, "light").setVisible(false);
        auto& cell = kx::get<kxItem>(*slot, "item");
        cell.setItemTouch(ItemTouch::Tap);
        // The number goes up for each slot, special ones included, to stay in step with the
        // positions that awardAt() expects.
        if (const VisitAward* row = awardAt(m_city.VisitId, ++number)) {
            CellView look = view(row->award, {.name = false});
            look.frame = str("image/visit/frame_", row->color, ".png");
            cell.refresh(look);
        } else {
            cell.refresh(mystery());
            cell.onTap([] { g_Bubble.bubbleInfo("神秘事件。"); });
        }
    }
}

void kxVisitStoryWnd::refreshChange() {
    // Without stored data the last drawn city stays in use.
    if (auto detail = gameData<VisitDetail>()) m_city = *detail;
    if (const VisitCity* city = kxVisitTable.getRecord(m_city.VisitId))
        showVisitCity(get("layerCity"), *city, m_city.Star);
    get<Bar>("progress").setPercent(percentOf(m_city.VisitTotal, m_city.VisitMax, kFullestPercent));
    get<Label>("lbProgress")
        .setText(m_city.isExplored() ? "城市寻访已满，继续寻访不会增加探索度"
                                     : str(m_city.VisitTotal, '/', m_city.VisitMax));
    refreshVisitCount();
    refreshOpponents();
}

void kxVisitStoryWnd::refreshOpponents() {
    std::vector<VisitOpponent> found = m_city.opponents();
    for (std::size_t i = 0; i < m_opponents.size(); ++i) {
        Node& place = *m_opponents[i];
        // The n-th opponent found takes the n-th place. With one found and not yet beaten, the
        // first place shows its button and the others are marked unknown.
        const VisitNpc* npc = i < found.size() ? kxVisitNpcTable.getRecord(found[i].NpcId) : nullptr;
        // A result other than Fail counts as beaten, so Fail also stands for an opponent who has
        // not been fought yet.
        bool beaten = npc && found[i].Result != EBattleResult::Fail;
        kx::get(place, "btnTrigger").setVisible(npc && !beaten);
        kx::get(place, "spriteClaimed").setVisible(beaten);
        kx::get(place, "lbUnknown").setVisible(!npc);
        auto& cell = kx::get<kxItem>(place, "item");
        bool known = npc && !npc->awardList.empty();
        cell.refresh(known ? view(npc->awardList.front(), {.name = false}) : mystery());
        cell.setItemTouch(known ? ItemTouch::Tap : ItemTouch::None);
        cell.setGrey(beaten);
    }
}

void kxVisitStoryWnd::refreshVisitCount() {
    get<Label>("lbCount").setText(str(kMoneyHandler.count(EMoneyType::Visit)));
}

void kxVisitStoryWnd::tell(const std::string& title, const std::string& text) {
    get<Label>("lbStoryTitle").setText(title);
    get<Label>("lbStory").setText(text);
    get("hint").setVisible(title.empty());
    get("layerResult").setVisible(false);
}

// ---- Spinning ----

void kxVisitStoryWnd::onStart() {
    if (!m_city.isExplored() || !m_warnsWhenExplored) return spin();
    showMessageNewBoxWnd(
        "当前城市寻访已满，继续寻访不会增加探索度，是否继续寻访？", "", [this] { spin(); }, "确定",
        [this] { m_warnsWhenExplored = false; }, "不再提示");
}

void kxVisitStoryWnd::spin() {
    // With no visits left, a tap on start offers to buy some and sends no spin.
    if (kMoneyHandler.count(EMoneyType::Visit) <= 0) onAdd();
    else send(GS_Visit_Start_Req{.VisitId = m_city.VisitId});
}

void kxVisitStoryWnd::onAdd() {
    if (kxVipTable.getRecord(g_Self.getVipLevel())) showItemBatchWnd(EBatchType::E_Visit, 1);
}

void kxVisitStoryWnd::toTurnOne(const Answer& spin) {
    stopSteps(m_wheel);  // ends a spin that is still running and applies its awards
    // Must follow stopSteps(): the end of the old run calls m_spin.finish(), which would otherwise
    // apply the new answer before its wheel has turned.
    m_spin.keep(spin);
    int slot = spin.get<int>("Index"), slots = static_cast<int>(m_slots.size());
    // With no wheel to watch or no such slot, the awards are applied at once and the city is
    // redrawn without a run.
    if (!isShow() || slot < 1 || slot > slots) {
        m_spin.finish();
        return refreshChange();
    }

    Steps way;
    // The result lies between 1 and the number of slots. With 12 slots, going from 10 to 2 gives
    // (2 - 10 + 11) % 12 + 1 = 4 steps, over 11, 12 and 1. From 3 to 3 it gives 11 % 12 + 1 = 12.
    int distance = (slot - m_lastSlot + slots - 1) % slots + 1;  // the same slot again is a full turn
    // Step 0 lights the slot where the last run stopped, so the trail starts there.
    for (int step = 0; step <= distance; ++step) {
        Node& light = kx::get(*m_slots[static_cast<std::size_t>((m_lastSlot - 1 + step) % slots)], "light");
        way.wait(kNextSlot).call([&light, lands = step == distance] {
            light.setVisible(true);
            light.setOpacity(255);
            // On a full turn the landing slot is also the starting one, and its fade from step 0
            // may still be running. Stopping it keeps the light at full strength.
            if (lands) stopSteps(light);
            else play(light, steps().fadeTo(kAfterglow, kGlowFades));
        });
    }
    // The awards are copied into the step, which runs after this method has returned. finish()
    // comes before refreshChange() so that the counts drawn include them, and showSpin() comes
    // last because it reads the refreshed m_city.
    way.wait(kHold).call([this, slot, awards = spin.get<std::vector<Award>>("AwardList")] {
        m_spin.finish();
        refreshChange();
        showSpin(slot, awards);
    });
    for (int i = 0; i < slots; ++i) m_slots[static_cast<std::size_t>(i)]->setOrder(i + 1 == slot);
    m_lastSlot = slot;
    m_turning = true;
    get("btnStart").setGrey(true);
    endWithWnd(m_wheel);
    // Runs when the steps are through and also when stopSteps() cuts them short, in which case
    // finish() here applies the awards. The weak reference covers an end that comes after the
    // window is gone.
    play(m_wheel, way.atEnd([self = Weak(this)] {
        if (!self) return;
        self->m_turning = false;
        self->get("btnStart").setGrey(false);
        self->m_spin.finish();
    }));
}

void kxVisitStoryWnd::showSpin(int slot, const std::vector<Award>& awards) {
    // A slot without an award row is treated as a special event, and the opponent it brought is
    // looked up in m_city.
    if (!awardAt(m_city.VisitId, slot)) {
        tell("", "发现特殊事件");
        return playEffect();
    }
    if (const VisitStory* story = kxVisitStoryTable.getRecord(randomBetween(1, kxVisitStoryTable.size())))
        tell(story->name, story->desc);
    if (awards.empty()) return;
    get("layerResult").setVisible(true);
    get<kxItem>("resultItem").refreshAward(awards.front(), {.name = false, .number = false});
    get<Label>("lbResultCount").setText(str('+', awards.front().Count));
    get<Label>("lbResultExplore").setText(m_city.isExplored() ? "探索度已满" : "探索度+1");
}

// ---- Opponents ----

void kxVisitStoryWnd::playEffect() {
    std::size_t found = m_city.opponents().size();
    // The newest opponent is taken to be the last in the list, so the count leads to its place:
    // with 2 found, index 1 bursts. A count of zero or beyond the places plays nothing.
    if (found < 1 || found > m_opponents.size()) return;
    auto& burst = kx::get<kxUIAnimation>(*m_opponents[found - 1], "effectBurst");
    burst.setVisible(true);
    burst.setAnimation("animation", false);
    playScene(burst, steps().wait(kBurst).call([this, found] {
        showMessageBoxWnd("发现特殊事件，是否前往查看！", [this, found] { onTrigger(found - 1); }, "前往查看");
    }));
}

void kxVisitStoryWnd::onTrigger(std::size_t opponent) {
    std::vector<VisitOpponent> found = m_city.opponents();
    // Looks the opponent up again at the time of the tap. An index past the list, or an opponent
    // already beaten, sends nothing.
    if (opponent < found.size() && found[opponent].Result == EBattleResult::Fail)
        send(GS_Visit_FightPreview_Req{.VisitId = m_city.VisitId, .NpcId = found[opponent].NpcId});
}

void showVisitStoryWnd() { open<kxVisitStoryWnd>(); }

}  // namespace kx
