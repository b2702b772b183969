/*
 * Deals the drawn awards as closed cards and lets the player turn them singly or all in a row.
 * refresh deals, onTouch turns a card and stops for the reveal of a new hero, and afterTurn ends
 * the draw once every card is open, with the duplicates listed last. candoaction blocks turning
 * during a reveal, and m_draw numbers the draws so that a late callback can tell that its own is
 * over.
 */
#include "gamelogic/bar/result_wnd.h"

#include "gamecore/event.h"
#include "gamelogic/bar/bar_parts.h"
#include "gamelogic/bar/bar_wnd.h"
#include "gamelogic/bar/openers.h"
#include "gamelogic/shared/wnd_scene.h"
#include "platform/draw/label.h"

namespace kx {

DrawResultWnd::DrawResultWnd() {
    using enum EMoneyType;
    createMoneyPanel({BarSoldier, BarGeneral, Friendly, Diamond});
    // The layout decides how many cards there are, and againCount relies on that number.
    for (Node* place : getAll("place")) {
        auto& card = place->emplace<kxBarItem>();
        card.btnTouch.onTap([this, &card] { onTouch(card); });
        barItems.push_back(&card);
    }
    get<Button>("btnSure").onTap([this] { onClose(); });
    get<Button>("btnAgain").onTap([this] {
        if (auto* bar = found<kxBarWnd>()) bar->onBar(kBarHandler.lastbarTab, againCount());
    });
    // Puts this button under the same pause as those of the recruitment window.
    if (auto* bar = found<kxBarWnd>()) bar->addDrawButton(get<Button>("btnAgain"));
    registerEvent(*this, Event_Update_Money, [this] { refreshAgain(); });
}

void DrawResultWnd::refresh(const std::vector<DrawnAward>& awards) {
    stopSteps(*this);
    // Makes the callback of a reveal from the previous draw return without touching the new cards.
    ++m_draw;
    m_drawSecret.emplace();
    candoaction = true;
    backtendraw = m_finished = false;
    m_dealt = std::span(barItems).first(std::min(awards.size(), barItems.size()));
    for (std::size_t i = 0; i < barItems.size(); ++i) {
        barItems[i]->setVisible(i < awards.size());
        if (i < awards.size()) barItems[i]->refresh(awards[i]);
    }
    refreshAgain();
}

void DrawResultWnd::onTouch(kxBarItem& card) {
    if (!candoaction || !card.isClosed()) return;
    if (!card.awardInfo.isNewHero()) return card.turn([this] { afterTurn(); });

    candoaction = false;
    card.turn([this, hero = Award(card.awardInfo)] {
        showBarGetHeroCardWnd({hero}, [this, draw = m_draw] {
            if (draw != m_draw) return;
            candoaction = true;
            // Cards whose turn came during the reveal ignored it. If the third of ten is a new
            // hero, the run starts again here for the seven still closed.
            if (backtendraw) onOpenAll();
            afterTurn();
        });
    });
}

void DrawResultWnd::onOpenAll() {
    constexpr double kApart = 0.2;  // seconds
    backtendraw = true;
    refreshAgain();
    Steps run;
    for (kxBarItem* card : m_dealt) {
        card->btnTouch.setVisible(false);
        if (card->isClosed()) run.call([this, card] { onTouch(*card); }).wait(kApart);
    }
    play(*this, std::move(run));
}

void DrawResultWnd::afterTurn() {
    // Turns end one by one, so each asks whether it was the last. m_finished keeps the duplicates
    // from being listed twice.
    if (m_finished || !candoaction || !std::ranges::all_of(m_dealt, &kxBarItem::isOpen)) return;
    m_finished = true;
    m_drawSecret.reset();
    refreshAgain();
    std::vector<Award> heroFragList;
    for (const kxBarItem* card : m_dealt)
        if (card->awardInfo.bHave) heroFragList.push_back(card->awardInfo);
    if (!heroFragList.empty()) showBarGetNewHeroWnd(heroFragList);
}

int DrawResultWnd::againCount() const {
    // After a single card the button still offers ten draws if the pool's paysForTen says so.
    return barItems.size() > 1 || kBarHandler.paysForTen(kBarHandler.lastbarTab) ? kTenDraw : 1;
}

void DrawResultWnd::refreshAgain() {
    get("nodeClosed").setVisible(!m_finished);
    // The button may be absent from a layout; the cast then gives null and the step is skipped.
    if (auto* openAll = dynamic_cast<Button*>(find("btnOpenAll"))) openAll->setEnabled(!backtendraw);
    get("nodeAgain").setVisible(m_finished);
    get("layerMoney").setVisible(m_finished);
    const BarPoolRules& rules = *barPoolRules(kBarHandler.lastbarTab);
    bindPrice(get<Button>("btnAgain"), rules.token, againCount() * rules.price);
    get<Label>("lbAgain").setText(againCount() == 1 ? "再来一次" : "再来十次");
}

void DrawResultWnd::onHide() {
    stopSteps(*this);
    // A reveal that closes after this window must not carry on with its cards.
    ++m_draw;
    m_marqueePause.reset();
    m_drawSecret.reset();
}

// Whoever has turned all cards may have drawn again, and what a lost answer brought has been shown by now.
void DrawResultWnd::startAnew() {
    if (m_finished) hide();
}

bool isBarResultShown() { return shown<kxBarGetItemWnd>() || shown<kxBarGetTenWnd>(); }

// The other window is hidden first, so that the two are not up together.
template<class Wanted, class Other> static void showResult(const std::vector<DrawnAward>& awards) {
    hide<Other>();
    open<Wanted>(awards);
}

void showBarResultWnd(const std::vector<DrawnAward>& awards) {
    // One award gets the single card, two or more the window for ten, and an empty list opens
    // nothing.
    if (awards.size() == 1) showResult<kxBarGetItemWnd, kxBarGetTenWnd>(awards);
    else if (!awards.empty()) showResult<kxBarGetTenWnd, kxBarGetItemWnd>(awards);
}

}  // namespace kx
