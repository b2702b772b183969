/*
 * Fills the controls that several season windows have in common: the hero with figure, texts and
 * fragment count, and the level header with its bar and claim progress. Both classes keep a
 * reference to the node they are given and look up controls beneath it, so that node must outlive
 * them. The hero is looked up from the season data on each call instead of being stored; while
 * there is none, the refresh methods leave the controls as they are.
 */
#include "gamelogic/overlord/overlord_parts.h"

#include "gamebase/fill_text.h"
#include "gamecore/player/fragments.h"
#include "gamecore/player/hero/growth.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/hero/hero_parts.h"
#include "gamelogic/overlord/openers.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"

namespace kx {

// Null while no season data is held, so callers test the result.
static const Hero* seasonHero() {
    auto info = gameData<OverlordInfo>();
    return info ? heroRow(info->BaseInfo.HeroId) : nullptr;
}

static std::string nameAt(std::span<const std::string_view> names, auto kind) {
    // A negative value becomes a huge one here, so the single comparison below covers both ends.
    // With three names, 2 gives the last and 3 an empty text.
    auto i = static_cast<std::size_t>(kind);
    return std::string(i < names.size() ? names[i] : "");
}

SeasonHero::SeasonHero(Node& controls) : m_controls(controls), m_figure(get<kxHeroAvatar>(controls, "figure")) {
    get<Button>(controls, "btnAvatar").onTap([this] {
        showOff();
        if (const Hero* hero = seasonHero()) playHeroVoice(hero->id);
    });
}

void SeasonHero::refreshAvatar() {
    const Hero* hero = seasonHero();
    if (!hero) return;
    m_figure.refresh(hero->id);
    bindHero(m_controls, newHeroInfo(*hero));
    setPicture(get<Sprite>(m_controls, "heroDesc"), hero->heroDesc);
    get<Label>(m_controls, "countryName").setText(nameAt(ECountryDesc, hero->country));
    get<Label>(m_controls, "typeName").setText(nameAt(EHeroTypeDesc, hero->heroType));
    refreshAvatarCount();
}

// Separate from refreshAvatar so that a change of fragments need not reload the figure.
void SeasonHero::refreshAvatarCount() {
    if (const Hero* hero = seasonHero())
        get<Label>(m_controls, "fragments")
            .setText(str(kHeroFragHandler.count(hero->id), '/', kHeroFragHandler.getHeroComposeNeeds(hero->id)));
}

void SeasonHero::showOff() { m_figure.playAnimationOnce("show", "idle"); }

SeasonLevelHeader::SeasonLevelHeader(Node& controls) : m_controls(controls) {
    get<Button>(controls, "btnBuyLevel").onTap(showOverlordLevelUpWnd);
}

void SeasonLevelHeader::refresh() {
    constexpr double kMaxPercent = 99;
    OverlordLevelInfo levels = kOverlordHandler.info()->LevelInfo;
    int need = kOverlordBaseTable->levelExp;
    // With both tiers the lower mark counts: claimed up to 12 and 8 gives 8. Without the emperor
    // tier it is 12.
    int claimed = kOverlordHandler.isOverlordActive() ? std::min(levels.LowAward, levels.HighAward) : levels.LowAward;
    get<Label>(m_controls, "seasonLevel").setText(str("Lv.", levels.Level));
    get<Bar>(m_controls, "expBar").setPercent(percentOf(levels.Exp, need, kMaxPercent));
    get<Label>(m_controls, "exp").setText(str(levels.Exp, '/', need));
    get<Label>(m_controls, "claimed").setText(fillText("当前可领取：%d/%d", claimed, awardedLevel(levels)));
}

}  // namespace kx
