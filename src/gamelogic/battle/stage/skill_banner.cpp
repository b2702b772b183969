#include "gamelogic/battle/stage/skill_banner.h"

#include "gamebase/language.h"
#include "platform/draw/pictures.h"
#include "platform/draw/slice.h"
#include "platform/sprite.h"

namespace kx {
namespace {

constexpr Point kPlace{740, 582}, kSeal{-106, 0}, kNamePlace{-66, 0};
constexpr Size kSize{480, 64};
constexpr double kFade = 0.15;

Label& addLabel(Node& to, Point at, double size, std::uint32_t color, double outline) {
    TextStyle style{.font = getLanguageFontName(), .size = size, .color = Color::hex(color), .outlineWidth = outline};
    auto& label = to.emplace<Label>("", style);
    label.setPosition(at);
    return label;
}

}  // namespace

SkillBanner::SkillBanner()
    : m_seal(addLabel(*this, kSeal, 30, 0xffe9c9, 0)), m_skill(addLabel(*this, kNamePlace, 44, 0xffe9b8, 2)) {
    setPosition(kPlace);
    setCascade(true);
    setOpacity(0);
    m_skill.setAnchor({0, 0.5});
    add(make<Slice>(picture("frames/strip_fade"), kSize), -1);
    auto seal = make<Sprite>(picture("frames/seal"));
    seal->setPosition(kSeal);
    add(seal, -1);
}

void SkillBanner::announce(const std::string& hero, const std::string& skill) {
    m_announced = true;
    m_seal.setText(utf8(std::u32string_view(characters(hero)).substr(0, 1)));
    m_skill.setText(skill);
}

void SkillBanner::tick(double dt, bool covered) {
    double fade = (m_announced && !covered ? 255 : -255) * dt / kFade;
    setOpacity(std::clamp(opacity() + fade, 0.0, 255.0));
}

}  // namespace kx
