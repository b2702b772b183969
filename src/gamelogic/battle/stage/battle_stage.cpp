#include "gamelogic/battle/stage/battle_stage.h"

#include "gamecore/audio.h"
#include "gamecore/constants.h"
#include "gamecore/tables/buffs.h"
#include "gamecore/tables/hero_skills.h"
#include "platform/draw/pictures.h"

namespace kx {

// What a formation god's big skill looks like, in seconds since it began.
struct GodStep {
    double at;
    int effect;
    enum Where : std::uint8_t { Own, Foes, Each } where = Own;  // the middle cell of a side, or every unit helped
    std::string_view sound;
};
struct GodRow {
    bool strikes;
    int hit;
    std::vector<GodStep> steps;
};

namespace {

constexpr double kGodComes = 16 / 30.0;
constexpr int kGodFigure = 7000000;
const std::array<GodRow, 4> kGods{{
    {false, 0, {{kGodComes, 7010100, GodStep::Own, "rise_normal"}, {1.9, 7010101, GodStep::Own, "legend_jinguangxuanmu"},
                {137 / 30.0, 7010103, GodStep::Each}}},
    {true, 30110002, {{kGodComes, 7010200, GodStep::Own, "rise_normal"}, {2, 7010201, GodStep::Foes}}},
    {false, 0, {{kGodComes, 7010300, GodStep::Own, "rise_normal"}, {61 / 30.0, 7010301, GodStep::Own, "legend_jinguangxuanmu"},
                {131 / 30.0, 7010302, GodStep::Each, "rise_normal"}}},
    {true, 1710001, {{kGodComes, 7010400, GodStep::Own, "rise_normal"}, {2, 7010401, GodStep::Foes}, {2 + 55 / 30.0, 7010402, GodStep::Foes}}},
}};

constexpr std::string_view kFocusRing = "effect/rig/ui_jihuoguangquan/ui_jihuoguangquan", kAwakened = "effect/rig/shandianzi1/shandianzi1",
                           kBossHalo = "effect/rig/bosscycle/bosscycle", kIdleBossHalo = "effect/rig/buff_mohua/buff_mohua";
constexpr double kBossScale = 1.2, kTextHeight = 18;

std::string_view idleOf(const kxHero& hero) {
    if (hero.is(EStatus::Yikong)) return "skill1_2";  // he floats
    return hero.is(EStatus::Hunmi) || hero.getHpPercent() < 30 ? "weak" : "idle";
}

int hoardPercent(const kxHero& hero) {
    return hero.store.fill == DamageStore::None || hero.store.max <= 0 ? 0 : static_cast<int>(std::min(hero.store.value / hero.store.max, 1.0) * 100);
}

}  // namespace

BattleStage::BattleStage(Ref<kxCombatScene> scene) : m_scene(std::move(scene)), m_bigSkill(make<BigSkillShow>()) {
    m_scene->add(m_bigSkill, ZORDER_TOP);
}

BattleStage::~BattleStage() { close(); }

// ---- Units ----

void BattleStage::open(const Battle& battle, int sceneId) {
    close();
    m_battle = &battle;
    m_scene->load(sceneId);
    for (const kxCombatPlayer* side : {&battle.left, &battle.right})
        for (const kxHero* hero : side->heros) enter(*hero);
    preload();
}

void BattleStage::close() {
    m_units.clear();
    m_staying.clear();
    m_gods = {};
    m_darkBy = nullptr;
    m_bigSkill->end();
    m_battle = nullptr;
    m_scene->clear();
}

void BattleStage::enter(const kxHero& hero) {
    bool boss = hero.hasBossState() && !hero.isBigBoss();
    auto puppet = make<Puppet>(hero.avatarId, hero.forceType, boss ? kBossScale : 1);
    auto bars = make<HeadBars>(hero.forceType);
    if (boss) puppet->setHalo(hero.battle.mode.id == COMBAT_TYPE_IDLE ? kIdleBossHalo : kBossHalo, false);
    if (hero.isAwake()) puppet->setHalo(kAwakened, true);
    puppet->loop("idle");
    m_scene->addHero(puppet, bars);
    m_scene->placeHero(*puppet, towardsEnemy(hero.forceType, hero.position(), -1000));  // until it runs in
    m_units.push_back({&hero, hero.weak_from_this(), puppet, bars});
}

// Units of a new wave are first heard of when they run in.
Puppet* BattleStage::puppet(const kxHero& hero) {
    auto found = std::ranges::find(m_units, &hero, &Unit::hero);
    if (found != m_units.end()) return found->puppet.get();
    if (&hero.battle != m_battle || hero.retired) return nullptr;
    enter(hero);
    return m_units.back().puppet.get();
}

Point BattleStage::over(const kxHero& hero, double part) {
    const Puppet* who = puppet(hero);
    return who ? who->position() + Point(0, who->headHeight() * part) : hero.position();
}

void BattleStage::preload() {
    for (const Unit& unit : m_units) {
        for (int slot = 0; slot < 5; ++slot) {
            const kxBaseSkill* skill = unit.hero->skill(slot);
            const HeroSkill* row = skill ? kxHeroSkillTable.getRecord(skill->skillId) : nullptr;
            if (!row) continue;
            for (int id : {row->riseEffectId, row->riseAttackEffectId, row->flyEffectId, row->hitEffectId, row->targetEffectId}) m_scene->preload(id);
        }
    }
    for (ForceType side : {ForceType::Left, ForceType::Right}) {
        if (side == ForceType::Right && !m_battle->mode.pvp) continue;  // others open without a picture
        for (int moment = 0; moment < BigSkillShow::kMoments; ++moment)
            m_scene->preload([show = m_bigSkill, side, moment] { return show->drawAhead(side, moment), true; });
    }
}

// ---- Each frame ----

void BattleStage::update(double dt) {
    if (m_units.empty() || m_units.front().alive.expired()) m_battle = nullptr;  // what was shown stays
    if (m_battle) {
        for (Unit& unit : m_units) {
            const kxHero& hero = *unit.hero;
            unit.puppet->setStill(hero.paused && hero.state != kxHero::State::Die);
            m_scene->placeHero(*unit.puppet, hero.position(), !(hero.position() == hero.getFixPosition()));
            unit.bars->show({hero.getHpPercent(), hero.getMpPercent(), hero.getMsPercent(), hoardPercent(hero), !hero.isDie()});
            if (m_battle->focus == &hero) unit.puppet->setHalo(kFocusRing, true);
            else unit.puppet->removeHalo(kFocusRing);
            unit.puppet->setOnCloud(hero.is(EStatus::Yikong) && !hero.is(EStatus::YikongExit));
            unit.puppet->setInStraw(hero.is(EStatus::ZuociSoul));
            showBuffs(unit);
        }
        if (m_darkBy) m_scene->light(m_darkBy->position());
        for (ForceType side : {ForceType::Left, ForceType::Right}) updateGod(godOf(side), side, dt);
    }
    m_scene->tick(dt, m_battle && m_battle->isHeld());
    m_bigSkill->tick(dt);
}

// The rules tell nothing of buffs: what there is now is compared with what was there.
void BattleStage::showBuffs(Unit& unit) {
    std::array<std::array<std::string_view, 8>, 3> looks;
    std::array<std::size_t, 3> counts{};
    std::array<const kxBuff*, 64> own;
    std::size_t count = 0;
    std::uint64_t signs = 0;
    for (const auto& buff : m_battle->buffs.list()) {
        if (&buff->hero != unit.hero || buff->removed || count == own.size()) continue;
        own[count++] = buff.get();
        signs = signs * 1099511628211u + static_cast<std::uint64_t>(buff->row.id * 4 + buff->isDebuff() * 2 + buff->isOneRoundEnd() + 1);
        if (buff->row.cue.layer == BuffCue::None) continue;
        std::size_t layer = buff->row.cue.layer - std::size_t{BuffCue::Head};
        auto& list = looks[layer];
        auto end = list.begin() + static_cast<std::ptrdiff_t>(counts[layer]);
        if (end != list.end() && std::find(list.begin(), end, buff->row.cue.effect) == end) list[counts[layer]++] = buff->row.cue.effect;
    }
    for (std::size_t layer = 0; layer < looks.size(); ++layer)
        unit.puppet->setStates(static_cast<Puppet::Layer>(layer), {looks[layer].data(), counts[layer]});
    if (std::exchange(unit.signs, signs) == signs) return;

    std::vector<HeadBars::Sign> pictures;
    for (std::size_t i = 0; i < count && pictures.size() < HeadBars::kSigns; ++i) {
        std::string path = kxHeroBuffTable.getBuffIconPath(own[i]->row.id, own[i]->isDebuff());
        if (auto icon = path.empty() ? nullptr : picture(path)) pictures.push_back({icon, own[i]->isOneRoundEnd()});
    }
    unit.bars->setSigns(pictures);
}

// ---- What units do ----

void BattleStage::clip(const kxHero& hero, std::string_view clip, std::string_view then) {
    Puppet* who = puppet(hero);
    if (!who) return;
    if (then == "idle") then = idleOf(hero);
    if (clip == "idle" || clip == then) who->loop(clip == "idle" ? idleOf(hero) : clip);
    else who->play(clip, then);
}

void BattleStage::behit(const kxHero& hero, const kxBaseSkill* skill) {
    Puppet* who = puppet(hero);
    if (!who || hero.isExecBigSkilling() || hero.is(EStatus::Yikong) || hero.is(EStatus::ZuociSoul)) return;
    if (hero.state != kxHero::State::Die) who->play("behit", idleOf(hero));
    const HeroSkill* row = skill ? kxHeroSkillTable.getRecord(skill->skillId) : nullptr;
    const GodRow* god = skill ? nullptr : godOf(getFlipForceType(hero.forceType)).row;
    m_scene->hit(row ? row->hitEffectId : god ? god->hit : 0, *who);
    const HeroAvatarSound* heard = skill ? kxHeroAvatarSoundTable.getAttackSoundRecord(skill->hero.avatarId, skill->skillSeqIndex) : nullptr;
    if (heard && !heard->attackSound.empty()) g_Audio.playSound(heard->attackSound);
    if (!skill || skill->skillSeqIndex == 1) m_scene->shake();
}

// In parts that follow each other and together give the whole.
void BattleStage::hp(const kxHero& hero, const HpChange& change) {
    Puppet* who = puppet(hero);
    if (!who) return;
    bool own = hero.forceType == ForceType::Left, heals = change.amount > 0;
    auto kind = static_cast<ECombatBubble>((own ? 1 : 5) + !heals + 2 * change.critical);
    double left = change.amount, part = std::ceil(change.amount / change.numbers);
    for (int i = 0; i < change.numbers; ++i, left -= part)
        m_scene->words().show(kind, *who, who->headHeight() + kTextHeight, i + 1 < change.numbers ? part : left,
                              (change.delay + i * change.interval).seconds());
}

void BattleStage::text(const kxHero& hero, ECombatBubble kind, Time delay) {
    Puppet* who = puppet(hero);
    if (!who) return;
    if (kind == ECombatBubble::MpUp && (hero.is(EStatus::Canfei) || hero.is(EStatus::ZuociSoul))) return;
    if ((kind == ECombatBubble::MpUp || kind == ECombatBubble::MpDown) && hero.is(EStatus::Yikong)) return;
    m_scene->words().show(kind, *who, who->headHeight() + kTextHeight, 0, delay.seconds());
    if (kind == ECombatBubble::Unhit && !hero.isDie() && !hero.isExecBigSkilling()) who->play("dodge", idleOf(hero));
}

void BattleStage::skillName(const kxBaseSkill& skill) {
    if (Puppet* who = puppet(skill.hero)) m_scene->words().showName(skill.data.name, *who, who->headHeight() + kTextHeight);
}

// ---- Effects ----

void BattleStage::effect(const EffectCue& cue) {
    const HeroSkill* row = cue.skill ? kxHeroSkillTable.getRecord(cue.skill->skillId) : nullptr;
    int id = cue.id;
    if (row) {
        switch (cue.role) {
            case EffectCue::Rise: id += row->riseEffectId; break;
            case EffectCue::Hit: id = row->hitEffectId; break;
            case EffectCue::Area: id = row->riseAttackEffectId ? row->riseAttackEffectId : row->targetEffectId; break;
            case EffectCue::Target: id = row->targetEffectId; break;
            case EffectCue::Fly: id = row->flyEffectId; break;
            case EffectCue::Fixed: break;
        }
    }
    if (cue.span != EffectCue::Once) stayOrLeave(id, cue);
    else if (!cue.on) m_scene->blast(id, cue.side, cue.at, cue.delay.seconds());
    else if (Puppet* who = puppet(*cue.on)) m_scene->effect(id, *who, cue.delay.seconds());
}

void BattleStage::stayOrLeave(int id, const EffectCue& cue) {
    if (cue.span == EffectCue::Stays) {
        if (EffectShow* show = m_scene->blast(id, cue.side, cue.at, cue.delay.seconds()))
            m_staying.emplace_back(show)->stay();
        return;
    }
    auto found = std::ranges::find_if(
        m_staying, [&](EffectShow* show) { return show->row().id == id && show->position() == cue.at; });
    if (found == m_staying.end()) return;
    (*found)->leave(cue.delay.seconds());
    m_staying.erase(found);
}

void BattleStage::missile(const Flight& flight) {
    if (const HeroSkill* row = kxHeroSkillTable.getRecord(flight.skill.skillId))
        m_scene->missile(flight.effectId ? flight.effectId : row->flyEffectId, flight.skill.hero.forceType, flight.from,
                         flight.to, flight.time.seconds(), flight.degrees > 0);
}

// ---- Great moments ----

void BattleStage::dark(const kxHero* by, const kxBaseSkill* art) {
    Puppet* who = by ? puppet(*by) : nullptr;
    m_darkBy = who;
    if (!who) {
        m_bigSkill->end();
        return m_scene->lighten();
    }
    m_scene->darken();
    m_scene->liftHero(*who);
    if (const kxBaseSkill* skill = by->skill(1)) m_bigSkill->announce(by->heroRecord.name, skill->data.name);
    const HeroSkill* row = art ? kxHeroSkillTable.getRecord(art->skillId) : nullptr;
    const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(by->avatarId);
    if (row && avatar) m_bigSkill->open(by->forceType, *avatar, row->txtPath);
}

void BattleStage::lift(const Units& units) {
    for (const kxHero* hero : units)
        if (Puppet* who = puppet(*hero)) m_scene->liftHero(*who);
}

// The god comes from the edge of his side. Those who strike have the field to themselves.
void BattleStage::legend(const kxCombatLegend& god, bool begins) {
    if (!m_battle) return;
    ForceType side = &god == &m_battle->left.legend ? ForceType::Left : ForceType::Right;
    auto showOwn = [&](bool visible) {
        for (const Unit& unit : m_units)
            if (unit.hero->forceType == side && !unit.hero->isDie()) m_scene->showHero(*unit.puppet, visible);
    };
    God& acting = godOf(side);
    if (!begins) {
        showOwn(true);
        if (acting.figure) m_scene->stop(acting.figure);
        acting = {};
        if (!godOf(getFlipForceType(side)).row) m_scene->lighten();
        return;
    }
    int id = god.getId();
    if (id < 1 || id > static_cast<int>(kGods.size())) return;
    acting.row = &kGods[static_cast<std::size_t>(id) - 1];
    if (acting.row->strikes) showOwn(false);
    Point cell = getCombatHeroPos(side, 5);
    m_scene->darken();
    m_scene->light(cell);
    for (const Unit& unit : m_units)
        if ((unit.hero->forceType == side) != acting.row->strikes) m_scene->liftHero(*unit.puppet);
    acting.figure = m_scene->blast(kGodFigure, side, cell);
    if (!acting.figure) return;
    acting.figure->last(1000);
    acting.figure->travel({side == ForceType::Left ? 0 : m_scene->size().width, cell.y}, cell, kGodComes, false, true);
}

void BattleStage::updateGod(God& god, ForceType side, double dt) {
    auto& [row, time, next, figure] = god;
    if (!row) return;
    time += dt;
    for (; next < row->steps.size() && time >= row->steps[next].at; ++next) {
        const GodStep& step = row->steps[next];
        if (!step.sound.empty()) sound(step.sound);
        if (step.where != GodStep::Each) {
            ForceType where = step.where == GodStep::Own ? side : getFlipForceType(side);
            m_scene->blast(step.effect, side, getCombatHeroPos(where, 5));
            continue;
        }
        for (const Unit& unit : m_units)
            if (unit.hero->forceType == side && !unit.hero->isDie()) m_scene->effect(step.effect, *unit.puppet);
    }
}

void BattleStage::sound(std::string_view name) { g_Audio.playSound(str("audio/sound/", name, ".mp3")); }

void BattleStage::moment(Moment what, const kxHero* hero) {
    if (Puppet* who = hero ? puppet(*hero) : nullptr; who && (what == Moment::Died || what == Moment::Revived)) {
        bool died = what == Moment::Died;
        if (died) who->fall();
        else who->rise();
        if (!died && hero->playReviveAnim) who->loop(idleOf(*hero));
        m_scene->words().show(died ? kDiedText : kRevivedText, *who, who->headHeight() / 2, 0, died ? 1 : 0);
    }
    if (what == Moment::NextWave) {
        std::erase_if(m_units, [&](Unit& unit) {
            if (unit.hero->retired) m_scene->removeHero(*unit.puppet);
            return unit.hero->retired;
        });
        m_darkBy = nullptr;
        m_bigSkill->end();
        m_scene->lighten();
    }
    if (what == Moment::Ready) m_scene->stopPreload();
    if (onMoment) onMoment(what, hero);
}

}  // namespace kx
