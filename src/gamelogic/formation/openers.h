#pragma once
#include "gamecore/tables/attr_bonus.h"

#include <vector>

// The windows of the battle layout, the formations and the war souls, opened by one line.
namespace kx {

class kxBaseWnd;
struct Formation;
struct FormationSkill;

kxBaseWnd& showFormationWnd(bool formEmbattleWnd = false);  // the editor; true: its end shows the line-up again

void showTechWnd();
void showTechChangeWnd();  // which formation fights beside the heroes
void showTechDetailWnd(const Formation&);
void showTechTipWnd(const FormationSkill&);
void showTechAttrWnd(const std::vector<AttrBonus>& totals);
void showTechUpgradeTipWnd();  // the same pop-up, with the total bonus of all activated formations

void showZhanhunTalentWnd();

}  // namespace kx
