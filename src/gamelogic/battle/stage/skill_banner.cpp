/*
 * Shows the first character of a hero's name as a seal, with the name of the skill beside it.
 * `announce` sets and centres the texts, and `tick` fades the whole banner in or out.
 */
#include "gamelogic/battle/stage/skill_banner.h"

#include "gamebase/language.h"
#include "platform/draw/pictures.h"
#include "platform/draw/slice.h"
#include "platform/sprite.h"

namespace kx {
namespace {

constexpr Point kPlace{740, 592};
constexpr Size kSize{480, 56};
constexpr double kSeal = 40, kGap = 20, kFadedEnd = 60, kFade = 0.15;

Label& addLabel(Node& to, double size, std::uint32_t color, double outline) {
    TextStyle style{.font = getLanguageFontName(), .size = size, .color = Color::hex(color), .outlineWidth = outline};
    return to.emplace<Label>("", style);
}

}  // namespace

SkillBanner::SkillBanner() : m_seal(addLabel(*this, 30, 0xffe9c9, 0)), m_skill(addLabel(*this, 40, 0xffe9b8, 2)) {
    setPosition(kPlace);
    setCascade(true);
    setOpacity(0);
    add(make<Slice>(picture("frames/strip_fade"), kSize), -1);
    add(m_sealFrame, -1);
}

Rect SkillBanner::place() {
    // Leaves out the faded 60 units at each end, so the place is 360 wide and runs from x 560 to
    // 920.
    double width = kSize.width - 2 * kFadedEnd;
    return {kPlace.x - width / 2, kPlace.y - kSize.height / 2, width, kSize.height};
}

void SkillBanner::announce(const std::string& hero, const std::string& skill) {
    m_announced = true;
    // Goes through whole characters, as cutting the UTF-8 bytes could split one. An empty name
    // gives an empty seal.
    m_seal.setText(utf8(std::u32string_view(characters(hero)).substr(0, 1)));
    m_skill.setText(skill);
    // Measured after the text is set. A name 140 wide makes 200 in all: it starts at -100, with
    // the seal at -80 and the name's middle at 30.
    double name = m_skill.textSize().width, start = -(kSeal + kGap + name) / 2;
    m_seal.setPosition({start + kSeal / 2, 0});
    m_sealFrame->setPosition(m_seal.position());
    m_skill.setPosition({start + kSeal + kGap + name / 2, 0});
}

void SkillBanner::tick(double dt, bool covered) {
    double fade = (m_announced && !covered ? 255 : -255) * dt / kFade;
    setOpacity(std::clamp(opacity() + fade, 0.0, 255.0));
}

}  // namespace kx
