/*
 * Draws the two centre panels of the formation window on layers that they are given. One shows the
 * aura, the passive skills and the button for use; the other shows the active skill and its gems.
 * Both read the player's progress afresh at each refresh, and the gem panel also remembers the
 * last formation and level so that it can tell a gain from a change of selection.
 */
#include "gamelogic/formation/tech_stage.h"

#include "gamecore/audio.h"
#include "gamecore/player/formation.h"
#include "gamecore/tables/formations.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/formation/openers.h"
#include "gamelogic/formation/tech_parts.h"
#include "gamelogic/shared/panel.h"
#include "network/msg_fight.h"
#include "platform/draw/label.h"
#include "platform/sprite.h"
#include "platform/ui/button.h"

namespace kx {

void kxTechWnd_Point::refresh(const Formation& formation) {
    auto held = kFormation.getFormationDetail(formation.id);
    bool inUse = formation.id == formationInUse();
    get<Label>(m_layer, "lbName").setText(formation.name);
    get<Label>(m_layer, "lbLevel").setText(str("Lv.", held ? held->Level : 0));
    get(m_layer, "inUse").setVisible(inUse);
    auto& use = get<Button>(m_layer, "btnSure");
    use.setVisible(held && !inUse);
    // The handler keeps a reference to the formation, so the row must stay alive as long as the
    // button can be tapped. Each refresh replaces it for the formation now shown.
    use.onTap([this, &formation] { onSure(formation); });
    auto& aura = get<kxUIAnimation>(m_layer, "aura");
    // The loop starts only when refreshBone() reports true; otherwise the aura is left as it is.
    if (aura.refreshBone(formation.path)) aura.setAnimation("animation", true);
    refreshPassives(formation);
}

void kxTechWnd_Point::refreshPassives(const Formation& formation) {
    auto places = getAll<Button>(m_layer, "pasSkill");
    bool unlockShown = false;  // Only the first locked skill shows its unlock level.
    for (std::size_t i = 0; i < places.size(); ++i) {
        Button& place = *places[i];
        const FormationSkill* skill =
            i < formation.pasSkill.size() ? kxFormationSkillCsvTable.getRecord(formation.pasSkill[i]) : nullptr;
        place.setVisible(skill != nullptr);
        if (!skill) continue;
        bool locked = !kFormation.isPassiveActive(formation.id, skill->id);
        setPicture(get<Sprite>(place, "icon"), skill->icon);
        get(place, "icon").setGrey(locked);
        get(place, "lock").setVisible(locked);
        // The exchange runs only for a locked skill. With the first skill open and the next two
        // locked, the second shows its unlock level and the third just its lock.
        bool next = locked && !std::exchange(unlockShown, true);
        get(place, "unlock").setVisible(next);
        get<Label>(place, "lbUnlock").setText(str(skill->unlock, "级解锁"));
        place.onTap([skill] { showTechTipWnd(*skill); });
    }
}

void kxTechWnd_Point::onSure(const Formation& formation) {
    send(GS_Formation_SetFormation_Req{.FormationId = formation.id});
    auto& effect = get<kxUIAnimation>(m_layer, "switchEffect");
    // The effect starts with the tap and does not wait for the answer; the sign for use follows at
    // a later refresh.
    effect.refreshBone(formation.upgradePath);
    effect.setAnimation("animation", false);
}

void kxTechWnd_Middle::refresh(const Formation& formation) {
    constexpr std::string_view kDark = "animation1", kLightingUp = "animation2", kLit = "animation3";
    auto held = kFormation.getFormationDetail(formation.id);
    int level = held ? held->ActSkill.Level : 0;
    // The id must match too, or selecting a formation with a higher level would look like a gain.
    // The comparison has to come before the two fields are overwritten.
    bool rose = formation.id == m_formationId && level > m_level;
    m_formationId = formation.id;
    m_level = level;
    if (rose) g_Audio.playSound(AudioDefine::UI_NORMAL_UPGRADE);

    if (const FormationSkill* skill = kxFormationSkillCsvTable.getRecord(formation.actSkill)) {
        setPicture(get<Sprite>(m_layer, "icon"), skill->icon);
        get<Label>(m_layer, "lbName").setText(skill->name);
    }
    int number = 0;
    for (kxUIAnimation* gem : getAll<kxUIAnimation>(m_layer, "gem")) {
        // On a gain from 2 to 3, gems 1 and 2 stay lit, gem 3 plays the lighting-up animation, and
        // the rest are dark. Without a gain, gem 3 is simply lit.
        if (++number == level && rose) gem->playAnimationOnce(kLightingUp, kLit);
        else gem->setAnimation(number <= level ? kLit : kDark, true);
    }
}

}  // namespace kx
