/*
 * Turns a received frame into game state by running the list of steps registered for its message.
 * Rows register while the program starts. Later, a frame is checked and joined with the request it
 * answers, and then its steps run one after another. Changes to the holdings share one queue of
 * held answers: whatever changes the holdings later first applies the changes still waiting there,
 * in the order of their arrival. Awards of a held answer stay with it until it is finished.
 */
#include "network/answer.h"

#include "gamecore/bubble.h"
#include "gamecore/game_part.h"
#include "gamecore/player/player_windows.h"
#include "gamecore/player/self_role.h"
#include "network/login.h"
#include "network/request.h"
#include "network/ws_msg_handler.h"
#include "platform/error.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/unique.h"

#include <algorithm>
#include <unordered_map>

namespace kx {

namespace {

std::unordered_map<MSG_ID, std::vector<Step>>& rows() {  // Constructed on first use: other files register at start-up.
    static std::unordered_map<MSG_ID, std::vector<Step>> all;
    return all;
}

// Held answers whose data change is not applied yet, oldest first.
std::vector<Held*>& unsettled() {
    static auto& list = *new std::vector<Held*>;  // outlives every Held
    return list;
}

// Lists each living Held, including those that are settled and have left unsettled() but still
// keep an answer for their awards. dropAll() needs this list to reach them.
std::vector<Held*>& allHeld() {
    static auto& list = *new std::vector<Held*>;
    return list;
}

const GamePart kEndOfLogin({.name = "pending answers", .during = GameState_Main, .end = [] {
                                Held::dropAll();
                                g_WsMsgHandler.leave();
                            }});

// Settling the newest entry empties the whole queue, because settle() works from the front until
// its own entry is gone. With A and B held when C arrives, the changes are applied as A, B, C.
void changeHoldings(const Answer& answer, AwardRule awards) {
    if (!unsettled().empty()) unsettled().back()->settle();
    kDataChange.update(answer.msg(), awards);
}

}  // namespace

// ANSWER and REFUSED rows share one table: the first are keyed by the id of the answer, the second
// by the id of the request. The default argument is evaluated at the macro's line, so `place`
// names the row and not this constructor.
AnswerRow::AnswerRow(MSG_ID id, std::initializer_list<Step> steps, std::source_location place) {
    claimName("the answer to message", str(int(id)), place);
    rows().emplace(id, steps);
}

bool hasAnswerRow(MSG_ID id) { return rows().contains(id); }

std::optional<Answer> readAnswer(std::string_view frame) {
    if (logging()) echo("received: ", masked(frame));
    Answer answer;
    Refusal refusal = readFrame(frame, g_Login.appsecret, answer);
    if (refusal != Refusal::None) {
        echoError("dropped a message ", refusal == Refusal::WrongSign ? "with a wrong signature" : "that is malformed");
        return {};
    }
    // A refusal names its request in ReqMsgId; for other messages the request's id is derived from
    // the answer's own. Taking it here lets each step see through `answer.request` what was asked.
    answer.request = g_PendingRequests.take(answer.id == MSG_ID::ErrorCode_Ack ? answer.get<MSG_ID>("ReqMsgId")
                                                                               : partnerOf(answer.id, "_Req"));
    return answer;
}

void handleAnswer(const Answer& answer) {
    auto row = rows().find(answer.id);
    if (row == rows().end()) return echoWarning("no row for message ", int(answer.id), ' ', messageName(answer.id));
    double start = stage().now();
    // The pointer leads into `answer`, so it must be cleared before this function returns.
    // Exceptions from steps end in guarded(), so the clearing below is reached.
    if (answer.request && answer.id != MSG_ID::ErrorCode_Ack) g_PendingRequests.setAnswered(&*answer.request);
    {
        // The inner block ends before the answered request is cleared. What this object announces
        // at its end therefore still runs while that request is set.
        RecordChanges together;
        for (const Step& step : row->second) guarded([&] { step(answer); });
    }
    g_PendingRequests.setAnswered(nullptr);
    if (double time = stage().now() - start; time > 1) echoWarning(messageName(answer.id), " took ", time, " s");
}

// The row is looked up under the refused request's id, but the steps receive the refusal itself,
// whose `request` still holds what was asked. Having no row is normal here and is not logged.
void handleRefusal(const Answer& answer) {
    if (auto row = rows().find(answer.get<MSG_ID>("ReqMsgId")); row != rows().end())
        for (const Step& step : row->second) guarded([&] { step(answer); });
}

void receiveFrame(std::string_view frame) {
    if (auto answer = readAnswer(frame)) handleAnswer(*answer);
}

void detail::logAbsent(const Answer& answer, std::string_view field) {
    echoWarning(messageName(answer.id), " came without ", field);
}

void ApplyDelta::operator()(const Answer& answer) const { changeHoldings(answer, true); }
// The function is called for each answer at the moment its change is applied, not when the row is
// registered, so it can depend on the current state of a window.
Step ApplyDelta::operator()(std::function<AwardRule()> showAwards) const {
    return [showAwards = std::move(showAwards)](const Answer& answer) { changeHoldings(answer, showAwards()); };
}

void takeSnapshot(const Answer& answer) {
    if (!answer["GameData"]["RoleBaseInfo"].isObject()) return detail::logAbsent(answer, "GameData");
    bool lostAnswers = g_WsMsgHandler.ready();
    std::optional<HeldAmounts> before;
    if (g_Self.levelBefore()) {  // The player has entered the game.
        // Held answers show their awards themselves, so what they bring counts as held already.
        if (!unsettled().empty()) unsettled().back()->settle();
        g_Self.updateBaseInfo(answer["GameData"]["RoleBaseInfo"]);
        // Taken after the held answers are settled and before the snapshot replaces the records.
        // The difference shown at the end is then only what no earlier answer has brought.
        if (lostAnswers) before = heldAmounts();
    }
    unsettled().clear();  // Those that remain belong to another player.
    updateGameData(answer.data, answer["GameData"]);
    tellPlayerKnown();
    if (before) kDataChange.showGained(*before);
}

Step post(GameEvent event, std::string first, std::string second) {
    return [event, first = std::move(first), second = std::move(second)](const Answer& answer) {
        sendEvent(event, answer[first].integer(), answer[second].integer());
    };
}
Step say(std::string text) {
    return [text = std::move(text)](const Answer&) { g_Bubble.bubbleInfo(text); };
}
// The step keeps a reference and lives in the row table, so the flag must exist for as long as
// answers can arrive. The same holds for the object given to hold().
Step raise(bool& flag) {
    return [&flag](const Answer&) { flag = true; };
}
Step hold(Held& held) {
    return [&held](const Answer& answer) { held.keep(answer); };
}

Held::Held() { allHeld().push_back(this); }

// Both lists hold plain pointers, so the object must leave them here. An answer still waiting goes
// with it and its change is not applied.
Held::~Held() {
    std::erase(unsettled(), this);
    std::erase(allHeld(), this);
}

void Held::dropAll() {
    unsettled().clear();
    for (Held* held : allHeld()) held->m_answer.reset();
}

// Finishing first keeps this object in the queue at most once and saves the earlier answer from
// being overwritten. The answer is stored before the object is queued, since settle() reads it
// from each entry without a check.
void Held::keep(const Answer& answer) {
    finish();
    m_answer = answer;
    unsettled().push_back(this);
}

void Held::settle() {
    // Does nothing if this object is not queued. With A, B and C queued, B.settle() applies A and
    // then B, and leaves C waiting.
    while (std::ranges::count(unsettled(), this)) {
        Held& oldest = *unsettled().front();
        // The entry leaves the queue before its change is applied, so a settle() that the update
        // itself sets off cannot apply it twice.
        unsettled().erase(unsettled().begin());
        // New heroes are determined before the update, while the holdings do not include them yet,
        // and are kept for finish(), which may run much later.
        oldest.m_newHeroes = kDataChange.newHeroes(oldest.m_answer->msg());
        kDataChange.update(oldest.m_answer->msg(), false);
    }
}

void Held::finish() {
    settle();
    // The answer is taken out before its awards are shown, so a second finish() shows nothing.
    auto answer = std::exchange(m_answer, std::nullopt);
    if (answer) kDataChange.showAwards(answer->msg(), m_newHeroes);
}

}  // namespace kx
