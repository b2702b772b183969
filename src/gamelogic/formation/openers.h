#pragma once
#include "gamecore/tables/attr_bonus.h"

#include <vector>

// The functions that open the windows of the battle layout, the formations and the war souls.
namespace kx {

class kxBaseWnd;
struct Formation;
struct FormationSkill;

kxBaseWnd& showFormationWnd(bool formEmbattleWnd = false);  // the editor; true reopens the line-up when it closes

void showTechWnd();
void showTechChangeWnd();  // chooses the formation in use
void showTechDetailWnd(const Formation&);
void showTechTipWnd(const FormationSkill&);
void showTechAttrWnd(const std::vector<AttrBonus>& totals);
void showTechUpgradeTipWnd();  // the same pop-up, with the total bonus of all activated formations

void showZhanhunTalentWnd();

}  // namespace kx
