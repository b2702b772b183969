/*
 * Loads the art, voices and effects of battle figures and answers lookups on them. Avatar and
 * sound rows first pass through a prepare function, which converts file values and fills the
 * fields that the file lacks, so the lookups read finished values. Avatar id 0 yields a null row,
 * which the avatar lookups turn into a neutral answer.
 */
#include "gamecore/tables/hero_art.h"

#include "platform/log.h"

#include <ranges>

namespace kx {

namespace {

void placeHud(HeroAvatar& row) {
    constexpr double kGapAboveHead = 7;
    // Raises the bars before halving, so the focus point is half of the raised height: 193 in the
    // file gives 200 and 100. A second run on the same row would add the gap again.
    row.hudOffsetY += kGapAboveHead;
    row.focusOffsetY = row.hudOffsetY / 2;
}

void prepareSound(HeroAvatarSound& row) {
    constexpr double kFramesPerSecond = 30;
    constexpr std::pair<std::string_view, int> kSkillSlots[] = {
        {"skill0", 0}, {"skill0_1", 0}, {"skill1", 1}, {"skill1_1", 1}, {"skill2", 2}, {"skill3", 3}, {"skill4", 4}};
    // Frame 15 becomes 0.5 seconds, which getSound hands out as the delay.
    row.soundFrame /= kFramesPerSecond;
    // Both "skill1" and "skill1_1" give slot 1. Animations outside the list keep -1, so a search
    // for slots 0 to 4 passes over them.
    for (auto [sequence, slot] : kSkillSlots)
        if (row.sequenceName == sequence) row.skillIndex = slot;
}

}  // namespace

HeroAvatarTable kxHeroAvatarTable{{.file = "config/hero/heroAvatarCsv",
                                   .key = by(&HeroAvatar::avatarId),
                                   .prepare = placeHud,
                                   .warning = "HeroAvatar",
                                   .fallback = 1}};
HeroAvatarSoundTable kxHeroAvatarSoundTable{
    {.file = "config/hero/heroAvatarSoundCsv", .key = grouped(&HeroAvatarSound::avatarId), .prepare = prepareSound}};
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

// The fixed point serves both id 0 and a row without a card position.
Point HeroAvatarTable::getVipHeroPosById(int avatarId) const {
    const HeroAvatar* row = getRecord(avatarId);
    return row && row->cardPosition ? Point((*row->cardPosition)[0], (*row->cardPosition)[1]) : Point(560, 203);
}

// When two rows match, the later one wins, here and below.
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
