#pragma once
#include "gamecore/event.h"
#include "gamecore/player/heroes.h"

namespace kx {

inline constexpr int kFormationCells = 9, kPartnerSlots = 3, kMostFighters = 5;

struct BattleLayout {
    static constexpr GameEvent event = Event_Update_Formation;
    std::array<int, 12> Layout{};  // hero template ids: nine cells, then three partners; 0: empty
    int ZhanweiId = 0;             // which cells are open
    int FormationId = 0;           // the formation whose god joins the battle
};
RECORD(BattleLayout, Layout, ZhanweiId, FormationId)

struct FormationSkillHeld {
    int SkillId = 0, Level = 0;
    int Bless = 0;  // blessing gathered towards the next level
};
RECORD(FormationSkillHeld, SkillId, Level, Bless)

struct FormationDetail {
    int FormationId = 0, Level = 0, Grade = 0;
    FormationSkillHeld ActSkill;
    std::vector<int> PasSkill;  // the unlocked passive skills
};
RECORD(FormationDetail, FormationId, Level, Grade, ActSkill, PasSkill)

struct FormationInfo {
    static constexpr GameEvent event = Event_Update_Formation;
    std::vector<FormationDetail> FormationList;
    std::vector<AttrBonus> AttrList;
};
RECORD(FormationInfo, FormationList, AttrList)

// The working copy of the battle layout. Windows change the slots in place and then save them.
class kxFormationHandler {
public:
    using Slots = std::array<int, 12>;
    Slots slots{};

    void playerKnown() { updateServerFormation(); }
    void updateServerFormation();  // reloads the slots from the server's record
    void reset() { slots = {}; }
    void exchange(int a, int b, int hero);  // slots count from 1; a gets b's hero, b gets `hero`
    // Sends the slots; 0 keeps the current battle position. An unchanged layout is sent only with `force`.
    void save(int zhanweiId = 0, bool force = false);
    // Sends other slots than the current ones, which stay as they are until the server has confirmed.
    void request(int zhanweiId, const Slots&, bool force = false);
    bool isSlotOpen(int slot) const;  // a cell of the position in use, or a partner slot that the level has unlocked

    // ---- The layout. Working heroes are those who fight, not the partners. ----
    std::vector<int> getWorkingHeroId() const;  // held or not
    std::vector<int> getPartnerHeroId() const;
    std::vector<kxHeroHandler::Held> getWorkingHero() const;
    int getWorkingHeroCount() const { return static_cast<int>(getWorkingHero().size()); }
    bool isEmpty() const { return getWorkingHero().empty(); }
    bool isWorking(int hero) const;
    bool isPartner(int hero) const;
    bool isInFormation(int hero) const { return isWorking(hero) || isPartner(hero); }

    // ---- Partner slots 1 to 3 ----
    int getParterTechOpenLevel(int partner) const;  // the player's level that opens it
    bool parterEnableByPos(int partner) const;
    bool hasEmptyParter() const;

    // ---- Formations ----
    std::shared_ptr<const FormationDetail> getFormationDetail(int formationId) const;  // null unless it is activated
    bool isTechOpen(int formationId) const { return getFormationDetail(formationId) != nullptr; }
    bool isPassiveActive(int formationId, int skillId) const;

    bool hasRedPoint() const;  // another hero could be placed

private:
    std::optional<Slots> m_lastSlots;  // as last confirmed by the server
};
inline Member<kxFormationHandler> kFormation;

}  // namespace kx
