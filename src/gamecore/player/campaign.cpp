#include "gamecore/player/campaign.h"

namespace kx {

int kxCampaignHandler::getZhanweiId() const {
    auto team = gameData<SelfTeam>();
    return team && team->Zhanwei.ZhanweiId ? team->Zhanwei.ZhanweiId : 1;
}

std::vector<HeroBaseInfo> kxCampaignHandler::getHeroList() const {
    std::vector<HeroBaseInfo> heroes;
    for (const auto& hero : kHeroHandler.all()) heroes.push_back(hero->HeroBaseInfo);
    if (auto bag = gameData<CampaignBag>()) heroes.insert(heroes.end(), bag->HelperList.begin(), bag->HelperList.end());
    std::ranges::stable_sort(heroes, std::greater(), &HeroBaseInfo::FV);
    return heroes;
}

const CampaignHeroState* kxCampaignHandler::getHeroInfo(std::int64_t heroId) const {
    auto states = gameData<HeroState>();
    if (!states) return nullptr;
    auto found = std::ranges::find(states->HeroList, heroId, &CampaignHeroState::HeroId);
    return found == states->HeroList.end() ? nullptr : &*found;
}

}  // namespace kx
