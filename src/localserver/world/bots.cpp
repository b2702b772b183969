/*
 * Builds each generated player from its level: story progress, team and equipment are derived from
 * it, so the level is set first. The features' hooks follow, and assessRole comes last, over the
 * finished role. Names are unique only within one call of generateBots, which owns the set of used
 * ones.
 */
#include "localserver/world/bots.h"

#include "gamecore/constants.h"
#include "gamecore/player/formation.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/force.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/texts.h"
#include "localserver/game/equip.h"
#include "localserver/game/making.h"
#include "localserver/world/holdings.h"
#include "network/login.h"
#include "platform/sys/data_file.h"

#include <cmath>
#include <set>

namespace kx {
namespace {

constexpr int kLowestLevel = 3;

// Rolls again until the name is new to `used`. The tables must offer at least as many different
// names as there are bots, or the loop would not end.
std::string unusedName(std::set<std::string>& used) {
    for (;;) {
        std::string name = str(world().pick(kxRandomNameTable.firstNames), world().pick(kxRandomNameTable.lastNames));
        if (used.insert(name).second) return name;
    }
}

// A story level a little before the last one that the player's level opens.
int storyProgress(int playerLevel) {
    std::vector<int> open;
    for (const ForceLevel& level : kxForceLevelTable)
        if (const Force* chapter = kxForceTable.getRecord(level.fid); chapter && chapter->roleLvl <= playerLevel)
            open.push_back(level.id);
    // With 41 open levels and a roll of 80, the index is 40 * 80 / 100 = 32. Using the size less
    // one keeps it inside the list.
    return open.empty() ? 0 : open[(open.size() - 1) * world().random(70, 95) / 100];
}

// Gives a hero armour and a weapon of a quality that is typical for the player's level.
void equip(HeldHero& hero, const Hero& row, int playerLevel) {
    constexpr int kLevelsAQuality = 13, kUpgradesFrom = 30;
    // Level 25 allows quality 1 + 25 / 13 = 2, and level 26 allows 3.
    int best = 1 + playerLevel / kLevelsAQuality;
    std::map<EEquipType, const Equip*> chosen;
    for (const Equip& piece : kxEquipTable) {
        if (piece.quality > best || !std::ranges::count(piece.heroType, row.heroType)) continue;
        const Equip*& worn = chosen[piece.type];
        if (!worn || piece.quality > worn->quality) worn = &piece;
    }
    for (auto [slot, kind] : chosen) {
        // Each slot is rolled on its own. At level 15 the chance is one half, so some slots stay
        // empty.
        if (!world().chance(static_cast<double>(playerLevel) / kUpgradesFrom)) continue;
        HeldEquip piece = forge(*kind);
        if (playerLevel >= kUpgradesFrom) piece.Level = botReach(playerLevel);
        assess(piece);
        hero.EquipList.push_back({slot, std::make_shared<const HeldEquip>(std::move(piece))});
    }
}

void giveTeam(Role& role) {
    std::vector<const Hero*> candidates;
    for (const Hero& hero : kxHeroTable)
        if (hero.munualShow) candidates.push_back(&hero);
    auto& layout = role.record<BattleLayout>();
    layout.Layout = {};
    layout.ZhanweiId = world().pick(kxZhanweiCsvTable).id;
    auto open = *kxZhanweiCsvTable.getFormationSlots(layout.ZhanweiId);
    auto& heroes = role.record<HeroList>();
    // Level 20 gives 3 + 20 / 6 = 6 heroes, or fewer if the formation has fewer open cells.
    std::size_t teamSize = 3 + role.level() / 6;
    for (std::size_t cell = 0; cell < open.size() && heroes.size() < teamSize; ++cell) {
        if (!open[cell]) continue;
        const Hero& row = *world().pick(candidates);
        // Keeps a hero from being picked for a second cell.
        std::erase(candidates, &row);
        HeldHero hero = recruit(row);
        hero.HeroBaseInfo.Level = std::max(1, role.level() - world().random(0, 2));
        equip(hero, row, role.level());
        layout.Layout[cell] = row.id;
        heroes.push_back(std::make_shared<const HeldHero>(std::move(hero)));
    }
    auto& info = role.record<RoleBaseInfo>();
    info.HeadId = heroes.front()->HeroBaseInfo.TemplateId;
    info.AvatarId = heroes.front()->HeroBaseInfo.AvatarId;
}

}  // namespace

// The division rounds down: level 30 with a roll of 75 gives 22, and level 1 gives 0.
int botReach(int level) { return level * world().random(60, 90) / 100; }

void generateBots(int count) {
    AreaInfo area;
    readJson(readJsonFile("localserver/servers.json").root(), area);
    std::set<std::string> names;
    // The squared share favours low levels: of 100 bots, the 50th is a quarter of the way from 3
    // to MAX_ROLE_LEVEL, and the last one reaches it.
    for (int i = 0; i < count; ++i) {
        Role& role = world().createBot();
        auto& info = role.record<RoleBaseInfo>();
        info.RoleName = unusedName(names);
        info.ServerId = world().pick(area.ServerList).ServerId;
        // Most players are beginners.
        info.Level = kLowestLevel + static_cast<int>((MAX_ROLE_LEVEL - kLowestLevel) * std::pow((i + 1.0) / count, 2));
        info.VipLevel = world().random(0, info.Level / 8);
        role.record<ForceInfo>().LevelId = storyProgress(info.Level);
        giveTeam(role);
        NewBotHook::run(role);
        assessRole(role);
    }
}

}  // namespace kx
