#include "gamelogic/shared/acting.h"

#include "gamecore/bubble.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/heroes.h"
#include "gamecore/player/holdings.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/hero_growth.h"
#include "gamelogic/shared/openers.h"

namespace kx {

bool refuse(bool when, std::string_view toast) {
    if (when) g_Bubble.bubbleInfo(std::string(toast));
    return when;
}

bool shortOf(std::span<const Award> costs, kxBaseWnd* from) {
    auto missing = std::ranges::find_if(
        costs, [](const Award& cost) { return getResourceByType(cost.Type, cost.Id) < cost.Count; });
    return refuse(missing != costs.end(), [&] { showGetWayWnd(missing->Type, missing->Id, from, missing->Count); });
}

bool shortOfTili(std::int64_t amount) {
    return refuse(kMoneyHandler.count(EMoneyType::Tili) < amount, [] { showGoldenTouch(EMoneyType::Tili); });
}

bool shortOfDiamonds(std::int64_t amount, Shortage shortage) {
    return refuse(kMoneyHandler.count(EMoneyType::Diamond) < amount, [&] {
        if (shortage == Shortage::Ask) showUnDiamondBoxWnd();
        else kxLinkHelper::execLink("vip");
    });
}

void ask(Object& owner, const std::string& text, std::function<void()> yes) {
    showMessageBoxWnd(text, [owner = Weak<Object>(&owner), yes = std::move(yes)] {
        if (owner) yes();
    });
}

std::string spareHeroes(std::span<const Award> awards) {
    std::string names;
    for (const Award& award : awards) {
        if (award.Type != EResourceType::Hero) continue;
        auto held = kHeroHandler.find(award.Id);
        std::int64_t spare = award.Count - (held ? 0 : 1);
        if (spare <= 0) continue;
        std::string name = describe(award.Type, award.Id).name;
        names += str(names.empty() ? "" : "，", held ? str("已拥有", name, "，将得到") : str("一位", name, "和"),
                     kxHeroStarUpgradeTable.getHeroComposeNeed(award.Id).frag * spare, "个碎片");
    }
    return names;
}

}  // namespace kx
