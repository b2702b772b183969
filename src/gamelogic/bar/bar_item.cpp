/*
 * Runs one card of a draw from face down, through turning, to face up. refresh stores the award
 * and picks the back and the glow; turn squeezes the card flat, swaps its sides through showFace
 * and widens it again. refresh has to come first, since showFace draws the stored award. A card
 * can be used again, because refresh resets what a turn has changed.
 */
#include "gamelogic/bar/bar_item.h"

#include "gamebase/colors.h"
#include "gamecore/audio.h"
#include "gamecore/tables/data_config.h"
#include "gamelogic/bar/bar_parts.h"
#include "gamelogic/shared/item.h"
#include "platform/sprite.h"

namespace kx {

kxBarItem::kxBarItem() : Panel("layout/bar/tb_bar") {
    setCascadeAll(true);
    btnTouch.setZoomTarget(&get("nodeZoom"));
    btnTouch.setTapDistance(kTapInList);
}

void kxBarItem::refresh(const DrawnAward& award) {
    constexpr std::string_view kLights[] = {"blue", "purple", "yellow"};
    awardInfo = award;
    m_state = State::Closed;
    // Anything but a hero counts as 1, which gives it the first back and the blue glow.
    int aniType = award.Type == EResourceType::Hero ? static_cast<int>(drawnRarity(award.Id)) : 1;

    setPicture(get<Sprite>("back"), str("image/bar/bar_item", aniType));
    get("back").setVisible(true);
    get("heroSide").setVisible(false);
    get("itemSide").setVisible(false);
    btnTouch.setVisible(true);
    m_card.setScale(1);
    play(m_card, steps().fadeIn(1 / 6.));

    std::string light = str("ui_chouka1_single_", kLights[aniType - 1]);
    effectFanPai.refreshBone(str("effect/rig/", light, '/', light));
    effectFanPai.playAnimationOnce("animation", "animation2");
}

void kxBarItem::turn(std::function<void()> seen) {
    m_state = State::Turning;
    btnTouch.setVisible(false);
    g_Audio.playSound(AudioDefine::UI_BAR_OPEN);
    effectFanPai.playAnimationOnce("animation3", "animation4");
    // The turn may begin before the fade-in of refresh has ended, so the card is made fully
    // opaque.
    m_card.setOpacity(255);
    // The sides are swapped at zero width, 0.3 seconds in, where the change cannot be seen. `seen`
    // runs after showFace, so isOpen() is already true for it, though the card is still widening.
    play(m_card, steps()
                     .scaleTo(Point{0, 1}, 0.3, Ease::in(2))
                     .call([this] { showFace(); })
                     .call(std::move(seen))
                     .scaleTo(1, 2 / 15.));
}

void kxBarItem::showFace() {
    m_state = State::Open;
    get("back").setVisible(false);
    if (awardInfo.Type == EResourceType::Hero) {
        Node& side = get("heroSide");
        bindRecruit(side, awardInfo.Id);
        get("newMark").setVisible(awardInfo.isNewHero());
        return side.setVisible(true);
    }
    Resource thing = describe(awardInfo.Type, awardInfo.Id);
    // A rarity, where there is one, decides the quality; zero means none, and the thing's own
    // quality is used.
    int quality = thing.rarity ? qualityOfRarity(thing.rarity) : thing.quality;
    get<kxItem>("item").refreshAward(awardInfo, {.name = false});
    // Rim images are numbered from 1, so a quality of 0 still gets rim_1.
    setPicture(get<Sprite>("itemRim"),
               str("image/frame/rim_", std::clamp(quality, 1, static_cast<int>(EQuality::Max))));
    get<Label>("lbName").setText(str(thing.name, awardInfo.Type == EResourceType::HeroFrag ? "碎片" : ""));
    kxUtil::setColorName(get<Label>("lbName"), quality);
    get("itemSide").setVisible(true);
}

}  // namespace kx
