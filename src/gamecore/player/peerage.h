#pragma once
#include "gamecore/event.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/task.h"

#include <span>

namespace kx {

struct Peerage;
struct PeerageDailyTask;
struct PeerageTalent;

// The player's noble rank, the progress to the next one, and what the rank has unlocked.

struct PeerageBaseInfo {
    int PeerageId = 0;
    std::int64_t Prestige = 0;  // towards the next rank; the currency of this name is the salary
};
RECORD(PeerageBaseInfo, PeerageId, Prestige)

struct PeerageDispatch {
    int Index = 0, TaskId = 0;
    double EndTm = 0;            // server time; 0: not started
    ECommonState State{};        // YES: its award is collected
    std::vector<int> HeroIds{};  // template ids
};
RECORD(PeerageDispatch, Index, TaskId, EndTm, State, HeroIds)

struct PeerageTalentHeld {
    int TalentId = 0, Level = 0;
    AttrBonus Attr{};
};
RECORD(PeerageTalentHeld, TalentId, Level, Attr)

struct PeeragePost {
    int Index = 0;       // chief general, deputy, lieutenant
    int TemplateId = 0;  // 0: empty
    AttrBonus Attr{};    // without a type where it gives nothing
};
RECORD(PeeragePost, Index, TemplateId, Attr)

struct PeerageBuilding {
    int AppointId = 0;
    std::vector<PeeragePost> SlotList{};
};
RECORD(PeerageBuilding, AppointId, SlotList)

struct PeerageAwardInfo {
    ECommonState DailyAward{};       // NO while today's is to be claimed
    std::vector<int> UnlockAward{};  // the ranks whose award is claimed
};
RECORD(PeerageAwardInfo, DailyAward, UnlockAward)

struct PeerageInfo {
    static constexpr GameEvent event = Event_Peerage_Data_Ack;
    PeerageBaseInfo BaseInfo{};
    std::vector<PeerageDispatch> DailyTask{};
    std::vector<TaskEntry> UpgradeTask{};  // empty while no promotion is open; YES: done
    std::vector<PeerageTalentHeld> TalentList{};
    std::vector<PeerageBuilding> AppointList{};
    PeerageAwardInfo AwardInfo{};
};
RECORD(PeerageInfo, BaseInfo, DailyTask, UpgradeTask, TalentList, AppointList, AwardInfo)

// ---- Rules that the windows and the local server share ----

inline constexpr int kPeeragePosts = 3;       // of a building
inline constexpr int kTalentActivation = 10;  // talent points
double dispatchSeconds(const PeerageDailyTask&);
int talentValue(const PeerageTalent&, int level);
bool isDispatched(const PeerageInfo&, int heroId);
bool isPromotionReady(const PeerageInfo&);

// Answers queries on PeerageInfo. Without the record, every answer is false or empty.
class kxPeerageHandler {
public:
    std::shared_ptr<const PeerageInfo> info() const;  // empty until the server has sent it
    int getPeerageId() const { return std::max(info()->BaseInfo.PeerageId, 1); }
    int getMaxPeerageLevel() const;
    std::span<const Peerage> getRanksInSight() const;  // up to the player's, and the next two
    bool canPeerageUp() const { return isPromotionReady(*info()); }
    bool hasRedPoint() const;

    // ---- Dispatches ----
    int getCompleteTask(std::span<const PeerageDispatch>) const;
    bool isInTasking(int heroId) const { return isDispatched(*info(), heroId); }
    std::vector<kxHeroHandler::Held> getTaskHeroList(ECountryType, int lowestStar) const;  // the best first
    bool taskCanDo(const PeerageDispatch&) const;
    bool havePeerageTask() const;
    bool havePeerageTaskAward() const;
    std::vector<int> wndTaskHeroSelList;  // the heroes chosen for the dispatch that is being set up

    // ---- Talents. No window leads to them or to the appointments, so the red dot ignores both. ----
    std::span<const PeerageTalent> getTalentListById(int rank) const;
    std::optional<PeerageTalentHeld> getTalentDetail(int talentId) const;
    bool canRaiseTalent(const PeerageTalent&) const;  // or activate it, whatever points are held
    bool havePeerageTalenUpOrActiveByPeerageId(int rank) const;

    // ---- Appointments ----
    std::optional<PeerageBuilding> getAppointDetailById(int buildingId) const;
    std::optional<PeerageBuilding> getAppointDetailByHeroTempId(int heroId) const;
    std::optional<PeeragePost> getAppointSlotByHeroTempId(int heroId) const;
    std::optional<PeeragePost> getAppointDetailByIdAndIdx(int buildingId, int post) const;
    bool haveFvHeroAndFree(int heroId) const;  // a stronger hero holds no post
    bool buildHavePosAppoint(int buildingId) const;

    // ---- Awards ----
    bool getPeerageAwardState(int rank) const;  // claimed
    bool haveDailyAward() const;
    bool havePeerageLvAward() const;
    bool havePeerageAward() const { return haveDailyAward() || havePeerageLvAward(); }
};
inline Member<kxPeerageHandler> kPeerageHandler;

}  // namespace kx
