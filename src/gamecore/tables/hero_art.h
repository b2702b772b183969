#pragma once
#include "gamecore/enums.h"
#include "gamecore/tables/table.h"
#include "platform/geometry.h"

// What units look and sound like, and the effects of battle.
namespace kx {

// The art of a figure: a hero, a soldier, a boss or a story character.
struct HeroAvatar {
    int avatarId = 0;
    std::string name;                // for designers
    std::string bone, aniCard;       // skeletons of the figure and of its card, paths without ending
    std::string headIcon, lordhead;  // the hero's icon; the portrait of a player who uses this figure
    std::string heroHandBook, skillCard;
    double hudOffsetY = 0;                             // height of the HP bars above the unit's feet
    int aniDirection = 0;                              // side on which the figure must be mirrored: 1 left, 2 right
    std::optional<std::array<float, 2>> cardPosition;  // on the page of the limited VIP hero
    std::string click, skill;                          // voices: touched; big skill
    int idleHitFrame = 0;                              // frame of the hit in the idle display battle, at 30 a second
    int idleRiseEffect = 0;                            // cast effect of that attack, or 0

    double focusOffsetY = 0;  // of the focus ring and the touch areas; not in the file
};
RECORD(HeroAvatar, avatarId, name, bone, aniCard, headIcon, lordhead, heroHandBook, skillCard, hudOffsetY, aniDirection,
       cardPosition, click, skill, idleHitFrame, idleRiseEffect)

struct HeroAvatarTable : Table<HeroAvatar> {
    using Table::Table;
    // An unknown avatar gives row 1; 0 gives null.
    const HeroAvatar* getRecord(int avatarId) const { return avatarId ? Table::getRecord(avatarId) : nullptr; }
    std::string getAvatarSoundPath(int avatarId, EAvatarSoundType) const;
    int getRotationY(int avatarId, int side) const;
    Point getVipHeroPosById(int avatarId) const;
};
extern HeroAvatarTable kxHeroAvatarTable;

// The sounds of one animation of a figure.
struct HeroAvatarSound {
    int avatarId = 0;
    std::string sequenceName;
    std::string sound;
    double soundFrame = 0;    // when it starts: a frame in the file, seconds in the game
    std::string attackSound;  // when a hit of this skill lands

    int skillIndex = -1;  // the skill slot of this animation; not in the file
};
RECORD(HeroAvatarSound, avatarId, sequenceName, sound, soundFrame, attackSound)

struct HeroAvatarSoundTable : Table<HeroAvatarSound> {
    using Table::Table;
    std::span<const HeroAvatarSound> getSoundList(int avatarId) const { return getRecords(avatarId); }
    struct Sound {
        std::string path;
        double delay = 0;
    };
    Sound getSound(int avatarId, std::string_view sequenceName) const;
    const HeroAvatarSound* getAttackSoundRecord(int avatarId, int skillIndex) const;
};
extern HeroAvatarSoundTable kxHeroAvatarSoundTable;

// A visual effect of battles.
struct HeroEffect {
    int id = 0;
    std::string name;    // for designers
    std::string layout;  // skeleton, path without ending
    std::string sequenceName;
    bool isLoop = false;  // lasts until it is removed
    double durationTime = 0, timeScale = 1, scale = 1;
    bool parentNode = false;                            // on the unit; else on the battlefield where the unit stands
    bool rotateY = false;                               // on the battlefield: mirrored as the unit is
    bool heroBehide = false;                            // drawn below the units
    std::string dummy;                                  // bone of the unit where it is placed
    double attackEffectPosX = 0, attackEffectPosY = 0;  // from that bone; x is mirrored on the right side
    std::string sound;
};
RECORD(HeroEffect, id, name, layout, sequenceName, isLoop, durationTime, timeScale, scale, parentNode, rotateY,
       heroBehide, dummy, attackEffectPosX, attackEffectPosY, sound)
extern Table<HeroEffect> kxHeroEffectTable;

}  // namespace kx
