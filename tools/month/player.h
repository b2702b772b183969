#pragma once
#include "gamecore/combat/battle.h"
#include "gamecore/combat/mode.h"
#include "localserver/message_server.h"
#include "localserver/world/holdings.h"
#include "platform/text.h"

namespace kx::month {

// Statistics of the fights in one mode.
struct Tally {
    int firstDay = 0;
    bool wonOnFirstDay = false;  // won a fight on `firstDay`
    int fights = 0, wins = 0;
    int lastLoss = 0;           // its day
    std::int64_t bestHurt = 0;  // where the enemy is a boss who cannot be beaten
};

// A simulated player who uses the local server without a client. It sends the real requests to the handlers, and fights
// by the real rules, on automatic and without timed taps. It does not check costs or locks: the server refuses those
// requests.
class Player {
public:
    explicit Player(Caller caller) : m_caller(std::move(caller)) {}

    // ---- State. Records are returned as copies, since every request may replace them. ----
    const Role& role() const { return m_caller.player(); }
    template<class T> T read() const { return role().read<T>(); }
    int day() const { return world().day() - role().firstDay() + 1; }
    bool hasOpened(EFuncType) const;
    std::int64_t held(EResourceType, int id) const;
    std::int64_t held(EMoneyType type) const { return held(EResourceType::Money, static_cast<int>(type)); }
    std::vector<int> team() const;      // template ids of the heroes who fight
    std::vector<int> partners() const;  // of those who only support them
    const std::map<std::string, Tally>& tallies() const { return m_tallies; }

    // ---- Requests ----
    template<Request T> std::optional<JsonDoc> ask(const T& request) {
        return send(messageId(&request), toJson(request));
    }
    template<Request T> void repeat(const T& request) {
        while (ask(request)) {
        }
    }
    // Returns one field of the answer, or a default value after a refusal.
    template<class Field, Request T> Field askFor(std::string_view name, const T& request) {
        Field field{};
        if (auto answer = ask(request)) readJson(answer->root()[name], field);
        return field;
    }

    enum class Outcome { Refused, Lost, Won };
    // Starts a fight, plays it, and reports it with `end`. It is counted under the name of its mode.
    template<Request Start, Request End>
    Outcome fight(const std::string& mode, int combatType, const Start& start, End end, BattleSetup setup = {}) {
        auto answer = ask(start);
        if (!answer) return Outcome::Refused;
        auto [result, hurt] = play(mode, combatType, answer->root(), std::move(setup));
        end.BattleResult = result;
        if constexpr (requires { end.Hurt; }) end.Hurt = hurt;
        if constexpr (requires { end.PlayerId; })
            if (!end.PlayerId) readJson(answer->root()["EnemyInfo"]["RoleBaseInfo"]["RoleId"], end.PlayerId);
        if (!ask(end)) throw std::runtime_error(str(recordName<End>(), " was refused"));
        return result.Result == EBattleResult::Fail ? Outcome::Lost : Outcome::Won;
    }

    std::function<void()> onProgress = [] {};  // a level or a stage of the story has been reached

private:
    std::optional<JsonDoc> send(MSG_ID, const std::string& fields);
    std::pair<BattleResult, std::int64_t> play(const std::string& mode, int combatType, JsonView start, BattleSetup);

    Caller m_caller;
    std::map<std::string, Tally> m_tallies;
};

using enum Player::Outcome;

}  // namespace kx::month
