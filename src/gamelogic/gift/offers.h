#pragma once
#include "gamelogic/shared/panel.h"

// The offers that the gift window, a pop-up and a promotion page all show. Each function fills the layout that they
// include for it.
namespace kx {

void bindFirstDays(Node&);  // "layout/gift/first_days"
void claimFirstRecharge();
void bindFirstClaim(Node& button);  // grey once the day's award is claimed

void bindHeroPack(Node&);  // "layout/gift/hero_pack"
void buyHeroPack();

}  // namespace kx
