/*
 * Derives what the VIP pages can offer from the VIP activity record, the player's VIP level and
 * the daily tasks. Level packs centre on one search for the lowest pack not yet bought, which
 * serves both the notification and the choice of the pack to show. Nothing is cached, so answers
 * change as soon as the data does.
 */
#include "gamecore/player/vip.h"

#include "gamecore/player/game_data.h"
#include "gamecore/player/self_role.h"
#include "gamecore/player/server_time.h"
#include "gamecore/player/task.h"
#include "gamecore/review_flags.h"
#include "gamecore/tables/vip.h"

namespace kx {

bool kxVipHandler::isLevelPackBuy(int level) const {
    auto info = gameData<VipActivityInfo>();
    return info && info->LevelPack && std::ranges::count(*info->LevelPack, level);
}

bool kxVipHandler::isLevelPackDue(int level) const { return g_Self.getVipLevel() == level && !isLevelPackBuy(level); }

// A pack below the player's level is neither due nor ahead, even if it was not bought: at VIP 5,
// pack 3 gives false.
bool kxVipHandler::isLevelPackAhead(int level) const { return g_Self.getVipLevel() < level || isLevelPackDue(level); }

int kxVipHandler::firstUnboughtPack() const {
    auto info = gameData<VipActivityInfo>();
    if (!info || !info->LevelPack) return 0;
    // Levels start at 1, which leaves 0 free to mean none. At VIP 3 with packs 1 and 3 bought, the
    // result is 2.
    for (int level = 1; level <= std::min(g_Self.getVipLevel(), kxViptequandescTable.MaxVipLevel); ++level)
        if (!isLevelPackBuy(level)) return level;
    return 0;
}

int kxVipHandler::getLevelPackFirstInVip() const {
    if (int level = firstUnboughtPack()) return level;
    // With nothing left to buy, this is the next level's pack, held to the last one. If the
    // maximum is 15, VIP 4 gives 5, and VIP 15 is clamped to 14 and gives 15 again.
    return std::clamp(g_Self.getVipLevel(), 0, kxViptequandescTable.MaxVipLevel - 1) + 1;
}

int kxVipHandler::getActivity() const { return gameDataOrEmpty<DailyTaskInfo>()->TaskTarget.Active; }

double kxVipHandler::getYuanToNextLevel() const {
    auto exp = gameData<VipExpInfo>();
    // With NextExp 300 and VipExp 120, the missing 180 points cost 18 yuan.
    return exp ? (static_cast<double>(exp->NextExp) - static_cast<double>(exp->VipExp)) / kVipExpPerYuan : 0;
}

std::string kxVipHandler::getNextLevelHint() const {
    return str("仅要", getYuanToNextLevel(), "元即可提升至贵族", g_Self.getVipLevel() + 1);
}

bool kxVipHandler::hasLevelPackNotify() const { return firstUnboughtPack() != 0; }

bool kxVipHandler::hasDailyAwardNotify() const {
    auto info = gameData<VipActivityInfo>();
    // Compares levels rather than a flag, so a rise in VIP level reopens the award: claimed at 3,
    // it is due again at 4.
    return info && info->DailyAward < g_Self.getVipLevel();
}

bool kxVipHandler::hasFreeVipNotify() const {
    auto info = gameData<VipActivityInfo>();
    return info && info->FreeVip && info->FreeVip->State != ECommonState::END && getActivity() >= kFreeVipActivity;
}

std::vector<TimedGift> kxVipHandler::getGrowthGiftList(EGiftGoodsType kind) const {
    std::vector<TimedGift> gifts;
    // The check flag empties the list before any gift is looked at.
    if (g_VIPCheck) return gifts;
    auto info = kGiftHandler.info();
    for (const TimedGift& gift : info->GiftShop) {
        const VipGoods* goods = kxVipShopTable.getRecord(gift.GoodsId);
        // Gifts whose goods have no table row are skipped, as their kind cannot be told.
        if (goods && goods->is(kind) && gift.ExpireTm > kTimeHandler.getServerTime()) gifts.push_back(gift);
    }
    return gifts;
}

}  // namespace kx
