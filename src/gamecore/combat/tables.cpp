/*
 * Gathers the fixed data of combat into one CombatTables, built on the first request and shared
 * from then on. Rows of the game's tables are copied under their ids. Clip lengths and body
 * measures come from a JSON file keyed by figure, and are joined to the avatars through the figure
 * name cut out of the bone path.
 */
#include "gamecore/combat/tables.h"

#include "gamecore/tables/buffs.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/hero_skills.h"
#include "gamecore/tables/resources.h"
#include "platform/log.h"
#include "platform/record.h"
#include "platform/sys/data_file.h"

#include <algorithm>
#include <cctype>

namespace kx {
namespace {

// "animation/hero/character_guanyu1/character_guanyu1" is the figure "guanyu".
std::string figureOf(std::string_view bone) {
    constexpr std::string_view kPrefix = "character_";
    // The search runs from the end because the path holds the prefix twice; the first match would
    // leave "guanyu1/character_guanyu1". A path without the prefix is used whole.
    std::size_t at = bone.rfind(kPrefix);
    std::string name(at == bone.npos ? bone : bone.substr(at + kPrefix.size()));
    while (!name.empty() && std::isdigit(static_cast<unsigned char>(name.back()))) name.pop_back();
    return name;
}

// Blows are timed by a clip's length less 0.1 s.
AvatarData readAvatar(JsonView figure) {
    auto length = [&](std::string_view clip) {
        // A clip of 1.5 gives 1.4. A missing clip, or one shorter than 0.1, gives 0 and not a
        // negative time.
        return Time(std::max(figure["clips"][clip].real().value_or(0) - 0.1, 0.0));
    };
    // Without this bone the chest falls back to x 0 and y 65, which is 60 plus the 5 added to a
    // measured height too.
    JsonView chest = figure["bones"]["fxdummy_behit"], reaches = figure["reach"];
    decltype(AvatarData::reach) reach;
    for (std::size_t i = 0; i < reaches.size(); ++i) reach.emplace(reaches.name(i), reaches.at(i).real().value_or(0));
    return {.show = length("show"),
            .revive = length("idle"),
            .die = length("die"),
            .skills = {length("skill0"), length("skill1"), length("skill2"), length("skill3"), length("skill4")},
            .chest = {chest.at(0).real().value_or(0), chest.at(1).real().value_or(60) + 5},
            .rides = static_cast<bool>(figure["rides"]),
            .front = figure["front"].real().value_or(0),
            .reach = std::move(reach)};
}

CombatTables readTables() {
    CombatTables tables;
    // The values are matched by position, so their order must follow the fields of the target
    // struct. If an id occurs twice, the later row wins.
    for (const Hero& hero : kxHeroTable)
        tables.heroes[hero.id] = {
            hero.id,        hero.avatarId,   hero.name,         static_cast<ERarityType>(hero.rarity),
            hero.heroType,  hero.attackType, hero.country,      hero.str,
            hero.strGrowth, hero.int_,       hero.intGrowth,    hero.vit,
            hero.vitGrowth, hero.skillId,    hero.skillSequence};
    for (const HeroSkill& skill : kxHeroSkillTable) {
        // A skill without a missile row gets a default point and false for the root flag.
        const HeroEffect* missile = kxHeroEffectTable.getRecord(skill.flyEffectId);
        tables.skills[skill.id] = {skill.name, skill.baseVar, skill.growthVar,
                                   missile ? Point(missile->attackEffectPosX, missile->attackEffectPosY) : Point(),
                                   missile && missile->dummy == "root"};
    }
    for (const HeroBuff& buff : kxHeroBuffTable)
        tables.buffs[buff.id] = {buff.name,       buff.param1,   buff.param2,    buff.round,
                                 buff.bossImmune, buff.canClear, buff.replaceadd};
    for (const FormationSkill& skill : kxFormationSkillCsvTable)
        tables.legendSkills[skill.id] = {static_cast<double>(skill.base1), static_cast<double>(skill.lvlFactor)};

    JsonDoc clips = readJsonFile("config/combat/clips.json");
    std::unordered_map<std::string, AvatarData> figures;
    for (std::size_t i = 0; i < clips.root().size(); ++i) {
        std::string name(clips.root().name(i));
        // Only these keys are lowered, not the names from figureOf, so a bone path with capitals
        // in its figure finds nothing. The same goes for a key that ends in a digit, since
        // figureOf strips those.
        std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
        figures[name] = readAvatar(clips.root().at(i));
    }
    for (const HeroAvatar& avatar : kxHeroAvatarTable) {
        auto figure = figures.find(figureOf(avatar.bone));
        // Avatars that differ only in the trailing number share a figure, and each gets its own
        // copy. One without a figure gets no entry, so a lookup must allow for that.
        if (figure != figures.end()) tables.avatars[avatar.avatarId] = figure->second;
        else echoWarning("warning: no clip lengths for avatar ", avatar.avatarId);
    }
    return tables;
}

}  // namespace

const CombatTables& combatTables() {
    // The language runs this initialisation once, even when several threads call at the same time.
    // The first caller bears the cost of reading the file.
    static const CombatTables tables = readTables();
    return tables;
}

}  // namespace kx
