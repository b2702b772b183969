/*
 * Holds the rules of every buff as data: rows with an id, the changes to make on the carrier, the
 * look, and optional hooks for what a plain change cannot express. kinds() and cards() build their
 * rows separately; allBuffs() joins them once, sorts them by id and keeps them for the rest of the
 * run, and findBuff() searches that table. giftOf() leads from a status to the id of the buff that
 * stands for it, and some card hooks hand out buffs by status through the battle's buff system.
 * The rows hold no battle state: what varies is read from the live buff and its carrier.
 */
#include "gamecore/combat/battle.h"
#include "gamecore/combat/damage.h"
#include "platform/log.h"

#include <cmath>

// The buffs: 58 kinds that skills give, and 54 cards that the server grants to a whole team.

namespace kx {
namespace {
using enum EStatus;
using enum EAttackType;
using Text = ECombatBubble;

BuffCue head(std::string_view effect) { return {BuffCue::Head, effect}; }
// The same text is used for up and down, so the sign of parameter 1 makes no difference to what
// these buffs say.
BuffCue front(std::string_view effect, Text says = {}) { return {BuffCue::Front, effect, says, says}; }
BuffCue ground(std::string_view effect, Text says = {}) { return {BuffCue::Ground, effect, says, says}; }
// A missing `down` repeats `up`, so a buff with a single text shows it for either sign of
// parameter 1. Text{} serves as the mark for "not given".
BuffCue text(Text up, Text down = {}) { return {BuffCue::None, {}, up, down == Text{} ? up : down}; }

// Kills through the normal HP path, with the carrier as its own source, so the attacker is not
// named as the one who dealt the blow.
void dies(kxBuff& buff) { buff.hero.addHp({.source = &buff.hero, .amount = -buff.hero.lethalDamage()}); }
// A share of damage, so 10 already means ten times as much.
void checkShare(kxBuff& buff) {
    // This only logs: the buff still starts with the value as given. Both signs are checked, and
    // exactly 10 passes without a warning.
    if (std::abs(buff.param1) > 10) echoWarning("------------------- warning: mage param ----------------------");
}
// The blow that ends buff 5001. It is sized by the carrier's own HP attribute, so a unit with 1000
// takes 3000 whatever the attacker's strength, but the attacker is still its source.
void struckByThunder(kxBuff& buff) {
    buff.hero.addHp({.source = &buff.attacker, .amount = -3 * buff.hero[EAttrType::HP], .delay = 0});
    buff.hero.battle.stage.sound("bomb_2");
}

std::vector<BuffRow> kinds() {
    // Designated initialisers must follow the order in which BuffRow declares its fields, or the
    // row does not compile.
    return {
        // Control
        {.id = 1001, .harm = Harm::Always, .cue = head("buff_hunmi"), .changes = {status(Hunmi)}},
        {.id = 1002, .harm = Harm::Always, .cue = head("buff_chenmo"), .changes = {status(Chenmo)}},
        {.id = 1003, .harm = Harm::Always, .cue = head("buff_tiaoxin"), .changes = {status(Tiaoxin)}},
        {.id = 1004, .harm = Harm::Always, .cue = text(Text::CtrlCanfei), .changes = {status(Canfei)}},
        {.id = 1006,
         .harm = Harm::Always,
         .cue = head("buff_dianran"),
         .changes = {{Change::WholeTurnHp, 0, ofMaxHp(-0.1)}, status(Dianran)}},
        {.id = 1007, .harm = Harm::Always, .changes = {status(Xuruo), cut(Both, -0.25)}},
        {.id = 1008, .harm = Harm::Always, .changes = {status(Jinliao)}},
        {.id = 1009, .harm = Harm::Always, .changes = {status(Zhanli), dealt(Physic, -0.3), cut(Physic, -0.2)}},
        {.id = 1010, .harm = Harm::Always, .changes = {{Change::TurnHp, 0, ofMaxHp(-0.15)}, status(Zhongdu)}},
        {.id = 1011,
         .harm = Harm::Always,
         .cue = head("buff_chuisi"),
         .changes = {status(Chuisi)},
         .begin =
             [](kxBuff& buff) {
                 // The start heals by the whole HP attribute and the end hook `dies` takes a
                 // lethal amount, so the carrier fights on only for as long as this buff runs.
                 buff.hero.addHp({.source = &buff.hero, .amount = buff.hero[EAttrType::HP], .raises = true});
             },
         .end = dies},
        {.id = 1012,
         .harm = Harm::Always,
         .cue = text(Text::PhysicDefendDown),
         .changes = {cut(Physic, -0.5), status(Suoding)}},
        {.id = 1013, .harm = Harm::Always, .cue = head("buff_hunluan"), .changes = {status(Hunluan)}},
        {.id = 1014, .harm = Harm::Always, .cue = head("buff_jiaoxie"), .changes = {status(Jiaoxie)}},
        {.id = 1015, .cue = text(Text::PhysicMagicDefendUp), .changes = {status(Tianming), cut(Both, 0.3)}},
        {.id = 1016,
         .cue = ground("buff_xuesha", Text::PhysicMagicDefendUp),
         .changes = {status(Xuesha), cut(Both, 0.3)}},
        {.id = 1017, .harm = Harm::Always, .changes = {status(Fengyin)}},
        // Damage dealt and taken, attributes
        {.id = 2001,
         .harm = Harm::WhenNegative,
         .cue = text(Text::PhysicDamageUp, Text::PhysicDamageDown),
         .changes = {dealt(Physic, p1), dealtPoints(Physic, p2)},
         .begin = checkShare},
        {.id = 2002,
         .harm = Harm::WhenNegative,
         .cue = text(Text::MagicDamageUp, Text::MagicDamageDown),
         .changes = {dealt(Magic, p1), dealtPoints(Magic, p2)},
         .begin = checkShare},
        {.id = 2003,
         .harm = Harm::WhenNegative,
         .cue = text(Text::PhysicMagicDamageUp, Text::PhysicMagicDamageDown),
         .changes = {dealt(Both, p1), dealtPoints(Both, p2)},
         .begin = checkShare},
        {.id = 2004,
         .harm = Harm::WhenNegative,
         .cue = text(Text::PhysicDefendUp, Text::PhysicDefendDown),
         .changes = {cut(Physic, p1), cutPoints(Physic, p2)},
         .begin = checkShare},
        {.id = 2005,
         .harm = Harm::WhenNegative,
         .cue = text(Text::MagicDefendUp, Text::MagicDefendDown),
         .changes = {cut(Magic, p1), cutPoints(Magic, p2)},
         .begin = checkShare},
        {.id = 2006,
         .harm = Harm::WhenNegative,
         .cue = text(Text::PhysicMagicDefendUp, Text::PhysicMagicDefendDown),
         .changes = {cut(Both, p1), cutPoints(Both, p2)},
         .begin = checkShare},
        {.id = 2101, .harm = Harm::WhenNegative, .cue = text(Text::MaxHpUp), .changes = {{Change::MaxHp, 0, p1}}},
        {.id = 2102, .harm = Harm::WhenNegative, .changes = {attribute(EAttrType::PhysicAttack, p1)}},
        {.id = 2103, .harm = Harm::WhenNegative, .changes = {attribute(EAttrType::PhysicDefend, p1)}},
        {.id = 2104, .harm = Harm::WhenNegative, .changes = {attribute(EAttrType::MagicAttack, p1)}},
        {.id = 2105, .harm = Harm::WhenNegative, .changes = {attribute(EAttrType::MagicDefend, p1)}},
        // Immunities
        {.id = 3001,
         .shield = true,
         .cue = front("dun_mianyiwuli"),
         .changes = {status(ImmunePhysic)},
         .insists = true},
        {.id = 3002,
         .shield = true,
         .cue = front("dun_mianyifashu"),
         .changes = {status(ImmuneMagic)},
         .insists = true},
        {.id = 3003,
         .shield = true,
         .cue = front("buff_wudidun"),
         .changes = {status(ImmunePhysic), status(ImmuneMagic), status(WudiShield)},
         .insists = true},
        {.id = 3004, .changes = {status(ImmuneViolent)}},
        {.id = 3005,
         .shield = true,
         .cue = front("buff_wudidun"),
         .changes = {status(ImmunePhysic), status(ImmuneMagic), status(RebornShield)}},
        // Shields
        {.id = 4001,
         .shield = true,
         .cue = front("buff_dieyingdun"),
         .changes = {status(SunshangxiangShield)},
         .pool = EPool::Sunshangxiang},
        {.id = 4002,
         .shield = true,
         .cue = front("buff_falidun"),
         .changes = {status(ValueShield)},
         .pool = EPool::Common},
        {.id = 4003, .shield = true, .cue = front("buff_jianshangdun"), .changes = {status(RoundShield)}},
        {.id = 4004,
         .shield = true,
         .cue = front("buff_jingangdun"),
         .changes = {status(JingangShield)},
         .pool = EPool::Xuhuang},
        {.id = 4005,
         .shield = true,
         .cue = front("dingfeng_skill2_2", Text::MpUp),
         .changes = {status(DingfengShield), cut(Physic, 0.5), {Change::Mp, 0, 20}}},
        {.id = 4006, .shield = true, .cue = front("buff_leidun"), .changes = {status(ThunderShield), cut(Magic, 0.3)}},
        {.id = 4007,
         .shield = true,
         .cue = front("sunquan_skill2_3"),
         .changes = {status(SunquanShield)},
         .pool = EPool::Sunquan,
         .end =
             [](kxBuff& buff) {
                 // The hook belongs to the hero and may be unset, so it is tested before the call.
                 if (buff.hero.onShieldEnd) buff.hero.onShieldEnd(buff.hero);
             }},
        {.id = 4008,
         .cue = ground("buff_longdanhuti", Text::PropertyUp),
         .changes = {status(ZhaoyunShield), cut(Both, 0.3), dealt(Both, 0.3)}},
        {.id = 4009,
         .shield = true,
         .cue = front("buff_mudandun"),
         .changes = {status(DaqiaoShield)},
         .pool = EPool::Daqiao},
        {.id = 4010,
         .shield = true,
         .cue = front("buff_baijiajiancidun", Text::DodgeUp),
         .changes = {status(LvmengShield), attribute(EAttrType::Dodge, 0.3)},
         .times = [](const kxHero& hero) { return hero.attr(EAttrType::Dodge).base; }},
        {.id = 4011,
         .cue = ground("buff_huchi", Text::PhysicMagicDefendUp),
         .changes = {status(XuchuShield), cut(Both, 0.3)}},
        {.id = 4012,
         .shield = true,
         .cue = front("buff_jinchandun"),
         .changes = {status(GanningShield), status(ImmuneDebuff)}},
        {.id = 4013,
         .shield = true,
         .cue = front("buff_rendedun"),
         .changes = {status(RendeShield)},
         .pool = EPool::Rende},
        // Signature buffs of single heroes
        {.id = 5001, .harm = Harm::Always, .changes = {status(Leijie)}, .end = struckByThunder},
        {.id = 5002,
         .cue = ground("buff_fangu", Text::PhysicMagicDefendUp),
         .changes = {status(Fangu), cut(Both, 0.3)}},
        {.id = 5003,
         .cue = ground("buff_zhenshen", Text::PhysicMagicDefendUp),
         .changes = {status(Zhenshen), cut(Both, 0.5)}},
        {.id = 5004,
         .changes = {{Change::TurnHp, 0, p1}, status(ImmuneDebuff)},
         // Yuji floats on after the buff has ended, until one of Yuji's skills clears the status.
         .begin = [](kxBuff& buff) { buff.hero.set(Yikong, true), buff.hero.set(YikongExit, false); },
         .end = [](kxBuff& buff) { buff.hero.set(YikongExit, true); }},
        {.id = 5005,
         .changes = {status(ZuociSoul), status(ImmuneDebuff)},
         .end = [](kxBuff& buff) { buff.hero.store.value = 0; }},
        {.id = 5006, .cue = ground("buff_wushengzhinu"), .changes = {status(Wusheng)}},
        {.id = 5007, .cue = ground("buff_xiaobawang"), .changes = {status(Bawang)}},
        {.id = 5008, .cue = text(Text::Qinyin), .changes = {status(Qinyin), {Change::Qinyin, 0, p1}}},
        {.id = 5009, .cue = ground("zhenji_skill4_2"), .changes = {status(Luoshen)}},
        {.id = 5010,
         .cue = ground("buff_anle", Text::PhysicMagicDefendUp),
         .changes = {status(Anle), {Change::Anle, 0, p1}, cut(Both, 0.3)}},
        {.id = 5011, .harm = Harm::WhenNegative, .changes = {{Change::TurnHp, 0, p1}, status(Yaoxiang)}},
        {.id = 5012,
         .cue = ground("guanping_skill0_2", Text::PhysicMagicDamageUp),
         .changes = {dealt(Both, p1), dealtPoints(Both, p2), status(ImmuneDebuff), status(Xushi)}},
        {.id = 5013, .outlivesDeath = true, .cue = ground("huanrao_blue"), .changes = {status(Longyan)}},
        // Bought for a fight against a guild boss
        {.id = 6001, .shield = true, .changes = {status(ImmunePhysic), status(ImmuneMagic)}},
        {.id = 6002, .changes = {dealt(Both, 0.2)}},
    };
}

// ---- Cards ----

using Who = std::function<bool(const kxHero&)>;
// Makes the carrier test of a card. It serves hero types and countries alike, since both go to
// kxHero::is. The kind is captured by value because the returned function outlives this call.
template<class Kind> Who only(Kind kind) {
    return [kind](const kxHero& hero) { return hero.is(kind); };
}
// Counts the living units of a country on the hero's own side, the hero included if it belongs
// there. The number is that of the moment of the call.
int own(const kxHero& hero, ECountryType country) { return hero.side.living(country); }
int enemies(const kxHero& hero, ECountryType country) { return hero.battle.foes(hero.forceType).living(country); }

// These builders take a single number, so that `pair` can accept any of them as its `change` and
// call it with two amounts. The number turns into the constant part of an Amount.
constexpr auto moreDamage = [](double x) { return dealt(Both, x); };
constexpr auto defence = [](double x) { return cut(Both, x); };
constexpr auto maxHp = [](double x) { return Change{Change::MaxHp, 0, x}; };
constexpr auto healed = [](double x) { return Change{Change::CureExtra, 0, x}; };
constexpr auto mpForKill = [](double x) { return Change{Change::KillMp, 0, x}; };
constexpr auto mpWhenHealed = [](double x) { return Change{Change::CureMp, 0, x}; };

// Zero at full HP, so the heals based on it then come to nothing.
double missing(const kxHero& hero) { return hero[EAttrType::HP] - hero.curHp; }
void heal(kxHero& hero, double amount) { hero.addHp({.source = &hero, .amount = amount}); }

// Builds the card rows with a few local helpers. The lambdas stored in the rows run long after
// this function has returned, so they must capture by value; only the helpers that are used up in
// here may capture by reference.
std::vector<BuffRow> cards() {
    using enum EHeroType;
    using enum ECountryType;
    std::vector<BuffRow> rows;
    // Marks the row after it is stored, so no card has to name forGood and none can miss it.
    auto card = [&](BuffRow row) { rows.push_back(std::move(row)), rows.back().forGood = true; };
    // A lesser card, and a greater one with the same rule and twice the amount.
    auto pair = [&](int lesser, int greater, double amount, auto change, Who who,
                    std::function<double(const kxHero&)> times = {}) {
        // `who` and `times` are copied, not moved, since the greater card below needs them too.
        // For example, 10021 and 10022 get 0.05 and 0.1; with three living Wei units the factor is
        // 3, and a Wei carrier deals 0.15 or 0.3 more.
        card({.id = lesser, .changes = {change(amount)}, .who = who, .times = times});
        card({.id = greater, .changes = {change(2 * amount)}, .who = who, .times = times});
    };
    // A factor equal to the number of living units of the country. As `times` is fixed at the
    // start of the buff, later deaths do not shrink the bonus.
    auto each = [](ECountryType country) {
        return [country](const kxHero& hero) { return double(own(hero, country)); };
    };
    // Needs strictly more living units of the country than the enemy has: 3 against 2 passes, 2
    // against 2 does not. With `all` set the carrier's own country no longer matters, only the two
    // counts.
    auto outnumbering = [](ECountryType country, bool all = false) {
        return [=](const kxHero& hero) {
            return (all || hero.is(country)) && enemies(hero, country) < own(hero, country);
        };
    };

    pair(10001, 10002, 0.1, moreDamage, only(STR));
    pair(10011, 10012, 0.1, moreDamage, only(INT));
    pair(10021, 10022, 0.05, moreDamage, only(Wei), each(Wei));
    pair(10031, 10032, 0.05, moreDamage, only(Shu), each(Shu));
    pair(10041, 10042, 0.05, moreDamage, only(Wu), each(Wu));
    pair(10051, 10052, 0.05, moreDamage, only(Qun), each(Qun));
    pair(10061, 10062, 0.1, maxHp, only(STR));
    pair(10071, 10072, 0.1, maxHp, only(INT));
    pair(10081, 10082, 0.1, maxHp, only(VIT));
    pair(10101, 10102, 0.1, healed, only(Shu), each(Shu));
    pair(10111, 10112, 0.07, maxHp, only(Wu), each(Wu));
    pair(10141, 10142, 0.1, defence, only(VIT));
    pair(10151, 10152, 0.07, defence, outnumbering(Wei));
    pair(10161, 10162, 0.07, defence, outnumbering(Shu));
    // The only one of these four that passes `all`: when Wu units outnumber those of the enemy,
    // the whole team is defended, also its units of other countries.
    pair(10171, 10172, 0.07, defence, outnumbering(Wu, true));
    pair(10181, 10182, 0.07, defence, outnumbering(Qun));
    // From here the amounts are whole numbers, 10 and 20, not shares like those above.
    pair(10201, 10202, 10, mpForKill, only(STR));
    pair(10211, 10212, 10, mpWhenHealed, only(VIT));
    // With no `who`, this card affects every carrier.
    card({.id = 10131, .changes = {maxHp(0.2), healed(0.05)}});
    // The card's own change is permanent, but the shield is a separate buff, created by status
    // when the card begins. It lasts as long as its own design row says and not as long as the
    // card.
    card({.id = 10191, .changes = {defence(0.1)}, .begin = [](kxBuff& buff) {
              buff.hero.battle.buffs.give(buff.hero, buff.hero, WudiShield);
          }});
    card({.id = 10221, .changes = {{Change::Mp, 0, 90}}});
    // `which` carries the status of the shield that saves the carrier, and the amount stays 0. The
    // three cards differ only in the shield and in the hero type they serve.
    card({.id = 10231, .changes = {changeOf(Change::SavedBy, ThunderShield)}, .who = only(STR)});
    card({.id = 10241, .changes = {changeOf(Change::SavedBy, RoundShield)}, .who = only(INT)});
    card({.id = 10251, .changes = {changeOf(Change::SavedBy, LvmengShield)}, .who = only(VIT)});

    // These heal at the start of every third round or at the end of each, by a share fixed when the card is created.
    for (auto [id, share] : {std::pair{10091, 0.05}, {10092, 0.1}})
        card({.id = id, .who = only(Wei), .times = each(Wei), .newRound = [share](kxBuff& buff, int round) {
                  // Acts in rounds 3, 6, 9 and so on. A hook gets no scaling from the row, so it
                  // must multiply by buff.times itself: with two Wei units, a share of 0.05 and an
                  // HP attribute of 1000 it heals 100.
                  if (round % 3 == 0) heal(buff.hero, share * buff.times * buff.hero[EAttrType::HP]);
              }});
    for (auto [id, share] : {std::pair{10121, 0.05}, {10122, 0.1}})
        card({.id = id, .who = only(Qun), .times = each(Qun), .roundOver = [share](kxBuff& buff) {
                  // Based on the HP that is missing at that moment: with three Qun units, a share
                  // of 0.1 and 500 HP missing it heals 150.
                  heal(buff.hero, share * buff.times * missing(buff.hero));
              }});
    card({.id = 10143, .newRound = [](kxBuff& buff, int round) {
              // The type test stands here in place of `who`, so the card itself concerns every
              // unit while its hook acts for VIT ones, in every third round.
              if (round % 3 || !buff.hero.is(VIT)) return;
              buff.hero.battle.buffs.give(buff.hero, buff.hero, RoundShield);
              heal(buff.hero, 0.05 * missing(buff.hero));
          }});

    // These give the enemy a debuff. Every unit holds the card, so only the side's first one acts.
    auto burden = [&](int id, EStatus status, Who who) {
        // Captures by value, as the id, status and test passed to `burden` are gone by the time
        // the hook runs. The row's own `who` stays unset: a test there would look at the carrier,
        // and could then rule out the one unit that acts for the side.
        card({.id = id, .begin = [=](kxBuff& buff) {
                  if (&buff.hero != buff.hero.side.heros.front()) return;
                  Units enemies = buff.hero.battle.foes(buff.hero.forceType).heros;
                  for (kxHero* enemy : enemies)
                      if (!who || who(*enemy)) buff.hero.battle.buffs.give(buff.hero, *enemy, status);
              }});
    };
    // The test given here picks the enemies that receive the debuff, not the units that hold the
    // card.
    burden(10261, Xuruo, only(Wei));
    burden(10271, Suoding, only(Shu));
    burden(10281, Dianran, only(Wu));
    burden(10291, Dianran, only(Qun));
    // An empty test means every enemy. The hook checks for that before the call, because calling
    // an empty std::function throws.
    burden(10301, Dianran, {});
    return rows;
}

// One entry for each status that can be given by itself. A pool named here must be the same as in
// the buff's row, because the topping up and the row's own filling have to mean the same points.
// Yikong leads to 5004, whose begin hook sets that status although its changes do not list it.
// ImmuneDebuff has no entry: it comes only as a part of other buffs.
constexpr Gift kGifts[] = {
    {Hunmi, 1001},
    {Chenmo, 1002},
    {Tiaoxin, 1003},
    {Canfei, 1004},
    {Dianran, 1006},
    {Xuruo, 1007},
    {Jinliao, 1008},
    {Zhanli, 1009},
    {Zhongdu, 1010},
    {Chuisi, 1011},
    {Suoding, 1012},
    {Hunluan, 1013},
    {Jiaoxie, 1014},
    {Tianming, 1015},
    {Xuesha, 1016},
    {Fengyin, 1017},
    {Leijie, 5001},
    {Fangu, 5002},
    {Zhenshen, 5003},
    {Yikong, 5004},
    {ZuociSoul, 5005},
    {Wusheng, 5006},
    {Bawang, 5007},
    {Qinyin, 5008},
    {Luoshen, 5009},
    {Anle, 5010},
    {Yaoxiang, 5011},
    {Xushi, 5012},
    {Longyan, 5013},
    {ImmunePhysic, 3001},
    {ImmuneMagic, 3002},
    {ImmuneViolent, 3004},
    {WudiShield, 3003, EPool::Count, true},
    {RebornShield, 3005, EPool::Count, true},
    {SunshangxiangShield, 4001, EPool::Sunshangxiang, true},
    {ValueShield, 4002, EPool::Common, true},
    {RoundShield, 4003, EPool::Count, true},
    {JingangShield, 4004, EPool::Xuhuang},
    {DingfengShield, 4005},
    {ThunderShield, 4006},
    {SunquanShield, 4007, EPool::Sunquan},
    {ZhaoyunShield, 4008},
    {DaqiaoShield, 4009, EPool::Daqiao},
    {LvmengShield, 4010},
    {XuchuShield, 4011},
    {GanningShield, 4012},
    {RendeShield, 4013, EPool::Rende},
};
}  // namespace

// The table is built at the first call and never changes afterwards. Live buffs hold a reference
// to their row and pointers to its changes, so rows must not be added, moved or sorted again once
// a buff exists.
const std::vector<BuffRow>& allBuffs() {
    static const std::vector<BuffRow> all = [] {
        std::vector<BuffRow> rows = kinds();
        // Moves the rows out of the temporary, which spares copies of their vectors and functions.
        std::ranges::move(cards(), std::back_inserter(rows));
        // findBuff() relies on this order. The cards are not added in the order of their ids:
        // 10131, for one, comes after 10212.
        std::ranges::sort(rows, {}, &BuffRow::id);
        return rows;
    }();
    return all;
}

const BuffRow* findBuff(int id) {
    const auto& all = allBuffs();
    // Finds the first id that is not smaller, which need not be the one asked for: 1005 has no row
    // and lands on 1006, so the id is compared below. An id above the last one gives end(), which
    // must be ruled out before the comparison reads it.
    auto found = std::ranges::lower_bound(all, id, {}, &BuffRow::id);
    return found != all.end() && found->id == id ? &*found : nullptr;
}

const Gift& giftOf(EStatus status) {
    // The answer for a status without a buff of its own. No row has id 0, so looking it up gives
    // null. It is static because callers receive a reference.
    static const Gift none{EStatus::Count, 0};
    for (const Gift& gift : kGifts)
        if (gift.status == status) return gift;
    return none;
}

}  // namespace kx
