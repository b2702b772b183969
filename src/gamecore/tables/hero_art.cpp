#include "gamecore/tables/hero_art.h"

#include "platform/log.h"

#include <ranges>

namespace kx {

HeroAvatarTable kxHeroAvatarTable{{.file = "config/hero/heroAvatarCsv",
                                   .key = by(&HeroAvatar::avatarId),
                                   .prepare =
                                       [](HeroAvatar& row) {
                                           row.hudOffsetY += 7;
                                           row.focusOffsetY = row.hudOffsetY / 2;
                                       },
                                   .warning = "HeroAvatar",
                                   .standIn = 1}};
HeroAvatarSoundTable kxHeroAvatarSoundTable{{.file = "config/hero/heroAvatarSoundCsv",
                                             .key = grouped(&HeroAvatarSound::avatarId),
                                             .prepare = [](HeroAvatarSound& row) {
                                                 row.soundFrame /= 30;
                                                 std::string_view name = row.sequenceName;
                                                 if (name.starts_with("skill") &&
                                                     (name.size() == 6 || name == "skill0_1" || name == "skill1_1") &&
                                                     name[5] >= '0' && name[5] <= '4')
                                                     row.skillIndex = name[5] - '0';
                                             }}};
Table<HeroEffect> kxHeroEffectTable{{.file = "config/hero/heroEffectCsv", .key = by(&HeroEffect::id)}};

std::string HeroAvatarTable::getAvatarSoundPath(int avatarId, EAvatarSoundType kind) const {
    const HeroAvatar* row = getRecord(avatarId);
    if (!row) return {};
    return kind == EAvatarSoundType::Click ? row->click : kind == EAvatarSoundType::Skill ? row->skill : "";
}

int HeroAvatarTable::getRotationY(int avatarId, int side) const {
    const HeroAvatar* row = getRecord(avatarId);
    return row && row->aniDirection == side ? 180 : 0;
}

Point HeroAvatarTable::getVipHeroPosById(int avatarId) const {
    const HeroAvatar* row = getRecord(avatarId);
    return row && row->cardPosition ? Point((*row->cardPosition)[0], (*row->cardPosition)[1]) : Point(560, 203);
}

// Of two equal rows the later one counts, here and below.
HeroAvatarSoundTable::Sound HeroAvatarSoundTable::getSound(int avatarId, std::string_view sequenceName) const {
    for (const HeroAvatarSound& row : getSoundList(avatarId) | std::views::reverse)
        if (row.sequenceName == sequenceName) return {row.sound, row.soundFrame};
    return {};
}

const HeroAvatarSound* HeroAvatarSoundTable::getAttackSoundRecord(int avatarId, int skillIndex) const {
    for (const HeroAvatarSound& row : getSoundList(avatarId) | std::views::reverse)
        if (row.skillIndex == skillIndex) return &row;
    echoWarning("warning: can not find attackSound: avatarId=", avatarId, ", skillIndex=", skillIndex);
    return nullptr;
}

}  // namespace kx
