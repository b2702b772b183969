#pragma once
#include "gamecore/event.h"
#include "gamecore/player/data_change.h"
#include "gamecore/player/game_data.h"
#include "network/envelope.h"
#include "network/request.h"

#include <functional>
#include <initializer_list>
#include <source_location>
#include <string>
#include <vector>

// A server's answer is handled by a list of steps, written beside its feature:
//
//     ANSWER(GS_Shop_Buy_Ack, hide<kxShopBuyConfirmWnd>, store<ShopDetail>, applyDelta)
// Records that the steps replace announce themselves after the last step, each once. `post` is for what has happened,
// such as a purchase that a window celebrates; its listeners run inside the step. Where no ready-made step fits, a
// lambda takes the answer. Each message has one row in the whole program; a second one stops the program at start-up.
#define ANSWER(Name, ...) static const ::kx::AnswerRow answer_##Name(::kx::MSG_ID::Name, {__VA_ARGS__});

// The steps that follow when the server refuses a request, after the player has been told. They take back what the
// client has shown in advance:
//
//     REFUSED(GS_Formation_SetLayout_Req, takeBackLayout)
#define REFUSED(Name, ...) static const ::kx::AnswerRow refused_##Name(::kx::MSG_ID::Name, {__VA_ARGS__});

namespace kx {

// A received message, as its steps see it.
struct Answer : Message {
    std::optional<PendingRequest> request;  // the one that it answers or refuses; none for a push
    bool wished() const { return request && request->wish == Wish::Window; }
    template<Request T> T asked() const {
        T out;
        if (request && request->id == messageOf<T>)
            if (auto record = JsonDoc::parse(request->record)) readJson(record->root(), out);
        return out;
    }

    JsonView operator[](std::string_view field) const { return msg()[field]; }
    template<class T> T get(std::string_view field, T otherwise = {}) const {
        if (JsonView value = (*this)[field]) {
            readJson(value, otherwise);
            limit(field, otherwise);
        }
        return otherwise;
    }
};
using Step = std::function<void(const Answer&)>;

// Registers the steps of one message; use it through ANSWER.
class AnswerRow {
public:
    AnswerRow(MSG_ID, std::initializer_list<Step>, std::source_location = std::source_location::current());
};

bool hasAnswerRow(MSG_ID);

// Decodes a frame and finds the request that it answers. Nothing for a frame that is malformed or wrongly signed.
std::optional<Answer> readAnswer(std::string_view frame);
// Runs the steps of the message. A step that throws is reported; later steps still run.
void handleAnswer(const Answer&);
void handleRefusal(const Answer&);          // Runs the steps of the refused request, if it has any.
void receiveFrame(std::string_view frame);  // Reads the frame and handles its answer.

// ---- Steps ----

// Stores the record of this type in the player's data. If it is absent, that is logged and the old one stays.
template<class T> void store(const Answer&);
// The same for a record whose field has another name than its type: `storeFrom<ArenaPlayerList>("PlayerList")`.
template<class T> Step storeFrom(std::string field);
// Like `store`, but an absent value clears the old one. It replaces a whole record, or one field of a record.
template<class T> void replace(const Answer&);
template<auto Field> void replace(const Answer&);

// Changes the holdings and shows the awards. `applyDelta(quiet)` leaves the awards to a window; any other function
// decides for each answer whether they show.
struct ApplyDelta {
    void operator()(const Answer&) const;
    Step operator()(std::function<AwardRule()> showAwards) const;
};
inline constexpr ApplyDelta applyDelta;
inline bool quiet() { return false; }

void takeSnapshot(const Answer&);  // the records in `GameData`

// Posts the event, with up to two numbers of the answer.
Step post(GameEvent, std::string first = {}, std::string second = {});
Step say(std::string text);  // a toast
Step raise(bool& flag);

// Holds back an answer while an animation runs. Its data change is applied once, by `finish` or before any later answer
// changes holdings, so that old totals never overwrite new ones. Its awards wait for `finish`. A logout drops it.
class Held {
public:
    Held();
    Held(const Held&) = delete;
    ~Held();

    void keep(const Answer&);  // Finishes the previous answer first.
    void settle();             // Applies the data change, after those of answers held earlier.
    void finish();             // Settles, then shows the awards.
    static void dropAll();

private:
    std::optional<Answer> m_answer;
    std::vector<int> m_newHeroes;
};
Step hold(Held&);

// ---- Implementation ----

namespace detail {
void logAbsent(const Answer&, std::string_view field);

template<class T, class F> constexpr std::string_view fieldName(F T::* wanted) {
    std::string_view found;
    forEachField(static_cast<const T*>(nullptr), [&](const char* name, auto field) {
        if constexpr (std::is_same_v<decltype(field), F T::*>) {
            if (field == wanted) found = name;
        }
    });
    return found;
}
template<class T, class F> void replaceField(const Answer& answer, F T::* field) {
    editGameData<T>([&](T& record) { record.*field = answer.get<F>(fieldName(field)); });
}
}  // namespace detail

template<class T> void storeField(const Answer& answer, std::string_view field) {
    if (JsonView record = answer[field]; record.isListOrObject()) readGameData<T>(record);
    else detail::logAbsent(answer, field);
}
template<class T> void store(const Answer& answer) { storeField<T>(answer, recordName<T>()); }
template<class T> Step storeFrom(std::string field) {
    return [field = std::move(field)](const Answer& answer) { storeField<T>(answer, field); };
}
template<class T> void replace(const Answer& answer) { readGameData<T>(answer[recordName<T>()]); }
template<auto Field> void replace(const Answer& answer) { detail::replaceField(answer, Field); }

}  // namespace kx
