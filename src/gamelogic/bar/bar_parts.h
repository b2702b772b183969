#pragma once
#include "gamecore/enums.h"

#include <string_view>

// What several of recruitment's windows share.
namespace kx {

class Button;
class Node;

ERarityType drawnRarity(int heroId);                              // B to S, also for an unknown hero
constexpr int qualityOfRarity(int rarity) { return rarity + 2; }  // the quality whose colour marks this rarity
std::string_view countryName(ECountryType);                       // empty for an unknown country
int countryScene(ECountryType);

// Shows a newly recruited hero in the colour of his rarity. Fills what bindHero does, and "figure", "countryName",
// "typeName" and "motto" where the layout has them.
void bindRecruit(Node&, int heroId);

// Shows a draw's price in tokens on its button.
void bindPrice(Button&, EMoneyType, int amount);

// Opens the exchange for the missing tokens, or shows a toast if the player cannot buy any.
void offerTokens(EMoneyType, EBatchType, int count);

}  // namespace kx
