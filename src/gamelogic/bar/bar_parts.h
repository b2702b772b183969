#pragma once
#include "gamecore/enums.h"

#include <string_view>

// What several of recruitment's windows share.
namespace kx {

class Node;

ERarityType drawnRarity(int heroId);                              // B to S, also for an unknown hero
constexpr int qualityOfRarity(int rarity) { return rarity + 2; }  // whose colour shows it
std::string_view countryName(ECountryType);                       // "" for a number that names none
int countryScene(ECountryType);

// A hero as he is recruited, in the colour of his rarity. Fills what bindHero does, and "figure", "countryName",
// "typeName" and "motto" where the layout has them.
void bindRecruit(Node&, int heroId);

// A price in tokens: "spriteMoney" and "lbMoney".
void bindPrice(Node&, EMoneyType, int amount);

// Sells missing tokens, or says that the diamonds pay for none.
void offerTokens(EMoneyType, EBatchType, int count);

}  // namespace kx
