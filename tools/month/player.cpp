/*
 * Connects the simulated player to the server's handlers and to the battle engine. A request is
 * turned to JSON, served in the same process, and its answer parsed again; a refusal becomes an
 * empty optional, which is what lets callers repeat a request until it fails. A fight takes its
 * battle data from the answer to the start request, runs to its end here, and is counted in the
 * tallies before its result is reported.
 */
#include "player.h"

#include "gamecore/player/formation.h"
#include "gamecore/player/story.h"
#include "localserver/game/unlock.h"

namespace kx::month {

bool Player::hasOpened(EFuncType function) const { return isUnlocked(role(), function); }

std::int64_t Player::held(EResourceType type, int id) const {
    std::int64_t count = 0;
    world().transact([&] { count = Holdings(m_caller.player()).count(type, id); });
    return count;
}

// The first kFormationCells places of the layout are the fighters, the rest the partners. Empty
// places hold 0 and are dropped, so an index in the result is not a slot number.
std::vector<int> Player::team() const {
    const auto& layout = role().read<BattleLayout>().Layout;
    std::vector<int> heroes(layout.begin(), layout.begin() + kFormationCells);
    std::erase(heroes, 0);
    return heroes;
}

std::vector<int> Player::partners() const {
    const auto& layout = role().read<BattleLayout>().Layout;
    std::vector<int> heroes(layout.begin() + kFormationCells, layout.end());
    std::erase(heroes, 0);
    return heroes;
}

std::optional<JsonDoc> Player::send(MSG_ID id, const std::string& fields) {
    world().takeNotices();  // discarded, since no client has asked
    // Without a role the pair is 0, 0, so requests can be compared even before a role exists.
    auto progress = [this] {
        const Role* role = m_caller.role();
        return role ? std::pair(role->level(), role->read<ForceInfo>().LevelId) : std::pair(0, 0);
    };
    try {
        auto before = progress();
        auto answer = JsonDoc::parse(serveRequest(id, JsonDoc::parse(fields)->root(), m_caller));
        // Runs after the request has been served, so the callback sees the new state. It is inside
        // the try block: a Refused that escaped from it would make the served request look
        // refused.
        if (progress() != before) onProgress();
        return answer;
    } catch (const kx::Refused&) {
        return {};
    }
}

std::pair<BattleResult, std::int64_t> Player::play(const std::string& mode, int combatType, JsonView start,
                                                   BattleSetup setup) {
    BattleInfo info;
    readJson(start["BattleInfo"], info);
    readJson(start["TrialType"], setup.trial);
    // These settings replace whatever the caller put into the setup.
    setup.playerId = role().id();
    setup.playerLevel = role().level();
    setup.autoCombat = true;
    CombatStage silent;
    Battle battle(info, battleMode(combatType), combatTables(), silent, setup);
    BattleResult result = battle.runToEnd();
    auto hurt = static_cast<std::int64_t>(battle.left.getBigBossHitHpStat());

    bool won = result.Result != EBattleResult::Fail;
    // try_emplace leaves an existing tally alone, so firstDay is fixed by the mode's first fight.
    Tally& tally = m_tallies.try_emplace(mode, Tally{.firstDay = day()}).first->second;
    ++tally.fights;
    tally.wins += won;
    if (!won) tally.lastLoss = day();
    // Any win on the first day counts: a loss and then a win on day 3 sets it, while a first win
    // on day 4 does not.
    tally.wonOnFirstDay |= won && tally.firstDay == day();
    if (battle.mode.boss.big) tally.bestHurt = std::max(tally.bestHurt, hurt);
    return {result, hurt};
}

}  // namespace kx::month
