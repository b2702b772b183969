/*
 * Builds image paths for heroes, skills, countries, emblems and frames, from table columns or from
 * fixed naming patterns. Lookups that may fail end in a default picture. Hero pictures share
 * pictureOf and the coloured frames share frame, so a change to either fallback reaches all their
 * callers.
 */
#include "gamecore/player/icons.h"

#include "gamecore/tables/data_config.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/hero_growth.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"

namespace kx {
namespace {

// The column is a pointer to member, so one lookup serves several pictures. The fallback covers
// both a missing avatar row and an empty cell.
std::string pictureOf(int avatarId, std::string HeroAvatar::* column, std::string_view otherwise) {
    const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(avatarId);
    return avatar && !(avatar->*column).empty() ? avatar->*column : std::string(otherwise);
}

std::string frame(std::string_view kind, int quality) {
    // Qualities outside the range take the nearest frame: 0 gives the picture numbered 1, and
    // anything above Max gives that of Max.
    return str("image/frame/", kind, std::clamp(quality, 1, static_cast<int>(EQuality::Max)), ".png");
}

}  // namespace

std::string kxIconHelper::getHeroIconPath(int id) { return describe(EResourceType::Hero, id).icon; }

std::string kxIconHelper::getPlayerHeadIconPath(int id) {
    const Hero* hero = kxHeroTable.getRecord(id);
    // The id is tried as a hero first and taken for an avatar only if no hero has it. An id
    // present in both tables therefore means the hero.
    return pictureOf(hero ? hero->avatarId : id, &HeroAvatar::lordhead, "image/icon/headicon/1.jpg");
}

std::string kxIconHelper::getHeroHandbookPath(int avatarId) {
    return pictureOf(avatarId, &HeroAvatar::heroHandBook, "image/icon/herohandbook/1.png");
}

std::string kxIconHelper::getHeroSurnamePath(int avatarId) {
    std::string card = getHeroHandbookPath(avatarId);
    // Keeps the file name with its slash and changes the folder: image/icon/herohandbook/1.png
    // becomes image/icon/herosurname/1.png. The handbook path must contain a slash, or substr
    // throws.
    return str("image/icon/herosurname", card.substr(card.rfind('/')));
}

std::string kxIconHelper::getSkillIconPath(int skillId) {
    const HeroSkill* skill = kxHeroSkillTable.getRecord(skillId);
    return skill && !skill->icon.empty() ? skill->icon : "image/icon/invalid/invald.png";
}

std::string_view kxIconHelper::getHeroTypeIconPath(EHeroType type) {
    switch (type) {
        case EHeroType::STR: return "image/icon/herotag/type_li.png";
        case EHeroType::INT: return "image/icon/herotag/type_zhi.png";
        case EHeroType::VIT: return "image/icon/herotag/type_ti.png";
    }
    // Reached by values outside the three types, such as 0. The returned views stay valid because
    // they point at string literals.
    return "image/icon/invalid/invald.png";
}

std::string kxIconHelper::getLegionIconPath(int emblem) {
    // Emblem 0 gives an empty path instead of a default picture.
    return emblem ? str("image/icon/legion/", emblem, ".png") : "";
}

kxIconHelper::CountryPictures kxIconHelper::getHeroCountryBgAndText(ECountryType country) {
    switch (country) {
        case ECountryType::Wei:
            return {"image/background/bg_weiguo.jpg", "image/title/title_wei.png", "image/icon/herotag/type_wei.png",
                    "image/background/bg_weiguo2.jpg"};
        case ECountryType::Shu:
            return {"image/background/bg_shuguo.jpg", "image/title/title_shu.png", "image/icon/herotag/type_shu.png",
                    "image/background/bg_shuguo2.jpg"};
        case ECountryType::Wu:
            return {"image/background/bg_wuguo.jpg", "image/title/title_wu.png", "image/icon/herotag/type_wu.png",
                    "image/background/bg_wuguo2.jpg"};
        // Any value other than the three above, 0 included, gets this set, so callers always
        // receive four usable paths.
        default:
            return {"image/background/bg_qunxiong.jpg", "image/title/title_qun.png", "image/icon/herotag/type_qun.png",
                    "image/background/bg_qunxiong2.jpg"};
    }
}

std::string kxColor::getHeroFrameByQuality(int quality) { return frame("frame_", quality); }
std::string kxColor::getHeroFrameTex(int qualityLevel) {
    // The quality level is a table row, not a colour, so it is converted to the colour grade
    // before it can number a frame.
    return frame("frame_", kxHeroQualityTable.exchangeHeroQuality(qualityLevel).quality);
}
std::string kxColor::getOtherFrameTex(int quality) { return frame("other_frame_", quality); }

}  // namespace kx
