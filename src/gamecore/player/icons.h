#pragma once
#include "gamecore/enums.h"

#include <string>

namespace kx {

// Image paths of heroes, skills and emblems. The icons of resources come from describe().
namespace kxIconHelper {
// By a hero's id, or by that of an avatar.
std::string getHeroIconPath(int id);
std::string getPlayerHeadIconPath(int id);
// By an avatar's id.
std::string getHeroHandbookPath(int avatarId);
std::string getHeroSurnamePath(int avatarId);  // the square top part of the handbook picture

std::string getSkillIconPath(int skillId);
std::string_view getHeroTypeIconPath(EHeroType);
std::string getLegionIconPath(int emblem);

struct CountryPictures {
    std::string_view background, title, tag, background2;
};
CountryPictures getHeroCountryBgAndText(ECountryType);
}  // namespace kxIconHelper

// Frames in the colour of a quality.
namespace kxColor {
std::string getHeroFrameByQuality(int quality);
std::string getHeroFrameTex(int qualityLevel);  // by a hero's quality level
std::string getOtherFrameTex(int quality);
}  // namespace kxColor

}  // namespace kx
