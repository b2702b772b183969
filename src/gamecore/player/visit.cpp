#include "gamecore/player/visit.h"

#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/holdings.h"
#include "gamecore/player/story.h"
#include "gamecore/tables/challenge.h"

namespace kx {

bool kxVisitHandler::hasRedPoint() const {
    constexpr int kAllStars = 3;
    auto info = gameData<VisitInfo>();
    if (!info || kxFunHelper::isLockNoTip(EFuncType::Visit)) return false;
    if (kMoneyHandler.count(EMoneyType::Visit) <= 0) return false;
    const VisitCity* city = kxVisitTable.getRecord(info->Star >= kAllStars ? info->VisitId + 1 : info->VisitId);
    return !city || kForceHandler.isForcePass(city->mainId);
}

}  // namespace kx
