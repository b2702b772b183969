/*
 * Lets the player pick a trial, see its enemies, and fight it, sweep it or buy attempts for it.
 * The selection in m_chosen is what the details and the requests refer to. choose changes it,
 * redraws the window from kTrialHandler and requests a preview of the enemies, which
 * refreshEnemies draws when its event arrives. Each change of the trial record redraws the window
 * too, but a new preview is requested only when the level has moved away from m_level.
 */
#include "gamelogic/trial/trial_wnd.h"

#include "gamecore/backdrop.h"
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/challenge.h"
#include "gamecore/tables/function_unlock.h"
#include "gamelogic/battle/challenger.h"
#include "gamelogic/battle/openers.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/ui_effect.h"
#include "gamelogic/trial/openers.h"
#include "network/msg_fight.h"
#include "network/msg_trial.h"

namespace kx {

static constexpr int kSceneBase = 5000;  // plus the trial's number
static constexpr double kUnselectedScale = 0.9;

kxTrialWnd::kxTrialWnd() {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold, EMoneyType::Tili});
    // Cells count from 1, like their nodes. The vector only points to them and does not own them.
    for (int cell = 1; cell <= kFormationCells; ++cell)
        m_enemies.push_back(&get(str("enemy", cell)).emplace<kxEmbattleRightItem>(cell));
    // The number of the enum value is part of the node's name, so the values have to match the
    // layout.
    for (ETrialType type : kTrialTypes) {
        Node& tile = get(str("nodeTrials", static_cast<int>(type)));
        kx::get<Button>(tile, "btnTrials").onTap([this, type] { onTrials(type); });
        if (const Trial* row = kxTrailCsvTable.getRecord(type)) kx::get<Label>(tile, "lbName").setText(row->name);
    }
    for (Button* fight : getAll<Button>("btnFight")) fight->onTap([this] { onFight(); });
    get<Button>("btnSweep").onTap([this] { onSweep(); });
    get<Button>("btnAdd").onTap([this] { onAdd(); });
    registerEvent(*this, Event_Update_TrialInfo, [this] { onTrialsChanged(); });
    registerEvent(*this, Event_GS_Trial_FightPreview_Ack, [this] { refreshEnemies(); });
    // Whether a trial is open depends on the time, so locks and dots are worked out again while
    // the window stands.
    eachSecond(*this, [this] { refreshTiles(); });
}

// Hiding the enemy layer keeps the last trial's team from showing at the next opening;
// refreshEnemies shows the layer again when a preview arrives.
void kxTrialWnd::onHide() {
    get<kxUIAnimation>("effectZhuan").free();
    get("layerFormation").setVisible(false);
    for (kxEmbattleRightItem* cell : m_enemies) cell->free();
}

// A given type wins, then the first open trial in the order of kTrialTypes. If none is open, the
// last selection stays. The end check is needed because the fallback is evaluated even when a type
// was given.
void kxTrialWnd::refresh(std::optional<ETrialType> type) {
    auto open = std::ranges::find_if(kTrialTypes, [](ETrialType one) { return kTrialHandler.isTrialOpen(one); });
    choose(type.value_or(open == std::end(kTrialTypes) ? m_chosen : *open));
}

// Keeps the selected trial while it is open; otherwise the empty option makes refresh look for the
// first open one.
void kxTrialWnd::startAnew() { refresh(kTrialHandler.isTrialOpen(m_chosen) ? std::optional(m_chosen) : std::nullopt); }

void kxTrialWnd::fetch() { send(GS_Trial_FightPreview_Req{.TrialType = chosenNumber()}); }

void kxTrialWnd::choose(ETrialType type) {
    m_chosen = type;
    refreshTiles();
    refreshChosen();
    if (isShow()) fetch();  // The opening of the window does so by itself.
}

// Fights, sweeps and purchases are always for the selected trial, so it stays selected. A victory brings new enemies.
void kxTrialWnd::onTrialsChanged() {
    // Saved first because refreshChosen overwrites m_level. A change that leaves the level as it
    // was, such as a purchase, then requests no preview.
    int before = m_level;
    refreshTiles();
    refreshChosen();
    if (isShow() && m_level != before) fetch();
}

void kxTrialWnd::refreshTiles() {
    for (ETrialType type : kTrialTypes) {
        Node& tile = get(str("nodeTrials", static_cast<int>(type)));
        // A tile is locked for either of two reasons: the trial is not open now, or the player has
        // not unlocked its function.
        bool locked = !kTrialHandler.isTrialOpen(type) || kxFunHelper::isLockNoTip(trialFunction(type));
        tile.setScale(type == m_chosen ? 1 : kUnselectedScale);
        auto& button = kx::get<Button>(tile, "btnTrials");
        button.setSelected(type == m_chosen);
        setDot(button, kTrialHandler.hasChallengeNotify(type));
        kx::get(tile, "spriteSelect").setVisible(type == m_chosen);
        kx::get(tile, "spriteLocks").setVisible(locked);
        kx::get(tile, "spriteIcon").setGrey(locked);
        auto& level = kx::get<Label>(tile, "lbTrialLevel");
        level.setText(str("难度 ", kTrialHandler.entry(type).Level));
        level.setVisible(!locked);
    }
}

void kxTrialWnd::refreshChosen() {
    TrialEntry trial = kTrialHandler.entry(m_chosen);
    m_level = trial.Level;
    get<Label>("lbLessCount").setText(str("剩余次数:", attemptsLeft(trial), '/', trial.DailyCount));
    if (const Trial* row = kxTrailCsvTable.getRecord(m_chosen)) {
        get<Label>("lbTrialDesc1").setText(row->desc1);
        get<Label>("lbTrialDesc2").setText(row->desc2);
    }
    // The row of levels starts one below the current level, but never below 1. At level 5 it runs
    // 4, 5, 6 and so on with the mark on the second item; at level 1 it starts with 1 and marks
    // the first. The comparison uses the number just written, before it is increased.
    int level = std::max(trial.Level - 1, 1);
    for (Node* tile : getAll("levelItems")) {
        kx::get<Label>(*tile, "lbLevel").setText(str(level));
        kx::get(*tile, "spriteCurrent").setVisible(level++ == trial.Level);
    }
    // The sweep button and the first fight button appear from level 2 on; at level 1 the second
    // fight button takes their place.
    for (const char* button : {"btnSweep", "btnFight1"}) get(button).setVisible(trial.Level > 1);
    get("btnFight2").setVisible(trial.Level <= 1);
    fillAwards(get("awardItem"), trial.AwardList, {.name = false});
    setBackdrop(get("bgSprite"), kSceneBase + chosenNumber());
}

void kxTrialWnd::refreshEnemies() {
    auto team = gameData<EnemyTeam>();
    // An answer can arrive after the window was closed, and is then ignored.
    if (!team || !isShow()) return;
    get("layerFormation").setVisible(true);
    get<Label>("lbFight").setText(str(team->RoleBaseInfo ? team->RoleBaseInfo->FV : 0));
    for (kxEmbattleRightItem* cell : m_enemies) {
        // Units are matched by their Index and not by their place in the list, so a cell whose
        // slot has no unit gets a null pointer.
        auto unit = std::ranges::find(team->HeroList, cell->slotIndex, &BattleHero::Index);
        cell->refresh(unit == team->HeroList.end() ? nullptr : &*unit);
    }
}

// ---- Buttons ----

void kxTrialWnd::onTrials(ETrialType type) {
    // Requests new data once the trial's period is over, but goes on at once: the checks below
    // still use the record at hand.
    if (kTrialHandler.isTrialOver(type)) send(GS_Trial_Data_Req{});
    std::string wait = kTrialHandler.getLeftTime(type);
    EFuncType function = trialFunction(type);
    if (refuse(!wait.empty(), wait) ||
        refuse(kxFunHelper::isLockNoTip(function), kxFunctionUnlockTable.getUnlockDesc(function)))
        return;
    choose(type);
    playCurtain(get<kxUIAnimation>("effectZhuan"));
}

// An empty formation leads to the formation window, with this one set as its previous window.
// Without attempts left the purchase is offered, and only otherwise does the line-up for the
// selected trial open.
void kxTrialWnd::onFight() {
    if (kFormation.isEmpty()) {
        showFormationWnd().setPrevWnd(this);
    } else if (attemptsLeft(kTrialHandler.entry(m_chosen)) <= 0) {
        onAdd();
    } else {
        showEmbattleNormal(EMBATTLE_TYPE_TRIAL, chosenNumber(), 0);
    }
}

void kxTrialWnd::onSweep() {
    if (attemptsLeft(kTrialHandler.entry(m_chosen)) <= 0) onAdd();
    else send(GS_Trial_SaoDang_Req{.TrialType = chosenNumber()});
}

// Also reached from onFight and onSweep when no attempts are left. How many purchases remain
// depends on the VIP level.
void kxTrialWnd::onAdd() {
    AttemptOffer more = kTrialHandler.entry(m_chosen).more(g_Self.getVipLevel());
    if (!refuse(more.left() == 0, "今日购买已达上限")) offerAttempts(EBuyType::E_Trial, more, chosenNumber());
}

void showTrialWnd(std::optional<ETrialType> type) { open<kxTrialWnd>(type); }

}  // namespace kx
