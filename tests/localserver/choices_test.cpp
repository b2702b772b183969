// The last fights of chapters 3 and 4 ask a newcomer for more than automatic play.
#include "gamecore/combat/battle.h"
#include "gamecore/combat/skill.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "localserver/game/fights.h"
#include "localserver/game/formation.h"
#include "network/msg_fight.h"
#include "network/msg_story.h"
#include "newcomer.h"

namespace kx {
namespace {

// Plays as the lessons teach: skills as soon as they are ready, the god, taps on the rings, and all against the leader.
class Attentive {
public:
    explicit Attentive(Battle& battle) : battle(battle) {}

    void act() {
        while (battle.isHeld()) battle.goOn();
        if (battle.isRingShown()) {
            constexpr double kLate = 0.9;
            if (!m_ringSince) m_ringSince = battle.now.quanta;
            if (battle.now.quanta - *m_ringSince > kLate * battle.ringTime().quanta) battle.input({Input::Tap});
            return;
        }
        m_ringSince.reset();
        if (!battle.isFighting()) return;
        if (battle.getLegend().isCanExec()) battle.input({Input::God});
        Units own = battle.left.living();
        if (auto ready = std::ranges::find_if(own, &kxHero::canBigSkill); ready != own.end())
            battle.input({Input::BigSkill, static_cast<double>((*ready)->cell)});
        if (const kxHero* leader = battle.getBossHero(); leader && !battle.focus && !battle.focusRounds)
            battle.input({Input::Focus, static_cast<double>(leader->cell)});
    }

private:
    Battle& battle;
    std::optional<int> m_ringSince;
};

struct Choice : Newcomer {
    using Newcomer::Newcomer;

    // Opens the boxes, draws with what they hold and raises the heroes. The fights on the way are won without being
    // fought: some newcomers need hundreds of attempts.
    void playUpTo(int level) {
        while (next() < level) {
            grow();
            give({money(EMoneyType::Tili, 5)});
            GS_Force_FightResult_Req victory{next(), {.Result = EBattleResult::Win3}};
            readJson(granted(GS_Force_FightStart_Req{next()}).root()["BattleInfo"]["UUID"], victory.BattleResult.UUID);
            granted(victory);
        }
        grow();
    }
    void grow() {
        for (const ForceChapter& chapter : player.read<ForceInfo>().ForceList)
            for (const ForceBox& box : chapter.ForceAward)
                if (box.State == ECommonState::YES) player.ask(GS_Force_LevelAward_Req{chapter.ForceId, box.Index});
        month::recruitHeroes(player);
        month::growHeroes(player);
        month::growEquipment(player);
    }
    void gainLevels(int levels) {
        commands::setLevel(role().id(), role().level() + levels);
        grow();
    }
    int next() { return kxForceLevelTable.getNextId(player.read<ForceInfo>().LevelId); }

    double shareWon(bool attentive) {
        constexpr int kFights = 5;
        const std::vector<BattleTeam> enemies = teams(kxForceLevelTable.getRecord(next())->npcList, kxForceNpcTable);
        const BattleTeam own = ownTeam(role());
        int won = 0;
        for (std::uint32_t seed = 1; seed <= kFights; ++seed) {
            CombatStage silent;
            Battle battle({.RandomSeed = seed, .Self = {own}, .Enemy = enemies}, battleMode(COMBAT_TYPE_FORCE),
                          combatTables(), silent, {.playerLevel = role().level(), .autoCombat = !attentive});
            constexpr int kEyeBlink = 6;  // quanta
            for (Attentive hand(battle); attentive && battle.getCurrStateId() != Battle::State::Finish;
                 battle.advance(kEyeBlink))
                hand.act();
            won += battle.runToEnd().Result != EBattleResult::Fail;
        }
        return static_cast<double>(won) / kFights;
    }
};

TEST(Choices, AreLostByAutomaticPlayAndWonByUsingTheLessonsOrByTwoMoreLevels) {
    for (int level : {3008, 4008}) {
        constexpr int kNewcomers = 64;
        double automatic = 0, attentive = 0, grown = 0;
        for (int seed = 1; seed <= kNewcomers; ++seed) {
            Choice newcomer(static_cast<std::uint64_t>(seed));
            newcomer.playUpTo(level);
            automatic += newcomer.shareWon(false) / kNewcomers;
            attentive += newcomer.shareWon(true) / kNewcomers;
            newcomer.gainLevels(2);
            grown += newcomer.shareWon(false) / kNewcomers;
        }
        // Many newcomers reach 0.5, 0.9 and 0.9 at level 4-8. These may have had luck with their recruits, or none.
        EXPECT_LT(automatic, 0.65) << level;
        EXPECT_GT(attentive, 0.75) << level;
        EXPECT_GT(grown, 0.7) << level;
    }
}

}  // namespace
}  // namespace kx
