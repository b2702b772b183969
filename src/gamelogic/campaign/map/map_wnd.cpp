/*
 * Turns taps on the map into requests and the server's answers into walks of the figure. A tap
 * becomes a cell, and then either an event's own handling or a move request; nothing moves until
 * the answer's event calls moveStep, which hands over to the map panel. The panel calls back for
 * the camera, the transition and the refresh after each trigger step. Both sides read and change
 * the shared kCampaignHandler, whose map set must be filled before gotoForce runs.
 */
#include "gamelogic/campaign/map/map_wnd.h"

#include "gamebase/layout.h"
#include "gamecore/bubble.h"
#include "gamelogic/battle/fight_routing.h"
#include "gamelogic/campaign/campaign_parts.h"
#include "gamelogic/campaign/openers.h"
#include "network/msg_campaign.h"
#include "platform/ui/bar.h"
#include "platform/ui/button.h"

namespace kx {
namespace {

using Goal = kxCampaignMapPanel::Goal;

constexpr ZoomSpec kZoom{.minScale = 0.7, .maxScale = 1.2, .start = 0.8, .pinchStep = 0.02};
constexpr double kMargin = 300;     // left of the map and above it
constexpr double kMargins = 500;    // on both sides together
constexpr double kRowHeight = 100;  // that the scrolled area allows for each row
constexpr double kSinks = 450;      // The point looked at leaves the middle as the zoom departs from its start.
constexpr double kFullest = 99.9;   // the most percent that the progress bar shows

// A card that was won grows in the middle of the screen, rests, and flies into its button.
constexpr double kCardStartScale = 0.8, kCardTilt = -30;
constexpr double kCardGrows = 0.2, kCardRests = 0.2, kCardFlies = 0.5;  // seconds

// The last event's hint stays for long. It gives way to what the player does next.
void dropHint() { g_Bubble.bubbleInfo(""); }

}  // namespace

// The panel is created inside the view's content, so sv has to be initialised first. The panel's
// constructor may take the unfinished window because it only stores the reference.
kxCampaignMapWnd::kxCampaignMapWnd()
    : sv(get("nodeForce").emplace<ZoomView>(get("nodeForce").size(), kZoom)),
      pnlForce(sv.content().emplace<kxCampaignMapPanel>(*this)) {
    g_Layout.cover(sv);
    // The panel lies at an offset within the content, which is taken off to get a point on the
    // map.
    sv.onTap = [this](Point at) { touchEnd(HexCell::at(at - pnlForce.position())); };
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Tili});
    for (auto [button, show] : {std::pair<const char*, void (*)()>("btnHero", showCampaignHeroWnd),
                                {"btnBuffCard", showCampaignBuffWnd},
                                {"btnLog", showCampaignLogWnd}})
        get<Button>(button).onTap([show] {
            dropHint();
            show();
        });
    get<Button>("btnGuanbi").onTap([this] { onGuanbi(); });

    registerEvent(*this, Event_GS_Campaign_Move_Ack, [this] { moveStep(Goal::Other); });
    registerEvent(*this, Event_GS_CampaignEvent_Box_Ack, [this] { moveStep(Goal::Other); });
    registerEvent(*this, Event_GS_CampaignEvent_Enemy_Ack, [this] { moveStep(Goal::Enemy); });
    registerEvent(*this, Event_CommFight_Ack, [this] { hide(); });
    registerEvent(*this, Event_GS_Campaign_Log_Ack, [this] { refreshLog(); });
}

// An answer may have been lost with the connection, and with it a step that the server has taken, or the end of the
// campaign.
void kxCampaignMapWnd::startAnew() {
    if (!kCampaignHandler.getOpenId()) return leave();
    // Ends a walk begun before the connection was lost, along with the callbacks it still had
    // queued.
    pnlForce.stop();
    send(GS_Campaign_Keep_Req{});
    fetch();
}

void kxCampaignMapWnd::leave() {
    showCampaignWnd();
    hide();
}

void kxCampaignMapWnd::gotoForce(bool fresh) {
    for (auto* other : {"wndCampaign", "wndForce", "wndPeerageUpTask", "wndPeerage", "wndPeerageMain"}) hideWnd(other);
    for (auto* exit : {"close", "btnGuanbi"}) get(exit).setVisible(!g_GuideWatch.isGuiding());

    const CampaignMapSet& set = kCampaignHandler.mapSet();
    // Ten rows give a height of 10 * 100 + 500 = 1500, which puts the panel at (300, 1200).
    Size scene{set.width() * HexCell::kWidth + kMargins, set.height() * kRowHeight + kMargins};
    sv.setContentSize(scene);
    pnlForce.setPosition({kMargin, scene.height - kMargin});
    auto& air = get<kxUIAnimation>("air");
    if (const std::string& effect = campaignLook(kCampaignHandler.getOpenId()).air; effect.empty()) air.free();
    else if (air.refreshBone(effect)) air.setAnimation("animation", true);
    refreshDetail();
    // Works only after the steps above: the content size and the panel's position enter into the
    // offset, and refreshDetail has just placed the figure.
    lookAt(pnlForce.heroPoint());
    if (!fresh) return;

    // The birth event has no path to walk, so it is set up here and triggered at once, without
    // waiting for an answer. The map set must have a row for it.
    send(GS_CampaignEvent_Born_Req{std::string(kCampaignBirth)});
    kCampaignHandler.EventName = kCampaignBirth;
    kCampaignHandler.getEventDiffList(set.getEventRecord(kCampaignBirth)->trigger);
    pnlForce.triggerEventName(Goal::Other);
}

void kxCampaignMapWnd::refreshDetail() {
    pnlForce.gotoForce();
    if (const Campaign* campaign = kxCampaignTable.getRecord(kCampaignHandler.getOpenId()))
        get<Label>("lbName").setText(campaign->name);
    refreshLog();
}

void kxCampaignMapWnd::refreshLog() {
    const int campaignId = kCampaignHandler.getOpenId(), progress = kCampaignHandler.getProgress(campaignId);
    bindCampaignBoxes(*this, campaignId);
    get<Label>("lbProgress").setText(str("探索度", progress, '%'));
    // At 100 the label says 100% while the bar stops at 99.9.
    get<Bar>("spriteProgress").setPercent(std::min<double>(progress, kFullest));

    auto log = gameDataOrEmpty<CampaignLog>();
    get("layerLog").setVisible(!log->empty());
    const CampaignEventRow* last =
        log->empty() ? nullptr : kCampaignHandler.mapSet().getEventRecord(log->back().EventName);
    // A last entry without a row or a log type leaves the earlier text and picture in place.
    if (!last || !last->logType) return;
    get<Label>("lbDesc").setText(last->log);
    setPicture(get<Sprite>("spriteHint"), str("image/campaign/state_", last->logType, ".png"));
}

// ---- The camera and the effects ----

Point kxCampaignMapWnd::getMiddlePoint(Point onMap) const {
    // Zoomed in to 1.2, the point is shifted by 450 * (1.2 - 0.8) = 180; at the starting zoom it
    // is exactly in the middle.
    Point inView{sv.size().width / 2, sv.size().height / 2 - kSinks * (sv.zoom() - kZoom.start)};
    // A point appears at the offset plus its scaled place in the content, solved here for the
    // offset. In a view 1000 wide at zoom 0.8, a point at 700 gives 500 - (300 + 700) * 0.8 = -300
    // before clamping.
    return sv.clamped(inView - (pnlForce.position() + onMap) * sv.zoom());
}

void kxCampaignMapWnd::lookAt(Point onMap, double seconds) { sv.setOffset(getMiddlePoint(onMap), seconds); }

void kxCampaignMapWnd::playTransition() {
    auto& transition = get<kxUIAnimation>("effectFanPai");
    transition.refreshBone("effect/rig/zhuanchang/zhuanchang");
    transition.setAnimation("animation2", false);
}

void kxCampaignMapWnd::effectBuffCard() {
    // Each trigger step calls this, so the id is taken out of the model to let a card fly just
    // once.
    const int cardId = std::exchange(kCampaignHandler.CardId, 0);
    if (!cardId) return;
    auto& card = get<BuffCardFace>("layerBuff");
    const Node &button = get("btnBuffCard"), &layer = *card.parent();
    Point goal = layer.ownPoint(button.screenPoint({button.size().width / 2, button.size().height / 2}));
    card.refreshItem(cardId);
    card.setAnchor({0.5, 0.5});
    // The previous flight left the card shrunk to nothing, tilted and at the button, so all three
    // are set back.
    card.setPosition({layer.size().width / 2, layer.size().height / 2});
    card.setScale(kCardStartScale);
    card.setRotation(0);
    play(card, steps()
                   .scaleTo(1, kCardGrows)
                   .wait(kCardRests)
                   .together({steps().rotateTo(kCardTilt, kCardFlies), steps().moveTo(goal, kCardFlies),
                              steps().scaleTo(0, kCardFlies)})
                   .hide());
}

// ---- What the player does ----

void kxCampaignMapWnd::moveStep(Goal goal) {
    // An answer that arrives while the window is hidden starts no walk.
    if (isShow()) pnlForce.moveStep(goal);
}

void kxCampaignMapWnd::touchEnd(HexCell cell) {
    const CampaignMapSet& set = kCampaignHandler.mapSet();
    const CampaignState& state = kCampaignHandler.state();
    if (pnlForce.isMove() || !set.contains(cell)) return;
    const int mindex = set.calMIndex(cell);
    if (mindex == state.RoleSite || !kCampaignHandler.map().isExplored(mindex) ||
        !set.isCanMove(mindex, state.RoleState))
        return;
    // Placed after the checks, so that a tap which leads nowhere keeps the hint.
    dropHint();
    // The first event still waiting on the cell takes the tap, and no move is requested.
    for (const CampaignEventRow* row : set.getObjectEventByMindex(mindex))
        if (auto* event = kCampaignHandler.getEventDetail(row->eventName); event && event->isWaiting())
            return kxCampaignEvent::touchEnd(*row, *event);
    send(GS_Campaign_Move_Req{state.RoleSite, mindex});
}

void kxCampaignMapWnd::onClose() {
    // isMove also holds during a trigger step, so the window cannot be closed in the middle of
    // one.
    if (pnlForce.isMove()) return;
    dropHint();
    leave();
}

void kxCampaignMapWnd::onGuanbi() {
    if (pnlForce.isMove()) return;
    dropHint();
    askToCloseCampaign(kCloseCampaignQuestion);
}

void kxCampaignMapWnd::fetch() { send(GS_Campaign_Log_Req{}); }

void kxCampaignMapWnd::onHide() {
    pnlForce.stop();
    get<kxUIAnimation>("effectFanPai").free();
    // Cleared so that the question about closing a finished campaign does not come up on a later
    // visit. The held box answer is still completed, though the figure may never have reached the
    // box.
    kCampaignHandler.boxHasAwards = false;
    g_CampaignBoxData.finish();
}

void showCampaignMapWnd(bool fresh) {
    // gotoForce takes the scene's size and the birth event from the map set, so an empty one must
    // not get that far.
    if (kCampaignHandler.mapSet().empty()) {
        hide<kxCampaignMapWnd>();
        return g_Bubble.bubbleInfo("战役地图异常");
    }
    open<kxCampaignMapWnd>().gotoForce(fresh);
}

}  // namespace kx
