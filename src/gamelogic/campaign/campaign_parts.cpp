/*
 * Fills shared pieces of the campaign windows from the state in kCampaignHandler and from the
 * game's tables. The bind functions write into child nodes found by name, so a layout that uses
 * them needs those names. The card face is a panel of its own, registered as an element when the
 * program starts.
 */
#include "gamelogic/campaign/campaign_parts.h"

#include "gamebase/colors.h"
#include "gamecore/player/icons.h"
#include "gamecore/tables/buffs.h"
#include "gamelogic/shared/openers.h"
#include "network/msg_campaign.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/ui/bar.h"
#include "platform/ui/layout.h"

namespace kx {

void askToCloseCampaign(const std::string& question, std::function<void()> goOn) {
    showMessageNewBoxWnd(question, {}, std::move(goOn), "继续探索", [] { send(GS_Campaign_Close_Req{}); }, "关闭战役");
}

void bindCampaignBoxes(Node& node, int campaignId) {
    CampaignBoxes opened = kCampaignHandler.getBoxNum(campaignId),
                  all = kxCampaignTable.getMapSet(campaignId).getBoxMaxNum();
    auto write = [&](std::string_view name, int CampaignBoxes::* kind) {
        // The opened count is capped at the total, so 7 opened of 5 reads "5/5".
        get<Label>(node, name).setText(str(std::min(opened.*kind, all.*kind), '/', all.*kind));
    };
    write("lbBig", &CampaignBoxes::big);
    write("lbSmall", &CampaignBoxes::small);
    write("lbSecret", &CampaignBoxes::secret);
}

void bindWounds(Node& node, std::int64_t heroId) {
    // No record means the hero has not been hurt in this campaign: full health, but no energy yet,
    // so the bars show 100 and 0.
    const CampaignHeroState* wounds = kCampaignHandler.getHeroInfo(heroId);
    get<Bar>(node, "hp").setPercent(wounds ? wounds->HP : 100);
    get<Bar>(node, "mp").setPercent(wounds ? wounds->MP : 0);
    get(node, "dead").setVisible(kCampaignHandler.hasFallen(heroId));
}

static std::string_view badgeOf(const HeroBuffCard& card) {
    if (card.type == EBuffCard::HeroType)
        return kxIconHelper::getHeroTypeIconPath(static_cast<EHeroType>(card.subType));
    // Cards of the remaining types have no badge; the empty path makes refreshItem hide the node.
    if (card.type != EBuffCard::Country) return {};
    return kxIconHelper::getHeroCountryBgAndText(static_cast<ECountryType>(card.subType)).tag;
}

void BuffCardFace::refreshItem(int cardId) {
    const HeroBuffCard* card = kxHeroBuffCardTable.getRecord(cardId);
    // The pointer serves as the flag, so the panel is hidden before the early return, and shown
    // again once a known card arrives.
    setVisible(card);
    if (!card) return;
    setPicture(get<Sprite>("quality"), str("image/campaign/quality", card->quality, ".png"));
    setPicture(get<Sprite>("icon"), card->icon);
    get<Label>("name").setText(card->name);
    kxUtil::setColorName(get<Label>("name"), card->quality);
    get<Label>("desc").setText(card->desc);

    std::string_view badge = badgeOf(*card);
    get("badge").setVisible(!badge.empty());
    if (!badge.empty()) setPicture(get<Sprite>("badge"), badge);
}

static const bool registered = registerElement("buffCard", [](const Element&) { return make<BuffCardFace>(); });

}  // namespace kx
