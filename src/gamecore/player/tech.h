#pragma once
#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"

// How formations grow. The names of this area call a formation "tech", to tell it from the battle layout.
namespace kx {

// What is due next for a formation: a level, or a grade where it has reached the last level of its own.
struct TechStep {
    enum Kind { Level, Grade, Top } kind = Top;
    std::vector<Award> costs{};
    int nextCap = 0;  // of a grade: the level that the formation may then reach
};
TechStep nextTechStep(const FormationDetail&);
const FormationActSkillUpgrade* nextActSkillStep(const FormationDetail&);  // null at the highest level

// What the player could do with his formations now.
class kxTechHandler {
public:
    bool getTechCanActive(int formationId) const;
    bool getTechCanUpgrade(int formationId) const;  // by a level or a grade
    bool getTechCanActSkill(int formationId) const;
    bool getTechCanZhanhun() const;
    bool getHeroNotify(int formationId) const;  // any of these
    bool hasRedPoint() const;

    int lastFormationId = 0;       // whose activation was asked for
    bool techUpgradeFlag = false;  // a level or a grade was gained, and the level pane has not shown it yet
};
inline Member<kxTechHandler> kTechHandler;

}  // namespace kx
