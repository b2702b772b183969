/*
 * Keeps the wording of the leaderboards in one table and turns their raw values into text. The
 * windows look up a RankLook by type and let its text method write the value.
 */
#include "gamelogic/rank/rank_look.h"

#include "gamecore/tables/force.h"
#include "gamelogic/hero/hero_avatar.h"

namespace kx {

// The first row must stay first, because rankLook falls back to it for a type that has no row.
static constexpr RankLook kLooks[] = {
    {ERankType{}, "排行榜", "", "", ""},
    {ERankType::RoleLevel, "等级榜", "等级", "等级：", "级"},
    {ERankType::FV, "战力榜", "最佳战力", "最佳战力：", ""},
    {ERankType::Force, "主线榜", "关卡进度", "关卡进度：", "", true},
    {ERankType::Idle, "讨伐榜", "关卡进度", "关卡进度：", "", true},
    {ERankType::Arena, "竞技榜", "战力", "", ""},
    {ERankType::Pata, "过关榜", "通关数", "层数：", "关"},
    {ERankType::HeroSoul, "将魂榜", "将魂总等级", "将魂总等级：", "级"},
};

const RankLook& rankLook(ERankType type) {
    auto found = std::ranges::find(kLooks, type, &RankLook::type);
    return found == std::end(kLooks) ? kLooks[0] : *found;
}

std::string RankLook::text(std::int64_t value) const {
    int level = static_cast<int>(value);
    // A level id is written as chapter and number, so the twelfth level of chapter 3 reads 3-12.
    return isLevelId ? str(chapterOfLevel(level), '-', numberOfLevel(level)) : str(value);
}

void showRankedFigure(kxHeroAvatar& figure, const RoleBaseInfo& player) {
    // Without a portrait the figure is emptied, so a reused card does not keep the hero of an
    // earlier player.
    if (!player.HeadId) return figure.free();
    if (figure.refresh(player.HeadId)) figure.anim.setRandomStartTime();
}

}  // namespace kx
