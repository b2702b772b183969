/*
 * Turns what the battle's rules report into pictures, words and sounds. open ties the stage to a
 * battle and makes a UnitShow for each hero; the rules then call methods such as clip, behit, hp
 * and effect, and update moves everything on once a frame. Words are collected during a frame and
 * shown together in update. Big skills, gods and timed taps share one darkness, which is lifted
 * with a delay through m_lightensSoon. The stage only points to the battle, and close or update
 * drops that pointer.
 */
#include "gamelogic/battle/stage/battle_stage.h"

#include "gamecore/audio.h"
#include "gamecore/combat/melee.h"
#include "gamecore/constants.h"
#include "gamecore/tables/formations.h"
#include "gamecore/tables/hero_skills.h"
#include "platform/sys/random.h"

namespace kx {
namespace {

constexpr double kDiedAfter = 1;                // seconds from the fall to the word that tells of it
constexpr double kSeen = 0.6;                   // seconds that the darkness outlasts the last blow of a big skill
constexpr double kBody = 70;                    // how far above the ground the camera looks
constexpr int kGodSpread = 160, kGodTilt = 22;  // milliseconds; degrees
constexpr const char* kStartBanner = "effect/rig/ui_kaishizhandou/ui_kaishizhandou";
constexpr int kBannerMoments = 24;
constexpr Rect kRecordBar{0, 624, 1480, 96};  // above the field

// Null for a missing skill as well as for a skill without a table row, so callers need a single
// check.
const HeroSkill* rowOf(const kxBaseSkill* skill) {
    return skill ? kxHeroSkillTable.getRecord(skill->skillId) : nullptr;
}

double textHeight(const Puppet& puppet) { return puppet.headHeight() + 18; }

// A skill's effect faces the way its owner does, wherever it lands.
ForceType facingOf(const EffectCue& cue) {
    // The owner of the skill decides first, then the unit that the effect is on, and the cue's own
    // side only if there is neither.
    if (cue.skill) return cue.skill->hero.forceType;
    return cue.on ? cue.on->forceType : cue.side;
}

// A cue without a skill row carries the effect's id itself. For Rise the cue's id is an offset
// that is added to the row's effect id.
int effectOf(const EffectCue& cue) {
    const HeroSkill* row = rowOf(cue.skill);
    if (!row) return cue.id;
    switch (cue.role) {
        case EffectCue::Rise: return row->riseEffectId + cue.id;
        case EffectCue::Hit: return row->hitEffectId;
        // Skills without a separate attack effect use their target effect.
        case EffectCue::Attack: return row->riseAttackEffectId ? row->riseAttackEffectId : row->targetEffectId;
        case EffectCue::Target: return row->targetEffectId;
        case EffectCue::Fly: return row->flyEffectId;
        case EffectCue::Fixed: break;
    }
    return cue.id;
}

// Which share of its size an effect takes to cover units, if its whole size covers a side.
double shareOver(std::span<kxHero* const> units) {
    // A single unit has no spread and gets 0.6. Units spread over half the depth of a side get 0.6
    // + 0.4 * 0.5 = 0.8, and the share stops at 1. The list must not be empty, since minmax needs
    // an element.
    constexpr double kOne = 0.6;  // over a single unit
    static const Point front = getCombatHeroPos(ForceType::Left, 1), rear = getCombatHeroPos(ForceType::Left, 9);
    auto spread = [&](float Point::* axis) {
        auto at = [=](const kxHero* unit) { return unit->position().*axis; };
        auto [low, high] = std::ranges::minmax(units, {}, at);
        return std::abs((at(high) - at(low)) / (front.*axis - rear.*axis));
    };
    return kOne + (1 - kOne) * std::min(std::max(spread(&Point::x), spread(&Point::y)), 1.0f);
}

// Shows an effect as often as it takes to meet all blows.
template<class Show> void land(std::span<const Time> blows, double into, Show show) {
    // The effect is shown at least once, even without blows. If nothing could be shown, the
    // remaining blows are dropped, which ends the loop.
    do {
        EffectShow* effect = show();
        blows = effect ? effect->meet(blows, into) : std::span<const Time>();
    } while (!blows.empty());
}

ECombatBubble numberKind(const kxHero& hero, const HpChange& change) {
    using enum ECombatBubble;
    // Indexed by right side, critical and gain, in this order. A critical loss on the right side
    // is [1][1][0], EnemyViolentDecHp.
    constexpr ECombatBubble kKinds[2][2][2] = {{{SelfDecHp, SelfAddHp}, {SelfViolentDecHp, SelfViolentAddHp}},
                                               {{EnemyDecHp, EnemyAddHp}, {EnemyViolentDecHp, EnemyViolentAddHp}}};
    return kKinds[hero.forceType == ForceType::Right][change.critical][change.amount > 0];
}

}  // namespace

BattleStage::BattleStage(Ref<kxCombatScene> scene) : m_scene(std::move(scene)) {
    m_scene->add(m_banner);
    m_scene->add(m_bigSkill, ZORDER_TOP);
    m_scene->words().keepClearOf({kRecordBar, SkillBanner::place()});
}

BattleStage::~BattleStage() { close(); }

void BattleStage::open(const Battle& battle, int sceneId) {
    // Clears what an earlier battle left, so the same stage can be opened again.
    close();
    m_battle = &battle;
    // The first frame starts at the battle's present time; otherwise intoFrame would count the
    // time before the opening.
    m_shown = battle.now;
    m_scene->load(sceneId);
    for (const kxCombatPlayer* side : {&battle.left, &battle.right})
        for (const kxHero* hero : side->heros) m_units.emplace_back(*hero, *m_scene);
    preload();
}

void BattleStage::close() {
    m_units.clear();
    m_said.clear();
    m_staying.clear();
    // Gods end before the big skill, because endBigSkill asks who is still acting when it sets the
    // banner.
    for (GodShow& god : m_gods) god.end();
    endBigSkill();
    m_bigSkill->stop();
    m_banner->setOpacity(0);
    m_battle = nullptr;
    m_scene->clear();
}

// Art is queued in the order in which it may be needed.
void BattleStage::preload() {
    m_scene->preload(kStartBanner, "animation", 1, kBannerMoments);
    for (const UnitShow& unit : m_units) {
        for (int slot = NormalAttack; slot <= Passive2; ++slot) {
            const HeroSkill* row = rowOf(unit.hero().skill(slot));
            // A hero may have no skill in a slot, and a skill may have no row.
            if (!row) continue;
            for (int id :
                 {row->riseEffectId, row->riseAttackEffectId, row->flyEffectId, row->hitEffectId, row->targetEffectId})
                m_scene->preload(id);
        }
    }
    for (ForceType side : {ForceType::Left, ForceType::Right}) {
        if (side == ForceType::Right && !m_battle->mode.pvp) continue;  // the computer's big skills have no opening
        BigSkillShow::preload(*m_scene, side);
        for (const UnitShow& unit : m_units) {
            const kxHero& hero = unit.hero();
            const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(hero.avatarId);
            // Only heroes of rarity A and above have the art of their avatar queued for the
            // opening.
            if (avatar && hero.forceType == side && hero.heroRecord.rarity >= ERarityType::A)
                BigSkillShow::preload(*m_scene, *avatar);
        }
    }
}

void BattleStage::update(double dt) {
    // The units notice that their battle is gone, so this check must come before m_battle is used
    // in the frame.
    if (m_units.empty() || m_units.front().isGone()) m_battle = nullptr;  // the battle is gone; its last picture stays
    if (m_battle) {
        for (UnitShow& unit : m_units) {
            // Each unit first makes room among the others and is then drawn, so that the light
            // below follows its new position.
            unit.makeRoom(m_units, dt);
            unit.update(*m_scene);
        }
        if (m_darkBy) m_scene->light(m_darkBy->position());
        for (GodShow& god : m_gods) god.update(dt);
        sayWords();
    }
    m_sinceBlow += dt;
    // The wait is counted from the last blow and not from the end of the skill. If the skill ends
    // 0.4 seconds after its last blow, the darkness stays for another 0.2.
    if (m_lightensSoon && m_sinceBlow >= kSeen) {
        m_lightensSoon = false;
        m_scene->lighten();
    }
    // Set only after the units are drawn, so that events reported before the next picture can tell
    // how far into the frame they are.
    if (m_battle) m_shown = m_battle->now;
    // Scene and overlays go on ticking without a battle, which lets running effects and fades
    // finish.
    m_scene->tick(dt, m_battle && m_battle->isHeld());
    m_bigSkill->tick(dt);
    m_banner->tick(dt, m_bigSkill->isPlaying());
}

// ---- What units do ----

// The units of a new wave are added when the rules first mention them, as they run in.
const UnitShow* BattleStage::unit(const kxHero& hero) {
    auto found = std::ranges::find_if(m_units, [&](const UnitShow& unit) { return unit.shows(hero); });
    if (found != m_units.end()) return &*found;
    // Units of another battle and retired units are not added. Callers therefore have to expect
    // null.
    if (&hero.battle != m_battle || hero.retired) return nullptr;
    return &m_units.emplace_back(hero, *m_scene);
}

Puppet* BattleStage::puppet(const kxHero& hero) {
    const UnitShow* shown = unit(hero);
    return shown ? &shown->puppet() : nullptr;
}

Point BattleStage::getFocusPos(const kxHero& hero) {
    const Puppet* who = puppet(hero);
    return m_scene->seenAt(hero.position() + Point(0, who ? who->chestHeight() : 0));
}

// Seconds of battle time since the last drawn frame. Clips and effects get this value with their
// blows, because an event may fall between two pictures.
double BattleStage::intoFrame() const { return m_battle ? (m_battle->now - m_shown).seconds() : 0; }

void BattleStage::clip(const kxHero& hero, std::string_view clip, std::string_view then,
                       std::span<const ClipBlow> blows) {
    const UnitShow* shown = unit(hero);
    if (!shown) return;
    if (m_lightensSoon && clip.starts_with("skill")) m_scene->liftHero(shown->puppet());  // the next one acts already
    // "idle" stands for the unit's own idle clip. A clip that is followed by itself is a loop, and
    // a skill clip returns to the idle clip whatever `then` says.
    if (clip == "idle") shown->puppet().loop(shown->idleClip());
    else if (clip == then) shown->puppet().loop(clip);
    else
        shown->puppet().play(clip, then == "idle" || clip.starts_with("skill") ? shown->idleClip() : then, blows,
                             intoFrame());
}

void BattleStage::behit(const kxHero& hero, const kxBaseSkill* skill) {
    // A blow without a skill comes from a god and counts as heavy, like that of a big skill.
    bool heavy = !skill || skill->skillSeqIndex == BigSkill;
    // Before the early return, so that blows on units that show no reaction also prolong the
    // darkness.
    if (heavy) m_sinceBlow = 0;
    Puppet* who = puppet(hero);
    // A unit in the middle of its own big skill keeps its clip, and gets neither a shake nor a hit
    // effect.
    if (!who || hero.isExecBigSkilling() || hero.is(EStatus::Yikong) || hero.is(EStatus::ZuociSoul)) return;
    // A dead unit doesn't reel, but the effect of the blow is still shown on it.
    if (hero.state != kxHero::State::Die) {
        if (heavy) who->reel(unit(hero)->idleClip());
        else clip(hero, "behit", "idle", {});
    }
    if (heavy) m_scene->shake();
    // The blow comes from the other side, so its effect faces the way that side does.
    ForceType from = getFlipForceType(hero.forceType);
    if (!skill) {
        // A god strikes all units at once, so each effect gets a delay and a tilt of its own.
        double delay = randomBetween(0, kGodSpread) / 1000.0;
        if (EffectShow* blow = m_scene->effect(godOf(from).hitEffect(), from, *who, delay))
            blow->setRotation(randomBetween(-kGodTilt, kGodTilt));
        return;
    }
    if (const HeroSkill* row = rowOf(skill)) m_scene->effect(row->hitEffectId, from, *who);
}

void BattleStage::damaged(const kxHero&, const kxBaseSkill& skill) {
    if (const auto* row = kxHeroAvatarSoundTable.getAttackSoundRecord(skill.hero.avatarId, skill.skillSeqIndex))
        g_Audio.playSound(row->attackSound);
}

// The amount is shown as several numbers of nearly the same size, one after the other.
void BattleStage::hp(const kxHero& hero, const HpChange& change) {
    Puppet* who = puppet(hero);
    if (!who) return;
    // While a big skill darkens the field, each change of health counts as a blow, healing
    // included.
    if (m_darkBy) m_sinceBlow = 0;
    ECombatBubble kind = numberKind(hero, change);
    double left = change.amount;
    for (int i = 0; i < change.numbers; ++i) {
        bool last = i + 1 == change.numbers;
        // Each part varies by up to 4 percent and the last takes the rest, so the parts add up to
        // the amount. 300 in three numbers may become 97, 103 and 100.
        double part = last ? left : std::ceil(change.amount / change.numbers * randomBetween(96, 104) / 100);
        m_scene->words().show(kind, *who, textHeight(*who), part,
                              (change.delay.value_or(0) + i * change.interval).seconds());
        left -= part;
    }
}

void BattleStage::text(const kxHero& hero, ECombatBubble kind, Time delay) {
    Puppet* who = puppet(hero);
    if (!who) return;
    // These states suppress the words for energy: the first two only a gain, Yikong both a gain
    // and a loss.
    if (kind == ECombatBubble::MpUp && (hero.is(EStatus::Canfei) || hero.is(EStatus::ZuociSoul))) return;
    if ((kind == ECombatBubble::MpUp || kind == ECombatBubble::MpDown) && hero.is(EStatus::Yikong)) return;
    // Only noted here. sayWords can tell whether a whole side got the same word once the frame's
    // words are together.
    m_said.push_back({&hero, kind, delay});
    // A miss also makes the unit dodge, unless it is dead or its big skill is running.
    if (kind == ECombatBubble::Unhit && !hero.isDie() && !hero.isExecBigSkilling()) clip(hero, "dodge", "idle", {});
}

// What a whole side gets at once is said once, above its middle.
void BattleStage::sayWords() {
    constexpr int kFew = 2;
    for (const Said& word : m_said) {
        // Words belong together if they have the same kind, side and delay.
        auto same = [&](const Said& other) {
            return other.kind == word.kind && &other.hero->side == &word.hero->side && other.delay == word.delay;
        };
        Units all = word.hero->side.living();
        // With 5 living units, 5 equal words are merged into one, while 4 are shown one by one.
        // Sides with at most two living units always get single words.
        if (std::ssize(all) <= kFew || std::ranges::count_if(m_said, same) < std::ssize(all)) {
            if (Puppet* who = puppet(*word.hero))
                m_scene->words().show(word.kind, *who, textHeight(*who), 0, word.delay.seconds());
        } else if (&*std::ranges::find_if(m_said, same) == &word) {
            // The common word goes above the tallest place that a single word would have taken.
            double top = 0;
            for (const kxHero* hero : all)
                if (const Puppet* who = puppet(*hero)) top = std::max(top, hero->position().y + textHeight(*who));
            m_scene->words().showAt(word.kind, Point(middleOf(all).x, top), 0, word.delay.seconds());
        }
    }
    // Must follow the loop, as each word is compared with the whole list. It also drops the
    // pointers to heroes before the next frame.
    m_said.clear();
}

void BattleStage::skillName(const kxBaseSkill& skill) {
    constexpr double kOverBars = 20;
    if (Puppet* who = puppet(skill.hero))
        m_scene->words().showName(skill.data.name, *who, textHeight(*who) + kOverBars);
}

void BattleStage::showDeath(const kxHero& hero) {
    Puppet* who = puppet(hero);
    if (!who) return;
    who->fall();
    // The word waits until the unit has fallen, and appears at chest height because the head is no
    // longer up there.
    m_scene->words().show(kDiedText, *who, who->chestHeight(), 0, kDiedAfter);
}

void BattleStage::showRevival(const kxHero& hero) {
    Puppet* who = puppet(hero);
    if (!who) return;
    who->rise();
    if (hero.playReviveAnim) who->loop("idle");
    m_scene->words().show(kRevivedText, *who, who->chestHeight());
}

// ---- Effects ----

void BattleStage::effect(const EffectCue& cue) {
    // The cue's form decides the place: effects with a span are kept or removed, one with a unit
    // goes onto that unit, and one without units goes to a fixed point. For a group, the effect's
    // row decides between one effect on each unit and a single one over all.
    int id = effectOf(cue);
    ForceType facing = facingOf(cue);
    auto onUnit = [&](const kxHero& hero) {
        if (Puppet* who = puppet(hero))
            land(cue.blows, intoFrame(), [&] { return m_scene->effect(id, facing, *who, cue.delay.seconds()); });
    };
    if (cue.span != EffectCue::Once) {
        stayOrLeave(id, cue);
    } else if (cue.on) {
        onUnit(*cue.on);
    } else if (cue.over.empty()) {
        m_scene->blast(id, facing, cue.at, cue.delay.seconds());
    } else if (const HeroEffect* row = id ? kxHeroEffectTable.getRecord(id) : nullptr; row && row->parentNode) {
        // An effect with a parent node is tied to a body, so each unit gets its own.
        for (const kxHero* unit : cue.over) onUnit(*unit);
    } else if (const Puppet* first = puppet(*cue.over.front()); row && first) {
        // One effect covers the group. Its height comes from the first unit's bone, and its size
        // from how far the units stand apart.
        Point middle = middleOf(cue.over) + first->bone(row->dummy);
        land(cue.blows, intoFrame(), [&] {
            EffectShow* show = m_scene->blast(id, facing, middle);
            if (show) show->setScale(row->scale * shareOver(cue.over));
            return show;
        });
    }
}

void BattleStage::stayOrLeave(int id, const EffectCue& cue) {
    // A lasting effect is remembered so that a later cue can end it.
    if (cue.span == EffectCue::Stays) {
        if (EffectShow* show = m_scene->blast(id, facingOf(cue), cue.at, cue.delay.seconds()))
            m_staying.emplace_back(show)->stay();
        return;
    }
    // Found by id and exact position, so the cue that ends an effect must repeat both. If there is
    // no match, nothing happens.
    auto found = std::ranges::find_if(
        m_staying, [&](EffectShow* show) { return show->row().id == id && show->position() == cue.at; });
    if (found == m_staying.end()) return;
    (*found)->leave(cue.delay.seconds());
    m_staying.erase(found);
}

void BattleStage::missile(const Flight& flight) {
    // An effect id in the flight takes precedence over the one in the skill's row.
    if (const HeroSkill* row = rowOf(&flight.skill))
        m_scene->missile(flight.effectId ? flight.effectId : row->flyEffectId, flight.skill.hero.forceType, flight.from,
                         flight.to, flight.time.seconds(), flight.degrees > 0);
}

void BattleStage::sound(std::string_view name) { g_Audio.playSound(str("audio/sound/", name, ".mp3")); }

// ---- Big skills, gods and timed taps ----

void BattleStage::dark(const kxHero* by, const kxBaseSkill* art) {
    // Called with a hero when a big skill begins, and without one when it ends.
    m_darkBy = by ? puppet(*by) : nullptr;
    if (!m_darkBy) return endBigSkill();
    // Cancels the lightening that an earlier skill may have left pending; it would otherwise
    // brighten the field during this one.
    m_lightensSoon = false;
    m_scene->darken();
    m_scene->liftHero(*m_darkBy);
    m_skill = by->skill(BigSkill);
    nameWhoActs();
    const HeroSkill* row = rowOf(art);
    const HeroAvatar* avatar = kxHeroAvatarTable.getRecord(by->avatarId);
    // The opening needs both rows. Without them the field is still dark and the banner still names
    // the skill.
    if (row && avatar) m_bigSkill->open(by->forceType, *avatar, row->txtPath);
}

bool BattleStage::isBigSkillShown() const { return m_darkBy || m_bigSkill->isPlaying() || m_banner->opacity() > 0; }

// Doesn't brighten the field itself. It only clears the skill and lets lightenIfOver mark the
// darkness for update.
void BattleStage::endBigSkill() {
    m_darkBy = nullptr;
    m_skill = nullptr;
    nameWhoActs();
    lightenIfOver();
}

// A god who is called during a big skill acts first.
void BattleStage::nameWhoActs() {
    auto god = std::ranges::find_if(m_gods, &GodShow::isActing);
    // Without a god, or if the god has no formation row, the name of the running big skill is
    // used. With neither, the banner ends.
    const Formation* formation = god == m_gods.end() ? nullptr : kxFormationCsvTable.getRecord(god->id());
    if (formation) m_banner->announce("剑魄", formation->name);
    else if (m_skill) m_banner->announce(m_skill->hero.heroRecord.name, m_skill->data.name);
    else m_banner->end();
}

// Big skills, gods and timed taps share one darkness, and may overlap.
void BattleStage::lightenIfOver() {
    // The flag is only a request: update waits until the last blow has been seen.
    if (!m_darkBy && std::ranges::none_of(m_gods, &GodShow::isActing)) m_lightensSoon = true;
}

// Only the first ring of a chain darkens the field.
void BattleStage::darkenForTap(const kxHero& target) {
    kxHero* attacker = target.battle.getQteAttack();
    if (!attacker || attacker->qteComboCount > 1) return;
    // A pending lightening is cancelled even if the field is still dark, and darken is then called
    // again. The exchange stands first so that it always runs.
    if (std::exchange(m_lightensSoon, false) || !m_scene->isDark()) m_scene->darken();
    m_scene->light(target.position());
    lift({attacker, attacker->qteTarget});
}

void BattleStage::lift(const Units& units) {
    for (const kxHero* hero : units)
        if (Puppet* who = puppet(*hero)) m_scene->liftHero(*who);
    // The camera moves in only during a big skill; for a timed tap alone the units are just
    // lifted.
    if (m_darkBy && !units.empty()) m_scene->approach(middleOf(units) + Point(0, kBody));
}

void BattleStage::legend(const kxCombatLegend& god, bool begins) {
    if (!m_battle) return;
    // The god's side is told by its address, so the caller must pass the battle's own object and
    // not a copy.
    GodShow& show = godOf(&god == &m_battle->left.legend ? ForceType::Left : ForceType::Right);
    if (begins) {
        m_lightensSoon = false;
        // A god called during a big skill stops the skill's opening.
        m_bigSkill->stop();
        show.begin(god.getId(), m_battle->script != nullptr);
    } else {
        // The god has to end first, since lightenIfOver doesn't brighten the field while one is
        // acting.
        show.end();
        lightenIfOver();
    }
    nameWhoActs();
}

void BattleStage::moment(Moment what, const kxHero* hero) {
    switch (what) {
        case Moment::Ready: m_scene->stopPreload(); break;
        case Moment::Died: showDeath(*hero); break;
        case Moment::Revived: showRevival(*hero); break;
        case Moment::RingShown: darkenForTap(*hero); break;
        case Moment::RingGraded:
        case Moment::Finish: lightenIfOver(); break;
        case Moment::NextWave:
            // The scene lets go of the puppets first, because erasing the units gives up the
            // access to them.
            for (const UnitShow& unit : m_units)
                if (unit.hero().retired) m_scene->removeHero(unit.puppet());
            std::erase_if(m_units, [](const UnitShow& unit) { return unit.hero().retired; });
            // m_darkBy may point to the puppet of a unit that was just removed, so the big skill
            // is ended with the wave.
            endBigSkill();
            break;
        default: break;
    }
    // Listeners are told last and find the stage already up to date.
    if (onMoment) onMoment(what, hero);
}

}  // namespace kx
