/*
 * Takes a draw from the press of a button to its result. A press goes through onBar, which starts
 * the pause and then sends the request, asks first or offers tokens. The answer comes back as
 * Event_BarDraw_Ack, and onBarDrawAck plays the animation before it hands the awards to the result
 * window. The pages of the tabs call back into this window for their background, currency and draw
 * buttons. One countdown, barTmCool, serves every registered button, so a press of one greys the
 * others too.
 */
#include "gamelogic/bar/bar_wnd.h"

#include "gamecore/backdrop.h"
#include "gamecore/bubble.h"
#include "gamecore/player/bar.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/operate.h"
#include "gamelogic/bar/bar_parts.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/shared/broadcast.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/money_panel.h"
#include "gamelogic/shared/staging.h"
#include "gamelogic/shared/wnd_scene.h"
#include "network/msg_operate.h"

namespace kx {
namespace {

constexpr int kPause = 3;  // seconds between two draw presses

// The animation of a draw. Its light stays blue without a hero, turns purple for one, and gold for the top rarity.
struct DrawAnimation {
    std::string_view clip;
    double burst;  // seconds from the start until the light bursts
};
// Together with kAfterBurst the waits come to about 1.17 s without a hero, 2.33 s with one and
// 3.33 s for the top rarity.
constexpr DrawAnimation kNoHero{"animation1", 16 / 30.}, kHero{"animation2", 1.7}, kTopHero{"animation3", 2.7};
constexpr double kAfterBurst = 19 / 30.;

// An unknown hero still counts as B, so a hero of whatever kind gives at least kHero. A single S
// among ten awards is enough for kTopHero.
DrawAnimation animationFor(const std::vector<DrawnAward>& awards) {
    ERarityType best{};
    for (const Award& award : awards)
        if (award.Type == EResourceType::Hero) best = std::max(best, drawnRarity(award.Id));
    return best == ERarityType::S ? kTopHero : best >= ERarityType::B ? kHero : kNoHero;
}

std::string keyOf(EBarTab tab) { return str("tab", static_cast<int>(tab)); }

// Normal and Friend are open in every case, which is why refresh can fall back to Normal.
bool bopen(EBarTab tab) {
    if (tab == EBarTab::Time) return kOperateHandler.getTimeHeroCount() > 0;
    return tab != EBarTab::Country || kBarHandler.pool(EBarType::Country);
}

}  // namespace

kxBarWnd::kxBarWnd() {
    std::vector<Tab> tabs;
    // The casts between the two enums need these three pools to have the same numbers in EBarType
    // and EBarTab.
    for (EBarType type : {EBarType::Normal, EBarType::Friend, EBarType::Country}) {
        auto tab = static_cast<EBarTab>(type);
        tabs.push_back({.key = keyOf(tab),
                        .page = [this, type](Node& layer, Button&) { return createBarPoolPage(layer, *this, type); },
                        .bopen = [tab] { return bopen(tab); },
                        .dot = [type] { return kBarHandler.hasGift(type); }});
    }
    tabs.push_back({.key = keyOf(EBarTab::Time),
                    .page = [this](Node& layer, Button&) { return createBarTime(layer, *this); },
                    .bopen =
                        [this] {
                            if (!bopen(EBarTab::Time)) return false;
                            // The exchange limits this to one request per opening, and onHide arms
                            // it again. While the tab is closed the flag stays set, so the request
                            // is still to come.
                            if (std::exchange(needReq, false)) send(GS_Operate_Data_Req{});
                            return true;
                        },
                    .dot = [] { return hasAnyTimeHeroGift(); }});
    initTab(std::move(tabs));

    eachSecond(*this, [this] {
        if (barTmCool > 0) pauseDraws(barTmCool - 1);
    });
    registerEvent(*this, Event_BarDraw_Ack, [this] { onBarDrawAck(); });
    for (GameEvent event : {Event_Update_Bar, Event_Update_Money, Event_Update_Operate})
        registerEvent(*this, event, [this] {
            // Unlike the answer to a draw, these events are ignored while the window is hidden.
            if (isShow()) onUpdateAck();
        });
}

void kxBarWnd::refresh(EBarTab tab) {
    refreshTabVisible();
    if (m_strip.selectTab(keyOf(tab))) return;
    // The window stays on its last tab, unless that has closed as well.
    if (!m_strip.selectTab(std::string(m_strip.currTab()))) selectTab(keyOf(EBarTab::Normal));
}

void kxBarWnd::onShow() {
    m_marqueePause.emplace();
    g_Audio.playSound("audio/sound/pub_show.mp3");
}

void kxBarWnd::onHide() {
    m_marqueePause.reset();
    needReq = true;
}

void kxBarWnd::fetch() {
    if (!needReq) send(GS_Operate_Data_Req{});
}

// A button that is added during a pause starts out grey. The references are weak because a button
// may be destroyed before this window; pauseDraws skips those that are gone.
void kxBarWnd::addDrawButton(Button& button) {
    button.setEnabled(barTmCool == 0);
    m_drawButtons.emplace_back(&button);
}

void kxBarWnd::pauseDraws(int seconds) {
    barTmCool = seconds;
    for (auto& button : m_drawButtons)
        if (button) button->setEnabled(seconds == 0);
}

void kxBarWnd::setScene(int sceneId) {
    // Pages set their scene on each update, so an unchanged one must not rebuild the backdrop.
    if (std::exchange(m_scene, sceneId) == sceneId) return;
    Node& place = get("nodeScene");
    place.removeChildren();
    place.emplace<Backdrop>(sceneId).setCascade(true);
}

void kxBarWnd::setBarTabMoney(EMoneyType token) { moneyPanel.setMoneyTypeList({token, EMoneyType::Diamond}); }

void kxBarWnd::refreshTabVisible() {
    for (EBarTab tab : {EBarTab::Country, EBarTab::Time}) get(keyOf(tab)).setVisible(bopen(tab));
    arrange(get("tabs"));
}

void kxBarWnd::onUpdateAck() {
    refreshTabVisible();
    onData();
}

void kxBarWnd::onBar(EBarType type, int count) {
    if (barTmCool > 0) return;
    // The pause starts before the checks, so a press that ends in a toast or an offer uses it up
    // as well.
    pauseDraws(kPause);
    if (type != EBarType::Friend && !kBarHandler.pool(type)) return;  // a friend draw needs no record

    const BarPoolRules& rules = *barPoolRules(type);
    std::int64_t missing = count * rules.price - kMoneyHandler.count(rules.token);
    // A free draw covers a single draw only. With a price of 1 and 7 tokens, ten draws leave 3
    // missing, and those 3 are offered.
    if (missing > 0 && !(count == 1 && kBarHandler.hasFreeDraw(type))) {
        if (rules.exchange) offerTokens(rules.token, *rules.exchange, static_cast<int>(missing));
        else g_Bubble.bubbleInfo("友情点不足");
    } else if (count == kTenDraw && rules.exchange && kSetHandler.getChoukaNotifyState()) {
        // Its confirm button calls drawFromBar directly, so the pause that began above does not
        // block the draw.
        showBarTenNotifyWnd(type);
    } else {
        drawFromBar(type, count);
    }
}

void kxBarWnd::onBarDrawAck() {
    // The awards are copied, so the result stays that of this draw even if the handler's list
    // changes during the animation.
    auto showResults = [this, awards = kBarHandler.AwardList] {
        m_drawStage.setVisible(false);
        onUpdateAck();
        showBarResultWnd(awards);
        m_marqueePause.reset();
        // Released only after the result window has taken its own DrawSecret, so that there is no
        // gap between the two.
        m_drawSecret.reset();
    };
    if (isBarResultShown()) return showResults();  // drawing again skips the animation

    m_drawSecret.emplace();
    DrawAnimation animation = animationFor(kBarHandler.AwardList);
    playScene(m_drawStage,
              steps()
                  .show()
                  .call([this, animation] {
                      m_drawEffect.setAnimation(animation.clip, false);
                      g_Audio.playSound("audio/sound/pub.mp3");
                  })
                  .start(steps().fadeIn(0.25))
                  .wait(animation.burst)
                  .call([] { g_Audio.playSound(AudioDefine::UI_BAR_OPEN); })
                  .wait(kAfterBurst),
              showResults);
}

kxBaseWnd& showBarWnd(EBarTab tab) { return open<kxBarWnd>(tab); }

}  // namespace kx
