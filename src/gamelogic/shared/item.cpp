/*
 * Fills an icon cell from a CellView and answers touches on it. A refresh may turn the cell from
 * one kind of content into another, so labels and marks are created when first needed and
 * afterwards only hidden or shown. Touch handlers are installed by setItemTouch and check the
 * current mode when they run. The tip kept by refresh and the finger position from the last press
 * decide which window a tip opens and where.
 */
#include "gamelogic/shared/item.h"

#include "gamebase/colors.h"
#include "gamecore/audio.h"
#include "gamecore/constants.h"
#include "gamecore/tables/resources.h"
#include "gamelogic/bag/openers.h"
#include "gamelogic/equip/openers.h"
#include "gamelogic/shared/openers.h"
#include "gamelogic/shared/star_row.h"
#include "gamelogic/shared/tip_common.h"
#include "platform/draw/pictures.h"
#include "platform/rig/skeletons.h"
#include "platform/sprite.h"
#include "platform/ui/layout.h"

namespace kx {
namespace {

constexpr double kIcon = 0.72, kBust = 0.92;  // sizes relative to the frame

constexpr int kLearntQuality = 1, kUnlearntQuality = 6;  // colour a skill's level white or red

bool isBust(std::string_view icon) { return icon.starts_with("image/icon/hero/"); }

void fit(Sprite& sprite, const std::string& path, double side) {
    Ref<Texture> texture = path.empty() ? nullptr : picture(path);
    if (texture == sprite.texture()) return;
    sprite.setTexture(texture);
    if (!texture) return;
    Size size = texture->size();
    // The longer edge becomes `side` and the proportions stay: a texture of 200 by 100 with a side
    // of 50 becomes 50 by 25.
    double scale = side / std::max(size.width, size.height);
    sprite.setSize({size.width * scale, size.height * scale});
}

// A bust covers the edge of its frame, so the rim of the same quality lies over it.
void coverWithRim(Sprite& icon, const CellView& view) {
    bool wanted = isBust(view.icon) && view.frame.starts_with("image/frame/");
    auto* rim = dynamic_cast<Sprite*>(icon.find("bustRim"));
    // The rim is a child of the icon and is found again by its name, so repeated refreshes don't
    // stack up rims.
    if (rim) rim->setVisible(wanted);
    if (!wanted) return;
    if (!rim) {
        rim = &icon.emplace<Sprite>();
        rim->setName("bustRim");
        rim->setAnchor({0.5, 0.5});
        // The rim is placed in the icon's own coordinates. A square bust is 0.92 * 110 = 101.2
        // wide, so its middle is at 50.6.
        rim->setPosition({kBust * kxItem::side / 2, kBust * kxItem::side / 2});
    }
    // Keeps the frame's ending from the last underscore on: "image/frame/a_3" gives
    // "image/frame/rim_3". The path must contain an underscore, since substr throws if rfind finds
    // none.
    fit(*rim, "image/frame/rim" + view.frame.substr(view.frame.rfind('_')), kxItem::side);
}

// An empty path gives a sprite without a texture, for a caller that sets the picture later.
Ref<Sprite> corner(Node& cell, std::string_view path, Point middle, double side) {
    auto sprite = make<Sprite>(path.empty() ? nullptr : picture(path));
    sprite->setAnchor({0.5, 0.5});
    sprite->setSize({side, side});
    sprite->setPosition(middle);
    cell.add(sprite);
    return sprite;
}

}  // namespace

kxItem::kxItem(ItemTouch touch) : Button({side, side}), m_icon(make<Sprite>()) {
    setCascade(true);
    m_icon->setCascade(true);
    m_icon->setAnchor({0.5, 0.5});
    m_icon->setPosition({side / 2, side / 2});
    add(m_icon);
    on(ButtonEvent::Down, [this](Point at) { m_finger = at; });
    setItemTouch(touch);
}

// ---- Look ----

// Labels are created on first use, because most cells need few of them.
Label* kxItem::write(Ref<Label>& label, const std::string& text, Place place) {
    // An empty text hides a label left from an earlier refresh, and creates none. The null result
    // tells the caller that there is nothing to colour.
    if (label) label->setVisible(!text.empty());
    if (text.empty()) return nullptr;
    if (!label) {
        label = make<Label>("", TextStyle{.size = place.size, .color = Color::hex(0xfff4d8), .outlineWidth = 4});
        label->setBox({place.width, place.size * 1.3}, place.align, Align::Middle);
        label->setShrink(0.6);
        // Half the numeric value of Align serves as the horizontal anchor, so this depends on the
        // order of that enum.
        label->setAnchor({static_cast<int>(place.align) / 2.0, 0.5});
        label->setPosition(place.at);
        add(label);
    }
    label->setText(text);
    return label.get();
}

void kxItem::refresh(const CellView& view) {
    setVisible(true);
    setOpacity(255);
    // Ends a fade that fadeOut may have left running, which would otherwise go on to hide the
    // newly filled cell.
    stopSteps(*this);
    setPicture(ButtonState::Normal, view.frame.empty() ? nullptr : picture(view.frame));
    // With a side of 110, a bust gets 101.2, an icon in a frame 79.2 and an icon without a frame
    // the full 110.
    double part = isBust(view.icon) ? kBust : view.frame.empty() ? 1 : kIcon;  // skills bring their own frame
    fit(*m_icon, view.icon, part * side);
    coverWithRim(*m_icon, view);
    m_icon->setGrey(view.grey);
    if (view.tip.index()) m_tip = view.tip;

    // A skill's level has a label of its own. The label not in use is given an empty text, so that
    // it disappears when a cell changes between a skill and something else.
    bool skill = std::holds_alternative<HeldSkill>(view.tip);
    setItemNumber(view.number);
    write(m_level, skill ? "" : view.level, {{side - 12, side - 21}, Align::End, 22, 60});
    if (Label* level = write(m_skillLevel, skill ? view.level : "", {{side / 2, 18}, Align::Middle, 22, 100}))
        kxUtil::setColorName(*level, view.grey ? kUnlearntQuality : kLearntQuality);
    if (Label* name = write(m_name, view.name.text, {{side / 2, -16}, Align::Middle, 22, 126}))
        kxUtil::setColorName(*name, std::max(view.name.quality, 1));

    if (m_stars) m_stars->setVisible(!view.stars.empty());
    if (!view.stars.empty()) {
        if (!m_stars) {
            m_stars = make<StarRow>(Size{98, 22});
            m_stars->setPosition({6, 5});
            add(m_stars);
        }
        m_stars->refresh(view.stars);
    }
    if (view.fragment && !m_fragment) m_fragment = corner(*this, "icons/fragment", {side / 2, side / 2}, side);
    if (m_fragment) m_fragment->setVisible(view.fragment);
    // Starts without a picture, because the rarity's number is part of the path and is filled in
    // below on each refresh that has one.
    if (view.rarity && !m_rarity) m_rarity = corner(*this, {}, {18, side - 18}, 34);
    if (m_rarity) m_rarity->setVisible(view.rarity > 0);
    if (m_rarity) m_rarity->setPosition({view.fragment ? side - 18 : 18, side - 18});  // beside a fragment's mark
    if (view.rarity) fit(*m_rarity, str("image/herodetail/herodetail_rarity", view.rarity), 34);
    if (view.light && !m_light) {
        m_light = createSkeleton("effect/rig/ui_gaojizhuangbei/ui_gaojizhuangbei");
        // If no skeleton could be created, m_light stays null and the next refresh that wants the
        // light tries again.
        if (m_light) {
            m_light->setPosition({side / 2, side / 2});
            m_light->setRotation(90);
            m_light->play("animation", true);
            add(m_light, ZORDER_TOP);
        }
    }
    if (m_light) m_light->setVisible(view.light);
}

void kxItem::setItemNumber(const std::string& text) { write(m_number, text, {{side - 15, 26}, Align::End, 27, 84}); }

void kxItem::fadeOut(double duration) {
    setOpacity(255);
    play(*this, steps().wait(0.9).fadeOut(duration).hide());
}

// ---- Touch ----

void kxItem::setItemTouch(ItemTouch touch) {
    m_touch = touch;
    soundTag = touch == ItemTouch::Tap || touch == ItemTouch::Sources ? 0 : SOUNDTAG_NOSOUND;
    setEnabled(touch != ItemTouch::None);
    // Holding starts at once and fires one time. Which tip window came up isn't remembered, so the
    // end of the hold closes both kinds.
    setHold({.after = 0,
             .every = HoldSpec::once,
             .onHold =
                 [this] {
                     if (m_touch == ItemTouch::Hold) showTip();
                 },
             .onEnd =
                 [this] {
                     if (m_touch != ItemTouch::Hold) return;
                     hide<kxTipCommonWnd>();
                     hideEquipTipsWnd();
                 }});
    // Calls the base class on purpose: kxItem::onTap would reset soundTag and make a Hold cell
    // click. This also replaces a tap set earlier through onTap, so a custom tap has to be set
    // after the touch mode.
    Button::onTap([this] {
        if (m_touch == ItemTouch::Tap) showTip();
        if (m_touch == ItemTouch::Sources) showGetWay();
    });
}

void kxItem::onTap(std::function<void()> tap) {
    soundTag = 0;  // a cell clicks if a tap does something
    Button::onTap(std::move(tap));
}

void kxItem::setShowGetWay(Award need, Weak<kxBaseWnd> from) {
    m_need = need;
    m_from = std::move(from);
    // Installs the tap handler anew, so it takes the place of one that was given to onTap before.
    setItemTouch(ItemTouch::Sources);
}

void kxItem::showGetWay() {
    if (m_need.Type == EResourceType::Hero) showHeroGetWay(m_need.Id);
    else showGetWayWnd(m_need.Type, m_need.Id, m_from.get(), m_need.Count);
}

void kxItem::showTip() {
    if (m_tip.index() == 0) return;
    openTip();
    // openTip returns from several branches, so the lifting stands here, where it follows each of
    // them.
    kxWndScene::current().liftLast(*this);
}

// The special cases come first and return: equipment, equipment awards and boxes with a choice or
// random content have their own windows. What remains shares the common tip, which is filled
// before it is placed at the finger.
void kxItem::openTip() {
    if (auto* equip = std::get_if<std::shared_ptr<const HeldEquip>>(&m_tip)) return showEquipTipsWnd(*equip);
    auto* award = std::get_if<Award>(&m_tip);
    if (award && award->Type == EResourceType::Equip) return showEquipFragTipsWnd(award->Id);
    const Item* box = award && award->Type == EResourceType::Item ? kxItemTable.getRecord(award->Id) : nullptr;
    if (box && (box->type == EItemType::RandBox || box->type == EItemType::SelectBox)) return showBoxPreViewWnd(*box);
    auto& wnd = open<kxTipCommonWnd>();
    if (award) wnd.showAwardTips(award->Type, award->Id);
    if (auto* hero = std::get_if<HeroBaseInfo>(&m_tip)) wnd.showHeroTips(*hero);
    if (auto* skill = std::get_if<HeldSkill>(&m_tip)) wnd.showSkillTips(skill->SkillId, skill->Level);
    wnd.refreshPos(m_finger);
}

// <item name="award1" w="96"/>: a cell scaled to this width.
static const bool kItemElement = registerElement("item", [](const Element& e) {
    // The words must stand in the order of ItemTouch, because the index of the choice is cast to
    // it.
    auto item = make<kxItem>(static_cast<ItemTouch>(e.choice("touch", {"hold", "tap", "sources", "none"})));
    // A width of 96 gives a scale of 96 / 110, about 0.87.
    item->setScale(e.number("w", kxItem::side) / kxItem::side);
    return item;
});

}  // namespace kx
