#pragma once
#include "gamecore/combat/hero.h"

#include <optional>
#include <string_view>

namespace kx {

struct kxBuff;

// An amount of a buff's row: constant, one of its two parameters, or a share of the carrier's max HP.
struct Amount {
    double constant = 0, p1 = 0, p2 = 0, maxHp = 0;
    constexpr Amount(double constant = 0) : constant(constant) {}
    static constexpr Amount of(double p1, double p2, double maxHp = 0) {
        Amount amount;
        amount.p1 = p1, amount.p2 = p2, amount.maxHp = maxHp;
        return amount;
    }
};
inline constexpr Amount p1 = Amount::of(1, 0), p2 = Amount::of(0, 1);
constexpr Amount ofMaxHp(double share) { return Amount::of(0, 0, share); }

inline constexpr EAttackType Both{};  // physical and magical damage

// One thing that a buff changes on its carrier, and changes back when it ends.
struct Change {
    enum What : std::uint8_t {
        Status,
        DealtRatio,
        DealtPoints,
        TakenShare,
        TakenPoints,
        Attribute,
        MaxHp,
        TurnHp,
        WholeTurnHp,
        Anle,
        Qinyin,
        CureExtra,
        CureMp,
        KillMp,
        SavedBy,  // a shield, instead of the first deadly hit
        Mp
    } what;
    std::uint8_t which = 0;
    Amount amount = 0;
};
constexpr Change changeOf(Change::What what, auto which, Amount amount = 0) {
    return {what, static_cast<std::uint8_t>(which), amount};
}
constexpr Change status(EStatus status) { return changeOf(Change::Status, status); }
constexpr Change dealt(EAttackType kind, Amount ratio) { return changeOf(Change::DealtRatio, kind, ratio); }
constexpr Change dealtPoints(EAttackType kind, Amount points) { return changeOf(Change::DealtPoints, kind, points); }
constexpr Change cut(EAttackType kind, Amount share) { return changeOf(Change::TakenShare, kind, share); }
constexpr Change cutPoints(EAttackType kind, Amount points) { return changeOf(Change::TakenPoints, kind, points); }
constexpr Change attribute(EAttrType type, Amount amount) { return changeOf(Change::Attribute, type, amount); }

enum class Harm : std::uint8_t { No, Always, WhenNegative };  // whether a buff is a debuff; the last by parameter 1

// How a buff is shown: an effect around its carrier, or a text by the sign of parameter 1.
struct BuffCue {
    enum Layer : std::uint8_t { None, Head, Front, Ground } layer = None;
    std::string_view effect;
    ECombatBubble up{}, down{};
};

// The rules of one kind of buff.
struct BuffRow {
    int id = 0;
    Harm harm = Harm::No;
    bool shield = false, outlivesDeath = false;
    BuffCue cue;
    std::vector<Change> changes;
    EPool pool = EPool::Count;                   // filled with parameter 1; ends when spent, whatever the turns
    bool insists = false;                        // restores its statuses when another buff's end clears them
    bool forGood = false;                        // its changes stay after its end (cards)
    std::function<bool(const kxHero&)> who;      // the carriers that it affects; unset: all
    std::function<double(const kxHero&)> times;  // a factor on all amounts, fixed at the start
    std::function<void(kxBuff&)> begin, end;
    std::function<void(kxBuff&, int round)> newRound;
    std::function<void(kxBuff&)> roundOver;
};
const BuffRow* findBuff(int id);
const std::vector<BuffRow>& allBuffs();

// The buff that `give` creates for a status. How long it lasts stands in the buff's design row.
struct Gift {
    EStatus status;
    int buffId;
    EPool pool = EPool::Count;  // topped up while it holds points
    bool sound = false;
};
const Gift& giftOf(EStatus);

// A live buff on a unit.
struct kxBuff {
    const BuffRow& row;
    const BuffData& data;
    kxHero& attacker;
    kxHero& hero;
    double param1, param2;
    int heroEndActionIndex;  // the carrier's turn that is the last one covered
    bool concerns = true;    // its carrier; else it is only listed
    double times = 1;        // a factor on all amounts
    std::vector<std::pair<const Change*, double>> applied = {};
    bool removed = false;

    bool isDebuff() const { return row.harm == Harm::Always || (row.harm == Harm::WhenNegative && param1 < 0); }
    bool isEnd() const;
    bool isOneRoundEnd() const { return heroEndActionIndex - hero.accumRoundCount == 1; }
};

// All live buffs of a battle, oldest first.
class kxBuffSystem {
public:
    explicit kxBuffSystem(Battle& battle) : m_battle(battle) {}

    kxBuff* createBuff(kxHero& attacker, kxHero& hero, int buffId, double param1, double param2, int turns,
                       Time delay = 0);
    // Creates the buff of a status. A shield that still holds points is topped up instead.
    void give(kxHero& attacker, kxHero& hero, EStatus, double value = 0, double value2 = 0);
    void remove(const kxHero&, int buffId);
    void remove(const kxHero&, EStatus);  // the buff that sets it
    void removeAll(const kxHero&);
    void removeHeroAllDebuff(const kxHero&);
    void clearHeroShield(kxHero&, bool all = false);
    void clearHeroImmuneShield(const kxHero&);

    bool heroHasDebuff(const kxHero&) const;  // one that may be cleared
    bool heroHasShield(const kxHero&) const;
    const std::vector<std::shared_ptr<kxBuff>>& list() const { return m_list; }

    // A rule step ends the buffs that are over, but looks for them only after something that can end one: a death,
    // a spent shield, the end of the battle, or a change of the list itself.
    void update();
    void recheck() { m_mustCheck = true; }
    void newRound(int round);
    void roundOver();
    void newHeroRound(kxHero&);

private:
    template<class Visit> void each(Visit);  // newest first; skips buffs added or removed meanwhile
    template<class Which> bool removeIf(Which, bool shown = false);
    void end(kxBuff&);
    void replace(const kxHero& attacker, const kxHero& hero, int buffId);

    Battle& m_battle;
    int m_visiting = 0;
    bool m_hasRemoved = false, m_mustCheck = false;
    std::vector<std::shared_ptr<kxBuff>> m_list;
};

}  // namespace kx
