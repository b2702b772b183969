#pragma once
#include "gamecore/event.h"
#include "gamecore/player/data_change.h"
#include "gamecore/player/game_data.h"
#include "network/envelope.h"

#include <functional>
#include <initializer_list>
#include <source_location>
#include <string>
#include <vector>

// What an answer of a server does is a list of steps, written beside its feature:
//
//     ANSWER(GS_Shop_Buy_Ack, hide<kxShopBuyConfirmWnd>, post(Event_ShopBuy_Ack), store<ShopDetail>, applyDelta)
//
// The order is behaviour: listeners wake inside each step. Where no step says it, a lambda takes the answer.
// Each message has one row in the whole program; a second one stops the program at start-up.
#define ANSWER(Name, ...) static const ::kx::AnswerRow answer_##Name(::kx::MSG_ID::Name, {__VA_ARGS__});

namespace kx {

struct Answer : Message {
    bool wished = false;  // whoever sent the request wants to see the window (see `send`)

    JsonView operator[](std::string_view field) const { return msg()[field]; }
    template<class T> T get(std::string_view field, T otherwise = {}) const {
        if (JsonView value = (*this)[field]) readJson(value, otherwise);
        return otherwise;
    }
};
using Step = std::function<void(const Answer&)>;

class AnswerRow {
public:
    AnswerRow(MSG_ID, std::initializer_list<Step>, std::source_location = std::source_location::current());
};

// Takes what a server sent: whatever is not signed as it should be is dropped, an answer runs its steps. A step that
// throws is reported and later steps still run.
void receiveFrame(std::string_view text);

// ---- Steps ----

// Takes the record of this type into the player's data; an absent one is logged and the old one stays.
template<class T> void store(const Answer&);
// The same, but what is absent is cleared: a whole record, or one field of a record.
template<class T> void replace(const Answer&);
template<auto Field> void replace(const Answer&);

// Changes the holdings and shows the awards. `applyDelta(quiet)` leaves the awards to a window; any other test
// says for each answer whether they show.
struct ApplyDelta {
    void operator()(const Answer&) const;
    Step operator()(std::function<AwardRule()> showAwards) const;
};
inline constexpr ApplyDelta applyDelta;
inline bool quiet() { return false; }

void takeSnapshot(const Answer&);  // all of the player's data, from `GameData`

// Posts the event, with up to two numbers of the answer.
Step post(GameEvent, std::string first = {}, std::string second = {});
Step say(std::string text);  // a toast
Step raise(bool& flag);

// An answer whose animation still runs. Its holdings are applied once, by `finish` or before any later answer
// changes holdings, so that old totals never overwrite new ones; its awards wait for `finish`. The end of the
// login drops it.
class Held {
public:
    Held();
    Held(const Held&) = delete;
    ~Held();

    void keep(const Answer&);  // finishes the one before
    void settle();             // the holdings only, and first those of answers kept earlier
    void finish();             // then shows the awards
    static void dropAll();

private:
    std::optional<Answer> m_answer;
    std::vector<int> m_newHeroes;
};
Step hold(Held&);

// ---- Implementation ----

namespace detail {
void logAbsent(const Answer&, std::string_view field);

template<class T, class F> constexpr std::string_view fieldName(F T::*wanted) {
    std::string_view found;
    forEachField(static_cast<const T*>(nullptr), [&](const char* name, auto field) {
        if constexpr (std::is_same_v<decltype(field), F T::*>) {
            if (field == wanted) found = name;
        }
    });
    return found;
}
template<class T, class F> void replaceField(const Answer& answer, F T::*field) {
    auto old = gameData<T>();
    auto record = old ? std::make_shared<T>(*old) : std::make_shared<T>();
    (*record).*field = answer.get<F>(fieldName(field));
    setGameData<T>(std::move(record));
}
}  // namespace detail

template<class T> void store(const Answer& answer) {
    if (answer[recordName<T>()]) replace<T>(answer);
    else detail::logAbsent(answer, recordName<T>());
}
template<class T> void replace(const Answer& answer) {
    std::shared_ptr<const T> record;
    readJson(answer[recordName<T>()], record);
    setGameData<T>(std::move(record));
}
template<auto Field> void replace(const Answer& answer) { detail::replaceField(answer, Field); }

}  // namespace kx
