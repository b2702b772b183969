/*
 * Fills the line-up cells of both sides with hero figures. A left cell reads the hero in its
 * formation slot, a right cell takes the unit handed to it, and both end in stand(). That stores
 * the template id by which dragging and turn numbers later tell whether the cell is taken and by
 * whom. A template id of 0 means an empty cell.
 */
#include "gamelogic/battle/line_up/embattle_cell.h"

#include "gamecore/audio.h"
#include "gamecore/combat/records.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/hero/hero_avatar.h"
#include "platform/draw/label.h"

namespace kx {

static constexpr double kClosedOpacity = 70;

StandingHero::StandingHero() { setVisible(false); }

void StandingHero::refresh(int templateId, bool awake, std::string_view clip) {
    // A figure that is already loaded keeps its running animation.
    if (m_animation.refreshHeroTemplateId(templateId)) m_animation.setAnimation(clip, true);
    // Decided anew on each refresh, because a cell reused for a hero who is not awakened must lose
    // the old effect.
    if (!awake) m_awakeEffect.free();
    else if (m_awakeEffect.refreshBone(kAwakenedAura)) m_awakeEffect.setAnimation("animation", true);
    setVisible(true);
}

void StandingHero::free() {
    m_animation.free();
    m_awakeEffect.free();
    setVisible(false);
}

kxEmbattleCell::kxEmbattleCell(int slotIndex, ForceType side)
    : Panel("layout/battle/tb_formation_slot"), slotIndex(slotIndex) {
    // HeroDrag mirrors its dragged figure too, so a lifted hero keeps facing the same way.
    m_hero.setMirrored(side == ForceType::Left);
}

// This hides the turn number, so setSpeedIcon() has to come after it. An empty cell is dimmed only
// if it is not usable either.
void kxEmbattleCell::stand(int templateId, bool awake, bool usable) {
    m_heroTemplateId = templateId;
    if (templateId) {
        m_hero.refresh(templateId, awake, "idle");
        g_Audio.preLoadMgr.preHero(templateId);
    } else {
        m_hero.free();
    }
    get("spriteHeroOn").setOpacity(templateId || usable ? 255 : kClosedOpacity);
    get("spriteSpeed").setVisible(false);
}

void kxEmbattleCell::setSpeedIcon(int turn) {
    get<Label>("turn").setText(str(turn));
    get("spriteSpeed").setVisible(true);
}

void kxEmbattleRightItem::refresh(const BattleHero* unit) {
    if (unit && kxHeroTable.getRecord(unit->TemplateId)) stand(unit->TemplateId, unit->Awake > 0, true);
    else stand(0, false, false);
}

void kxEmbattleLeftItem::refresh() {
    // Slots count from 1 and the array from 0, so cell 9 reads slots[8].
    auto hero = kHeroHandler.find(kFormation.slots[static_cast<std::size_t>(slotIndex) - 1]);
    HeroBaseInfo info = hero ? hero->HeroBaseInfo : HeroBaseInfo{};
    refresh(info.TemplateId, info.Awake > 0, kFormation.isSlotOpen(slotIndex));
}

void kxEmbattleLeftItem::refresh(int templateId, bool awake, bool open) {
    m_awaked = awake;
    m_open = open;
    stand(templateId, awake, open);
    setDropMark(false);
}

// Runs on each move of a dragging finger. The cell keeps its template id, from which putBack()
// decides whether to show the figure again.
void kxEmbattleLeftItem::lift(StandingHero& dragged) {
    dragged.refresh(heroTemplateId(), m_awaked, "pickup");
    m_hero.setVisible(false);
}

}  // namespace kx
