#pragma once
#include "gamecore/player/heroes.h"

namespace kx {

// The campaign that the player explores. It has a line-up of its own, whose heroes keep their wounds.

struct CampaignOpenInfo {
    int OpenId = 0;
};  // 0: none is open
RECORD(CampaignOpenInfo, OpenId)
struct CampaignInfo {
    CampaignOpenInfo OpenInfo;
};
RECORD(CampaignInfo, OpenInfo)

struct CampaignZhanwei {
    int ZhanweiId = 0;
};
RECORD(CampaignZhanwei, ZhanweiId)
struct SelfTeam {
    CampaignZhanwei Zhanwei;
};
RECORD(SelfTeam, Zhanwei)

struct CampaignBag {
    std::vector<HeroBaseInfo> HelperList;
};  // heroes that it lends
RECORD(CampaignBag, HelperList)

struct CampaignHeroState {
    std::int64_t HeroId = 0;
    double HP = 0, MP = 0;  // in percent
};
RECORD(CampaignHeroState, HeroId, HP, MP)
struct HeroState {
    std::vector<CampaignHeroState> HeroList;
};
RECORD(HeroState, HeroList)

class kxCampaignHandler {
public:
    int getZhanweiId() const;
    std::vector<HeroBaseInfo> getHeroList() const;  // his own and the lent ones, fallen or not; the strongest first
    const CampaignHeroState* getHeroInfo(std::int64_t heroId) const;  // none: unhurt. Good until the next answer
};
inline Member<kxCampaignHandler> kCampaignHandler;

}  // namespace kx
