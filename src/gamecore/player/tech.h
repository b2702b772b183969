#pragma once
#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"

// Formation upgrades. Names here call a formation "tech", to distinguish it from the battle layout.
namespace kx {

// The next upgrade of a formation: a level, or a grade when it has reached the level cap of its grade.
struct TechStep {
    enum Kind { Level, Grade, Top } kind = Top;
    std::vector<Award> costs{};
    int nextCap = 0;  // for a grade: the new level cap
};
TechStep nextTechStep(const FormationDetail&);
const FormationActSkillUpgrade* nextActSkillStep(const FormationDetail&);  // null at the highest level

// Checks which formation upgrades are possible now.
class kxTechHandler {
public:
    bool getTechCanActive(int formationId) const;
    bool getTechCanUpgrade(int formationId) const;  // by a level or a grade
    bool getTechCanActSkill(int formationId) const;
    bool getTechCanZhanhun() const;             // there is a point to spend; does not look at the talents
    bool getHeroNotify(int formationId) const;  // any of these
    bool hasRedPoint() const;
};
inline Member<kxTechHandler> kTechHandler;

}  // namespace kx
