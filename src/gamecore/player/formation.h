#pragma once
#include "gamecore/player/heroes.h"

namespace kx {

inline constexpr int kFormationCells = 9, kPartnerSlots = 3, kMostFighters = 5;

struct BattleLayout {
    std::array<int, 12> Layout{};  // heroes: the nine cells of the battlefield, then three partners; 0: nobody
    int ZhanweiId = 0;             // which cells are open
    int FormationId = 0;           // the god that fights beside them
};
RECORD(BattleLayout, Layout, ZhanweiId, FormationId)

struct FormationSkillHeld {
    int SkillId = 0, Level = 0;
    int Bless = 0;  // gathered for the next level
};
RECORD(FormationSkillHeld, SkillId, Level, Bless)

struct FormationDetail {
    int FormationId = 0, Level = 0, Grade = 0;
    FormationSkillHeld ActSkill;
    std::vector<int> PasSkill;  // the active ones
};
RECORD(FormationDetail, FormationId, Level, Grade, ActSkill, PasSkill)

struct FormationInfo {
    std::vector<FormationDetail> FormationList;
    std::vector<AttrBonus> AttrList;
};
RECORD(FormationInfo, FormationList, AttrList)

// The heroes who fight and where they stand. Windows change the slots in place and then save them.
class kxFormationHandler {
public:
    using Slots = std::array<int, 12>;
    Slots slots{};

    void playerKnown() { updateServerFormation(); }
    void updateServerFormation();  // takes the layout that the server has
    void reset() { slots = {}; }
    void exchange(int a, int b, int hero);  // slots 1 to 12: a gets what b held, b this hero
    // 0: in the position it has. An unchanged layout is sent by force alone.
    void save(int zhanweiId = 0, bool force = false);
    // The same for other slots than the present ones, which stay as they are until the server has agreed.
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
    std::shared_ptr<const FormationDetail> getFormationDetail(int formationId) const;  // nothing for one not activated
    bool isTechOpen(int formationId) const { return getFormationDetail(formationId) != nullptr; }
    bool isPassiveActive(int formationId, int skillId) const;

    bool hasRedPoint() const;  // somebody could still be placed

private:
    std::optional<Slots> m_lastSlots;  // those of the server
};
inline Member<kxFormationHandler> kFormation;

}  // namespace kx
