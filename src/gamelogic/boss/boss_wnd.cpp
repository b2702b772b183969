/*
 * Fills the parts that the bosses' windows have in common. A derived window passes its data to the
 * show functions and defines what the buttons do. The constructor only wires the buttons to the
 * virtual handlers; they are called on a tap, when the derived object is complete.
 */
#include "gamelogic/boss/boss_wnd.h"

#include "gamecore/backdrop.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_avatar.h"
#include "gamelogic/shared/faces.h"
#include "gamelogic/shared/progress.h"

namespace kx {

kxBossWnd::kxBossWnd(Countdown look) : m_countdown(get<Label>("lbTime"), std::move(look)) {
    createMoneyPanel({EMoneyType::Diamond, EMoneyType::Gold});
    btnFight.onTap([this] { onFight(); });
    btnSweep.onTap([this] { onSweep(); });
    btnAdd.onTap([this] { onAdd(); });
    get<Button>("btnRank").onTap([this] { onRank(); });
    get<Button>("btnInfo").onTap([this] { onInfo(); });
    get<Button>("btnRecord").onTap([this] { onBossRecord(); });
}

void kxBossWnd::showBoss(int heroId, int sceneId) {
    // Set before the hero is looked up, so the scene changes even for an unknown hero, while the
    // name and figure stay as they were.
    setBackdrop(get("bgSprite"), sceneId);
    const Hero* hero = kxHeroTable.getRecord(heroId);
    if (!hero) return;
    get<Label>("lbName").setText(hero->name);
    get<kxHeroAvatar>("bossAvatar").refresh(heroId);
}

void kxBossWnd::showTarget(const std::string& text, std::int64_t hurt, std::int64_t target, double cap) {
    get<Label>("lbTarget").setText(text);
    // The cap limits the bar only: by default, damage equal to the target is drawn at 99 percent.
    get<Bar>("progressTarget").setPercent(percentOf(static_cast<double>(hurt), static_cast<double>(target), cap));
}

void kxBossWnd::showAwards(std::span<const Award> awards) { fillAwards(get("awards"), awards, {.name = false}); }

void kxBossWnd::showCountdown(std::string_view caption, double seconds) {
    get<Label>("lbTimeCaption").setText(std::string(caption));
    m_countdown.start(seconds);
}

void kxBossWnd::showSweep(bool offered) {
    btnSweep.setVisible(offered);
    // Has to follow the change of visibility, because the row is laid out for the buttons shown at
    // that moment.
    arrange(get("buttons"));
}

}  // namespace kx
