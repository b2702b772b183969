#pragma once
#include "gamecore/award.h"
#include "gamecore/event.h"
#include "gamecore/player/attempts.h"
#include "gamecore/player/member.h"

namespace kx {

// The five trials: fights with an aim of their own, which grow harder with each victory.

inline constexpr ETrialType kTrialTypes[] = {ETrialType::RoundKill, ETrialType::RoundLive, ETrialType::ImageFight,
                                             ETrialType::NarrowMeet, ETrialType::GoldFarming};

inline EFuncType trialFunction(ETrialType type) {  // the function that unlocks it
    return static_cast<EFuncType>(static_cast<int>(EFuncType::TrialRoundKill) + static_cast<int>(type) - 1);
}

struct TrialEntry {
    ETrialType TrialType{};
    int Level = 1;                                       // the level to fight next
    int DailyCount = 0, CombatCount = 0, BuyCombat = 0;  // fights allowed today, fought and bought
    double StartTm = 0, EndTm = 0;                       // when it is open, by the server's clock
    std::vector<Award> AwardList{};                      // of its level

    AttemptOffer more(int vip) const;
};
RECORD(TrialEntry, TrialType, Level, DailyCount, CombatCount, BuyCombat, StartTm, EndTm, AwardList)

struct TrialInfo {
    static constexpr GameEvent event = Event_Update_TrialInfo;
    std::vector<TrialEntry> TrialList;
};
RECORD(TrialInfo, TrialList)

// Answers queries on TrialInfo.
class kxTrialHandler {
public:
    TrialEntry entry(ETrialType) const;  // an unknown trial is closed, at level 1, without attempts
    bool isTrialOpen(ETrialType) const;
    bool isTrialOver(ETrialType) const;         // its time has passed: the record is out of date
    std::string getLeftTime(ETrialType) const;  // until it opens; "" when that is not still to come
    bool hasChallengeNotify(ETrialType) const;
    bool hasRedPoint() const;
};
inline Member<kxTrialHandler> kTrialHandler;

}  // namespace kx
