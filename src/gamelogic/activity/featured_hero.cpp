/*
 * Presents a hero as newly made from its table row, not as the player owns it. Country and type
 * index the text arrays directly and must lie within them.
 */
#include "gamelogic/activity/featured_hero.h"

#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/shared/faces.h"

namespace kx {

void bindFeaturedHero(Node& node, const Hero& hero) {
    bindHero(node, newHeroInfo(hero));
    get<Label>(node, "lbCountry").setText(std::string(ECountryDesc[static_cast<int>(hero.country)]));
    get<Label>(node, "lbTypeDesc").setText(std::string(EHeroTypeDesc[static_cast<int>(hero.heroType)]));
}

}  // namespace kx
