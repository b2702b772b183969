#pragma once
#include "gamecore/player/heroes.h"
#include "gamecore/tables/campaign.h"

// The campaign that the player explores. It has a line-up of its own, whose heroes keep their wounds.
namespace kx {

// ---- All campaigns ----

inline constexpr int kCampaignFinished = 100;  // percent

struct CampaignOpenInfo {
    int OpenId = 0;  // 0: none is open
};
RECORD(CampaignOpenInfo, OpenId)
struct CampaignBoxCount {
    int BoxType = 0, Count = 0;
};
RECORD(CampaignBoxCount, BoxType, Count)
struct CampaignEntry {
    int CampaignId = 0, Progress = 0;
    std::vector<CampaignBoxCount> BoxCount;
    std::vector<std::string> BoxList;  // the event names of the opened boxes
};
RECORD(CampaignEntry, CampaignId, Progress, BoxCount, BoxList)
struct CampaignInfo {
    CampaignOpenInfo OpenInfo;
    std::vector<CampaignEntry> CampaignList = {};

    const CampaignEntry* find(int campaignId) const;
    bool isUnlocked(const Campaign&, int peerageId) const;
};
RECORD(CampaignInfo, OpenInfo, CampaignList)

// ---- The open campaign ----

struct CampaignCardOffer {
    std::array<int, 3> Cards{};
    bool Rerolled = false;
};
RECORD(CampaignCardOffer, Cards, Rerolled)
struct CampaignHelperOffer : HeroBaseInfo {
    int HelperId = 0;
};
RECORD(CampaignHelperOffer, HelperId, HeroId, TemplateId, AvatarId, Level, Quality, Star, Awake, FV)

struct CampaignEventDetail {
    std::string EventName;
    ECampaignEventState State{};
    ECampaignEventVisible Visible{};
    std::optional<JsonDoc> Extra = {};  // a CampaignCardOffer, or a list of CampaignHelperOffer

    bool isVisible() const { return Visible == ECampaignEventVisible::True; }
    bool isWaiting() const { return isVisible() && State == ECampaignEventState::Waiting; }
    template<class T> T extra() const {
        T offer{};
        if (Extra) readJson(Extra->root(), offer);
        return offer;
    }
};
RECORD(CampaignEventDetail, EventName, State, Visible, Extra)

struct CampaignMap {
    static constexpr bool kLasts = true;
    std::vector<CampaignEventDetail> EventList;
    std::vector<std::uint32_t> VisibleMap;  // a bit a cell, the lowest first

    static constexpr int kCellsPerWord = 32;
    bool isExplored(int mindex) const;  // also true beyond the last word
};
RECORD(CampaignMap, EventList, VisibleMap)

struct CampaignState {
    static constexpr bool kLasts = true;
    int RoleSite = 0;
    ECampaignRoleState RoleState{};
    std::vector<int> TriggerList = {};  // groups to play; 0 ends the list
    std::string EventName = {};         // the event that the last answer was about
    std::vector<int> Extra = {};        // on maps with pursuers: the fights left until they arrive

    int trigger(std::size_t step) const { return step <= TriggerList.size() ? TriggerList[step - 1] : 0; }  // from 1
};
RECORD(CampaignState, RoleSite, RoleState, TriggerList, EventName, Extra)

struct CampaignStep {
    int Cell = 0;
    std::vector<int> Revealed;
};
RECORD(CampaignStep, Cell, Revealed)

struct CampaignLogEntry {
    std::string EventName;
    double LogTm = 0;
};
RECORD(CampaignLogEntry, EventName, LogTm)
struct CampaignLog : std::vector<CampaignLogEntry> {  // the newest last
    static constexpr GameEvent event = Event_GS_Campaign_Log_Ack;
};

// ---- The campaign team ----

using CampaignSlots = std::array<std::int64_t, 9>;  // the HeroId in each cell; 0: empty

struct CampaignZhanwei {
    int ZhanweiId = 0;
};
RECORD(CampaignZhanwei, ZhanweiId)
struct CampaignFormation {
    int FormationId = 0;
};
RECORD(CampaignFormation, FormationId)
struct CampaignPower {
    std::int64_t FV = 0;
};
RECORD(CampaignPower, FV)
struct CampaignPlace {
    int Index = 0;
    std::int64_t HeroId = 0;
};
RECORD(CampaignPlace, Index, HeroId)
struct SelfTeam {
    static constexpr bool kLasts = true;
    static constexpr GameEvent event = Event_GS_Campaign_FightLayout_Ack;
    CampaignZhanwei Zhanwei;
    CampaignFormation Formation = {};
    CampaignPower RoleBaseInfo = {};
    std::vector<CampaignPlace> HeroList = {};
};
RECORD(SelfTeam, Zhanwei, Formation, RoleBaseInfo, HeroList)

struct CampaignBag {
    static constexpr bool kLasts = true;
    std::vector<HeroBaseInfo> HelperList;  // heroes lent by the campaign
    std::vector<int> CardList = {};
};
RECORD(CampaignBag, HelperList, CardList)

struct CampaignHeroState {
    std::int64_t HeroId = 0;
    double HP = 0, MP = 0;  // in percent
};
RECORD(CampaignHeroState, HeroId, HP, MP)
struct HeroState {
    static constexpr bool kLasts = true;
    std::vector<CampaignHeroState> HeroList;
};
RECORD(HeroState, HeroList)

// Answers queries on the campaign records, and keeps what the answers leave for the map to animate. A record that has
// not arrived reads as empty. Pointers and references are valid until the next answer.
class kxCampaignHandler {
public:
    // ---- The list ----
    int getOpenId() const;
    const CampaignEntry* getCampaignInfo(int campaignId) const;
    int getProgress(int campaignId) const;
    CampaignBoxes getBoxNum(int campaignId) const;  // opened
    bool hasAllSecrets(int campaignId) const;
    bool campaignUnLock(const Campaign&) const;
    bool campaignRed(const Campaign&) const;
    bool hasRedPoint() const;

    // ---- The map ----
    const CampaignMapSet& mapSet() const { return kxCampaignTable.getMapSet(getOpenId()); }
    const CampaignMap& map() const;
    const CampaignState& state() const;
    const CampaignEventDetail* getEventDetail(std::string_view name) const;
    bool isEventNameGetted(std::string_view name) const;  // a box, in this or an earlier exploration
    void getEventDiffList(int group);                     // into `diffEvent`; 0 leaves it as it is

    std::vector<CampaignStep> PathList;
    std::string EventName;  // the event whose triggers are played next
    std::span<const CampaignTrigger> diffEvent;
    std::string FightEventName;   // the enemy of the last fight
    int CardId = 0;               // just won
    bool boxHasAwards = false;    // the box that was just opened
    bool fightResultAck = false;  // a won fight's trigger step is still to play

    // ---- The team ----
    int getZhanweiId() const;
    int getFormationId() const;
    std::int64_t getFightValue() const;
    std::vector<HeroBaseInfo> getHeroList() const;  // own and lent, fallen ones too; strongest first
    std::optional<HeroBaseInfo> getHeroDetail(std::int64_t heroId) const;
    const CampaignHeroState* getHeroInfo(std::int64_t heroId) const;  // none: unhurt
    bool hasFallen(std::int64_t heroId) const;

    CampaignSlots slots{};
    void switchSlots();  // reloads `slots` from the server's record
    bool isEmpty() const { return slots == CampaignSlots{}; }
    bool isWorking(std::int64_t heroId) const { return std::ranges::count(slots, heroId) > 0; }
    bool isCellOpen(int cell) const;

    // ---- The cards ----
    std::vector<int> getCardList() const;  // the best first
    bool buffCardIsGetted(int cardId) const;
    struct CardTotal {
        int count = 0;
        double fvFactor = 0;
    };
    CardTotal buffCardTypeNum(EQuality) const;
};
inline Member<kxCampaignHandler> kCampaignHandler;

}  // namespace kx
