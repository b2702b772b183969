/*
 * Helpers for the recruitment windows, which turn table values into names, scene ids and rarities,
 * and fill hero nodes and price buttons. They keep no state: each call reads what it needs and
 * writes to the node or button it was given.
 */
#include "gamelogic/bar/bar_parts.h"

#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/bar.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/shared/acting.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/panel.h"
#include "platform/sprite.h"

namespace kx {

ERarityType drawnRarity(int heroId) {
    return std::clamp(static_cast<ERarityType>(kxHeroTable.getHeroRarity(heroId)), ERarityType::B, ERarityType::S);
}

std::string_view countryName(ECountryType country) {
    // A negative value becomes a huge unsigned one, so the single comparison below covers both
    // ends.
    auto index = static_cast<std::size_t>(country);
    return index < std::size(ECountryDesc) ? ECountryDesc[index] : "";
}

int countryScene(ECountryType country) {
    constexpr int kCountrySceneBase = 8000;  // the countries' scenes follow it in their order
    return kCountrySceneBase + static_cast<int>(std::clamp(country, ECountryType::Wei, ECountryType::Qun));
}

void bindRecruit(Node& node, int heroId) {
    const Hero* row = kxHeroTable.getRecord(heroId);
    if (!row) return;
    HeroBaseInfo hero = newHeroInfo(*row);
    // The hero is built from its table row, not from one the player owns, so its quality follows
    // from the rarity.
    hero.Quality = qualityOfRarity(row->rarity);
    hero.QualityLevel = 0;
    bindHero(node, hero);

    auto write = [&node](std::string_view name, std::string_view text) {
        // dynamic_cast gives null for a missing node as well as for one that is not a label, so
        // layouts may leave out any of these texts.
        if (auto* label = dynamic_cast<Label*>(node.find(name))) label->setText(std::string(text));
    };
    write("heroLevel", "");
    write("countryName", countryName(row->country));
    // The remainder keeps the index inside the array for any type.
    write("typeName", EHeroTypeDesc[static_cast<std::size_t>(row->heroType) % std::size(EHeroTypeDesc)]);
    write("motto", row->desc0);
    auto* figure = dynamic_cast<kxUIAnimation*>(node.find("figure"));
    if (figure && figure->refreshHeroCardTemplateId(heroId)) {
        figure->setAnimation("idle", true);
        // Figures shown side by side would otherwise move in step.
        figure->setRandomStartTime();
    }
}

void bindPrice(Button& button, EMoneyType token, int amount) {
    setPicture(get<Sprite>(button, "spriteMoney"), kxMoneyTable.getRecord(token)->moneyIcon);
    get<Label>(button, "lbMoney").setText(str('x', amount));
    button.setDear(isDear(token));
}

void offerTokens(EMoneyType token, EBatchType exchange, int count) {
    // With no exchanges left, the message appears and the exchange window stays closed.
    if (refuse(kxMoneyExchangeTable.getMoneyTypeExchangeCount(token) < 1, "兑换次数已用完")) return;
    showItemBatchWnd(exchange, count);
}

}  // namespace kx
