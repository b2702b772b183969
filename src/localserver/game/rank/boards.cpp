// The leaderboards whose value is read directly from a role's records.
#include "gamecore/player/hero/souls.h"
#include "gamecore/player/idle.h"
#include "gamecore/player/pata.h"
#include "gamecore/player/story.h"
#include "localserver/game/rank/leaderboard.h"

namespace kx {
namespace {

// The field is a template argument, so each instance is a plain function that fits the function
// pointer Leaderboard::Value; a capturing lambda would not.
template<class Record, auto field> std::int64_t valueOf(const Role& role) { return role.read<Record>().*field; }

// Adds up the levels of the souls in all halls: halls with levels 3, 4 and 5 give 12. No souls
// give 0, which is unranked.
std::int64_t soulLevels(const Role& role) {
    std::int64_t sum = 0;
    for (const SoulHall& hall : role.read<HeroSoulInfo>().HallList)
        for (const HeldSoul& soul : hall.HeroList) sum += soul.Level;
    return sum;
}

// Constructing each element registers its board, so the array works without being read anywhere.
const Leaderboard kBoards[] = {
    {ERankType::RoleLevel, valueOf<RoleBaseInfo, &RoleBaseInfo::Level>},
    {ERankType::FV, valueOf<RoleBaseInfo, &RoleBaseInfo::FV>},
    {ERankType::Force, valueOf<ForceInfo, &ForceInfo::LevelId>},
    {ERankType::Idle, valueOf<IdleInfo, &IdleInfo::LevelId>},
    {ERankType::Pata, valueOf<PataInfo, &PataInfo::Level>},
    {ERankType::HeroSoul, soulLevels},
};

}  // namespace
}  // namespace kx
