/*
 * Fills the hero figures of the victory screen. showVictors ranks the player's own fighters and
 * gives each figure one template id; refresh then looks that id up among the owned heroes and
 * shows or hides the figure. The "victor" element builds such a figure from layout attributes.
 */
#include "gamelogic/battle/results/balance_hero.h"

#include "gamecore/player/heroes.h"
#include "gamecore/tables/resources.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/battle/results/fight_stats.h"
#include "platform/draw/label.h"
#include "platform/ui/layout.h"

namespace kx {

kxBalanceHero::kxBalanceHero() : Panel("layout/battle/tb_balance_hero"), heroAvatar(get<kxUIAnimation>("heroAvatar")) {}

void kxBalanceHero::refresh(int templateId) {
    const Hero* row = kHeroHandler.find(templateId) ? kxHeroTable.getRecord(templateId) : nullptr;
    setVisible(row != nullptr);
    if (!row) return;
    if (heroAvatar.refreshAvatarId(row->avatarId)) heroAvatar.setAnimation("idle", true);
    get<Label>("lbTalk").setText(row->shortWord2);
}

void showVictors(Node& node, const FightStats& stats) {
    // A copy, because the removal and the sort below would otherwise change the caller's
    // statistics.
    std::vector<FighterStats> ranked = stats.own.fighters;
    std::erase_if(ranked, [](const FighterStats& fighter) { return fighter.helper; });
    // Highest score first; equal scores keep the battle's order. Dealt 1000, healed 500 and taken
    // 200 score 1000 + 600 + 300 = 1900.
    std::ranges::stable_sort(ranked, std::greater(), &FighterStats::score);
    auto figures = getAll<kxBalanceHero>(node, "hero");
    for (std::size_t i = 0; i < figures.size(); ++i)
        figures[i]->refresh(i < ranked.size() ? ranked[i].hero.TemplateId : 0);
}

static const bool registered = registerElement("victor", [](const Element& e) {
    auto hero = make<kxBalanceHero>();
    hero->heroAvatar.setScale(e.number("size", 1));
    hero->heroAvatar.setMirrored(e.choice("faces", {"left", "right"}) == 1);
    hero->get("spriteTalk").setVisible(e.flag("talks"));
    return hero;
});

}  // namespace kx
