#include "gamelogic/battle/stage/unit_show.h"

#include "gamecore/combat/battle.h"
#include "gamecore/combat/melee.h"
#include "gamecore/tables/buffs.h"
#include "gamelogic/hero/hero_avatar.h"
#include "platform/draw/pictures.h"

namespace kx {
namespace {

constexpr std::string_view kFocusRing = "effect/rig/ui_jihuoguangquan/ui_jihuoguangquan";
constexpr std::string_view kBossHalo = "effect/rig/bosscycle/bosscycle";
constexpr std::string_view kIdleBossHalo = "effect/rig/buff_mohua/buff_mohua";
constexpr double kBossScale = 1.2, kOutOfSight = -1000;
constexpr int kWeak = 30;                       // percent of health
constexpr double kRoomBehind = 80, kRank = 80;  // from an attacker to the first whom he has passed, and to the next
constexpr double kSideStep = 900;               // units a second

// Friend and world bosses get no halo and no larger scale: their figures are huge already.
bool isMarkedAsBoss(const kxHero& hero) { return hero.hasBossState() && !hero.battle.mode.boss.all; }

// The farther lines are a little darker, so that a unit stands out against the one behind it.
Color shadeAt(double y) {
    constexpr double kNear = 171, kFar = 330, kDarkest = 0.82;
    double depth = std::clamp((y - kNear) / (kFar - kNear), 0.0, 1.0);
    auto light = static_cast<std::uint8_t>(255 * (1 - depth * (1 - kDarkest)));
    return {light, light, light, 255};
}

// The unit that an attacker runs up to, or null.
const kxHero* targetOf(const kxHero& attacker) {
    if (!attacker.destination) return nullptr;
    for (int slot = NormalAttack; slot <= Passive2; ++slot) {
        const kxBaseSkill* skill = attacker.skill(slot);
        const Act* act = skill && skill->isActioning() ? skill->run->at : nullptr;
        if (act && !act->targets.empty()) return &foremost(act->targets);
    }
    return nullptr;
}

int hoardPercent(const DamageStore& store) {
    if (store.fill == DamageStore::None || store.max <= 0) return 0;
    return static_cast<int>(std::ceil(std::min(store.value / store.max, 1.0) * 100));
}

// The effects of one layer, each once. It is rebuilt every frame, so it must not allocate.
struct Looks {
    std::array<std::string_view, 8> effects;
    std::size_t count = 0;

    std::span<const std::string_view> all() const { return {effects.data(), count}; }
    void add(std::string_view effect) {
        if (count < effects.size() && std::ranges::count(all(), effect) == 0) effects[count++] = effect;
    }
};

}  // namespace

UnitShow::UnitShow(const kxHero& hero, kxCombatScene& scene)
    : m_hero(&hero), m_alive(hero.weak_from_this()),
      m_puppet(make<Puppet>(hero.avatarId, hero.forceType, isMarkedAsBoss(hero) ? kBossScale : 1)),
      m_bars(make<HeadBars>(hero.forceType)) {
    if (isMarkedAsBoss(hero))
        m_puppet->setHalo(hero.battle.mode.id == COMBAT_TYPE_IDLE ? kIdleBossHalo : kBossHalo, Puppet::Halo::Under);
    if (hero.isAwake()) m_puppet->setHalo(kAwakenedAura, Puppet::Halo::Over);
    m_puppet->loop("idle");
    scene.addHero(m_puppet, m_bars);
    scene.placeHero(*m_puppet, towardsEnemy(hero.forceType, hero.position(), kOutOfSight));
}

std::string_view UnitShow::idleClip() const {
    if (m_hero->is(EStatus::Yikong)) return "skill1_2";  // Yuji floats
    return m_hero->is(EStatus::Hunmi) || m_hero->getHpPercent() < kWeak ? "weak" : "idle";
}

// Who stands in front of the target steps behind the attacker's back, so that nobody is between the two.
void UnitShow::makeRoom(std::span<const UnitShow> all, double dt) {
    double aside = 0;
    for (const UnitShow& other : all) {
        const kxHero& comer = other.hero();
        const kxHero* target = other.isAtHome() ? nullptr : targetOf(comer);
        if (!target || !isPassed(*target)) continue;
        auto stillBefore = [&](const UnitShow& one) {
            return one.isPassed(*target) && columnOf(one.hero().cell) > columnOf(m_hero->cell);
        };
        double room = kRoomBehind + kRank * static_cast<double>(std::ranges::count_if(all, stillBefore));
        Point place = towardsEnemy(target->forceType, comer.standing(), room);
        double missing = place.x - m_hero->position().x;
        bool isFree = target->forceType == ForceType::Left ? missing <= 0 : missing >= 0;
        if (!isFree) aside = missing;
    }
    m_aside += std::clamp(aside - m_aside, -kSideStep * dt, kSideStep * dt);
}

bool UnitShow::isPassed(const kxHero& target) const {
    return m_hero->forceType == target.forceType && isAtHome() && !m_hero->isDie() &&
           lineOf(m_hero->cell) == lineOf(target.cell) && columnOf(m_hero->cell) < columnOf(target.cell);
}

void UnitShow::update(kxCombatScene& scene) {
    const kxHero& hero = *m_hero;
    m_puppet->setStill(hero.paused && hero.state != kxHero::State::Die);
    scene.placeHero(*m_puppet, hero.position() + Point(m_aside, 0), !isAtHome());
    m_puppet->setTint(shadeAt(hero.position().y));
    m_bars->show(
        {hero.getHpPercent(), hero.getMpPercent(), hero.getMsPercent(), hoardPercent(hero.store), !hero.isDie()});
    if (hero.battle.focus == &hero) m_puppet->setHalo(kFocusRing, Puppet::Halo::Chest);
    else m_puppet->removeHalo(kFocusRing);
    m_puppet->setOnCloud(hero.is(EStatus::Yikong) && !hero.is(EStatus::YikongExit));
    m_puppet->setInStraw(hero.is(EStatus::ZuociSoul));
    showBuffs();
}

// The rules send no notice about buffs, so the icons are rebuilt when a hash of the unit's buffs changes.
void UnitShow::showBuffs() {
    constexpr std::uint64_t kMixer = 1099511628211u;
    // Cards last for the whole battle and stand in the list of buffs; here they would crowd out what has just happened.
    auto isHis = [this](const auto& buff) { return &buff->hero == m_hero && !buff->removed && !buff->row.forGood; };
    std::array<Looks, 3> layers;
    std::uint64_t signs = 0;
    for (const auto& buff : m_hero->battle.buffs.list()) {
        if (!isHis(buff)) continue;
        int sign = buff->row.id * 4 + buff->isDebuff() * 2 + buff->isOneRoundEnd();
        signs = signs * kMixer + static_cast<std::uint64_t>(sign);
        const BuffCue& cue = buff->row.cue;
        if (cue.layer != BuffCue::None) layers[cue.layer - std::size_t{BuffCue::Head}].add(cue.effect);
    }
    for (auto layer : {Puppet::Head, Puppet::Front, Puppet::Ground}) m_puppet->setStates(layer, layers[layer].all());
    if (std::exchange(m_signs, signs) == signs) return;

    std::vector<HeadBars::Sign> pictures;
    for (const auto& buff : m_hero->battle.buffs.list()) {
        std::string path = isHis(buff) ? kxHeroBuffTable.getBuffIconPath(buff->row.id, buff->isDebuff()) : "";
        if (auto icon = path.empty() ? nullptr : picture(path)) pictures.push_back({icon, buff->isOneRoundEnd()});
    }
    m_bars->setSigns(pictures);
}

}  // namespace kx
