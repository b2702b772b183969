#include "gamecore/player/cell_view.h"

#include "gamebase/text_util.h"
#include "gamecore/combat/records.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/resources.h"

namespace kx {
namespace {

constexpr int kPlainFrame = 5, kStars = 8, kStarPlaces = 5;
constexpr int kFrameAboveRarity = 2;  // rarities 1 to 3 have the frames of qualities 3 to 5

std::vector<EquipStarUpgradeTable::Star> heroStars(int count, bool awake) {
    count = std::clamp(count, 0, kStars);
    std::string_view image = awake ? "image/star/star_herolistAwake.png" : "image/star/star_soulHall.png";
    std::vector<EquipStarUpgradeTable::Star> stars;
    for (int i = 0; i < std::max(count, kStarPlaces); ++i) stars.push_back({image, i >= count});
    return stars;
}

bool isPrecious(const Award& award, int quality) {
    switch (award.Type) {
        case EResourceType::Hero:
        case EResourceType::HeroFrag: return true;
        case EResourceType::Money:
            return award.Id == static_cast<int>(EMoneyType::Diamond) ||
                   award.Id == static_cast<int>(EMoneyType::BarGeneral);
        case EResourceType::EquipFrag: return quality > static_cast<int>(EQuality::Golden);
        case EResourceType::Equip: return quality > static_cast<int>(EQuality::Purple);
        case EResourceType::Item: return quality >= static_cast<int>(EQuality::Golden);
        default: return false;
    }
}

std::string numberText(std::int64_t count) {
    constexpr std::int64_t kRoom = 99'999'999;  // a cell has no room for more digits
    return count <= kRoom ? str(count) : kxUtil::formatMoney(count);
}

}  // namespace

CellView view(const Award& award, AwardLook look) {
    Resource resource = describe(award.Type, award.Id);
    bool hero = award.Type == EResourceType::Hero || award.Type == EResourceType::HeroFrag;
    bool counted = award.Type == EResourceType::Money || award.Type == EResourceType::Props;
    CellView cell{.icon = resource.icon, .tip = award};
    cell.frame =
        hero ? kxColor::getHeroFrameByQuality(resource.rarity ? resource.rarity + kFrameAboveRarity : kPlainFrame)
             : kxColor::getOtherFrameTex(counted || !resource.quality ? kPlainFrame : resource.quality);
    if (look.name) cell.name.text = resource.name;
    if (look.number && award.Type != EResourceType::Hero) cell.number = numberText(award.Count);
    if (look.held && award.Type == EResourceType::Hero && kHeroHandler.find(award.Id)) cell.level = "已拥有";
    if (look.rarity) cell.rarity = resource.rarity;
    if (look.stars && hero)
        if (const HeroRarity* rarity = kxHeroRarityTable.getRecord(resource.rarity))
            cell.stars = heroStars(rarity->star, false);
    cell.fragment = award.Type == EResourceType::HeroFrag || award.Type == EResourceType::EquipFrag;
    cell.light = look.light && isPrecious(award, resource.quality);
    return cell;
}

CellView view(const HeroBaseInfo& hero, bool rarity) {
    if (!hero.TemplateId) return {.frame = kxColor::getOtherFrameTex(3), .level = "1", .stars = heroStars(0, false)};
    CellView cell{.icon = kxIconHelper::getHeroIconPath(hero.TemplateId), .level = str(hero.Level), .tip = hero};
    cell.frame =
        hero.QualityLevel ? kxColor::getHeroFrameTex(hero.QualityLevel) : kxColor::getHeroFrameByQuality(hero.Quality);
    cell.stars = heroStars(hero.Star, hero.Awake > 0);
    if (rarity) cell.rarity = describe(EResourceType::Hero, hero.TemplateId).rarity;
    return cell;
}

HeroBaseInfo baseInfo(const BattleHero& unit) {
    return {.HeroId = unit.HeroId,
            .TemplateId = unit.TemplateId,
            .AvatarId = unit.AvatarId,
            .Level = unit.Level,
            .QualityLevel = unit.QualityLevel,
            .Star = unit.Star,
            .Awake = unit.Awake};
}

CellView view(const BattleHero& unit, bool name) {
    CellView cell = view(baseInfo(unit));
    if (name)
        cell.name = {describe(EResourceType::Hero, unit.TemplateId).name,
                     unit.QualityLevel ? kxHeroQualityTable.exchangeHeroQuality(unit.QualityLevel).quality : 1};
    return cell;
}

CellView view(const std::shared_ptr<const HeldEquip>& equip) {
    if (!equip) return {.frame = kxColor::getOtherFrameTex(1), .level = "1"};
    CellView cell{.icon = describe(EResourceType::Equip, equip->TemplateId).icon,
                  .frame = kxColor::getOtherFrameTex(equip->Quality),
                  .level = str(equip->Level),
                  .tip = equip};
    if (equip->Quality >= static_cast<int>(EQuality::Purple))
        std::ranges::copy(kxEquipStarUpgradeTable.refreshStar(equip->Star), std::back_inserter(cell.stars));
    return cell;
}

CellView view(const HeldSkill& skill) {
    return {.icon = kxIconHelper::getSkillIconPath(skill.SkillId),
            .level = skill.Level ? str("Lv.", skill.Level) : "未激活",
            .grey = skill.Level == 0,
            .tip = skill};
}

}  // namespace kx
