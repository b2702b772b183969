/*
 * Defines the tables for the growth of equipment and the few calculations on them: the gold for
 * several levels, the look of the star row and the text of suit bonuses. The level price also
 * depends on the player's current level, read from g_Self at each call.
 */
#include "gamecore/tables/equip_growth.h"

#include "gamecore/player/self_role.h"
#include "gamecore/tables/price_of_levels.h"
#include "gamecore/tables/resources.h"

namespace kx {

EquipLevelUpgradeTable kxEquipLevelUpgradeTable{{.file = "config/equip/equipLevelUpgradeCsv", .key = position()}};
Table<EquipQuality> kxEquipQualityTable{{.file = "config/equip/equipQualityCsv", .key = position()}};
Table<EquipQualityUpgrade> kxEquipQualityUpgradeTable{
    {.file = "config/equip/equipQualityUpgradeCsv",
     .key = by(&EquipQualityUpgrade::id, &EquipQualityUpgrade::quality)}};
EquipStarUpgradeTable kxEquipStarUpgradeTable{{.file = "config/equip/equipStarUpgradeCsv", .key = position()}};
Table<EquipCuilianUpgrade> kxEquipCuilianUpgradeTable{
    {.file = "config/equip/equipCuilianUpgradeCsv", .key = position()}};
Table<EquipHole> kxEquipHoleTable{{.file = "config/equip/equipHoleCsv", .key = position()}};
EquipSuitTable kxEquipSuitTable{{.file = "config/equip/equipSuitCsv", .key = by(&EquipSuit::id)}};

std::int64_t EquipLevelUpgradeTable::getCost(int level, int levels) const {
    // From level 10 with 5 levels asked and a player at 12, the target is 12. With a player at 10
    // it would be 10, so the max below raises it to 11 and one level is still priced.
    int target = std::min(level + levels, g_Self.getLevel());
    return priceOfLevels(*this, &EquipLevelUpgrade::cost, level, std::max(target, level + 1));
}

std::array<EquipStarUpgradeTable::Star, 5> EquipStarUpgradeTable::refreshStar(int stars) const {
    constexpr std::string_view kImages[] = {"image/star/star_herolistAwake.png", "image/star/star_soulHall.png",
                                            "image/star/star_herolistAwake.png", "image/star/star_3.png"};
    // 7 stars give full 1 and above 2: two pictures of kind 2, then three of kind 1. At 15, full
    // is 3 but above is 0, so kImages[full + 1] is not read past the end. Below 5, the unfilled
    // places are grey.
    int full = std::clamp(stars, 0, 15) / 5, above = std::clamp(stars, 0, 15) % 5;
    std::array<Star, 5> look;
    for (int i = 0; i < 5; ++i) look[i] = i < above ? Star{kImages[full + 1], false} : Star{kImages[full], full == 0};
    return look;
}

std::string EquipSuitTable::calEquipSuit(const std::vector<AttrBonus>& effect) const {
    std::string text;
    for (const AttrBonus& bonus : effect) {
        bool percent = bonus.addition == EAttrAdditionType::Percent;
        // Percent bonuses are stored as fractions, so 0.05 is shown as 5%. Each entry starts with
        // a space, and an empty list gives an empty text.
        text +=
            str(" ", getItemPropStr(bonus.type), "+", percent ? bonus.value * 100 : bonus.value, percent ? "%" : "");
    }
    return text;
}

}  // namespace kx
