/*
 * Cross-checks the tables that together make up a unit, in both directions. Each hero row is
 * tested against the avatar, sound, clip, skill, pool and figure data, and then each kit is tested
 * for a hero row. The checks only read the tables and build text, and a hook that runs at the
 * start of the game logs the result as warnings.
 */
#include "gamecore/combat/hero_check.h"

#include "gamebase/art/figures.h"
#include "gamecore/combat/skill.h"
#include "gamecore/game_part.h"
#include "gamecore/tables/bar.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "platform/log.h"
#include "platform/text.h"

namespace kx {
namespace {

const GamePart kCheck({.name = "hero check", .start = [] {
                           for (const std::string& line : incompleteHeroes()) echoWarning(line);
                       }});

constexpr int kPlayer = 1;  // the player's own figure, which does not fight

std::string partsLackedBy(const Hero& hero) {
    std::string parts;
    auto need = [&](bool there, auto&&... what) {
        if (!there) parts += str(parts.empty() ? "" : ", ", what...);
    };
    bool hasAvatar = std::ranges::count(kxHeroAvatarTable, hero.avatarId, &HeroAvatar::avatarId) > 0;
    need(hasAvatar, "avatar ", hero.avatarId, " in heroAvatarCsv");
    // Sounds and clip lengths are looked up by the same avatar id, so without an avatar row only
    // that one gap is reported.
    if (hasAvatar) {
        need(!kxHeroAvatarSoundTable.getSoundList(hero.avatarId).empty(), "sounds in heroAvatarSoundCsv");
        need(combatTables().avatars.contains(hero.avatarId), "the lengths of its clips in combat/clips.json");
    }
    for (int id : hero.skillId) {
        // Ids of 0 or less count as empty slots and lack nothing.
        if (id <= 0) continue;
        need(kxHeroSkillTable.getRecord(id), "skill ", id, " in heroSkillCsv");
        need(findSkill(id) || hero.id == kPlayer, "skill ", id, " in its kit");
    }
    if (hero.munualShow) {
        auto drawn = [&](const BarPoolEntry& entry) {
            return entry.id == hero.id && (entry.type == EResourceType::Hero || entry.type == EResourceType::HeroFrag);
        };
        need(std::ranges::any_of(kxBarPoolNormalTable, drawn), "a place in barPoolNormalCsv");
        const Figure* figure = findFigure(str(hero.id));
        need(figure && figure->hasBearing, "a bearing in figures.csv");
    }
    return parts;
}

}  // namespace

std::vector<std::string> incompleteHeroes() {
    std::vector<std::string> lines;
    for (const Hero& hero : kxHeroTable)
        if (std::string parts = partsLackedBy(hero); !parts.empty())
            lines.push_back(str(hero.name, " (", hero.id, ") lacks: ", parts));
    // Dropping the last digit of a skill id gives the hero id: 20181 / 10 is 2018. The loop above
    // cannot find such a kit, because it starts from the hero rows.
    for (const Kit* kit : allKits())
        if (int id = kit->firstSkillId / 10; kxHeroTable.getRecords(id).empty())
            lines.push_back(str(kit->name, " (", id, ") lacks: a row in heroCsv"));
    return lines;
}

}  // namespace kx
