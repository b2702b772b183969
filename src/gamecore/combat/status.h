#pragma once
#include <cstdint>

namespace kx {

// The statuses that buffs give their carriers. Each is one flag: when two buffs set the same one, the first to end
// clears it for both.
enum class EStatus : std::uint8_t {
    // Control
    Hunmi,    // stunned: loses its turn
    Chenmo,   // silenced: no big skill
    Tiaoxin,  // taunted: strikes the taunter
    Canfei,   // crippled: gains no MP
    Dianran,  // burning
    Xuruo,    // weakened
    Jinliao,  // cannot be healed
    Zhanli,   // trembling
    Zhongdu,  // poisoned
    Chuisi,   // dying: stands at full strength until it ends
    Suoding,  // locked
    Hunluan,  // confused: may stun itself, counts as Qun
    Jiaoxie,  // disarmed: a physical unit loses its turn
    Tianming,
    Xuesha,
    Fengyin,  // sealed: normal attacks alone
    // Signature statuses of single heroes
    Leijie,
    Fangu,
    Zhenshen,  // heals itself by the damage it deals
    Yikong,    // out of reach
    YikongExit,
    ZuociSoul,
    Wusheng,  // untouchable
    Bawang,
    Qinyin,
    Luoshen,
    Anle,
    Yaoxiang,
    Xushi,
    Longyan,  // both attacks are the larger one
    // Immunities and shields
    ImmunePhysic,
    ImmuneMagic,
    ImmuneViolent,
    ImmuneDebuff,
    WudiShield,
    RebornShield,
    SunshangxiangShield,
    ValueShield,
    RoundShield,
    JingangShield,
    DingfengShield,
    ThunderShield,
    SunquanShield,
    ZhaoyunShield,
    DaqiaoShield,
    LvmengShield,
    XuchuShield,
    GanningShield,
    RendeShield,
    Count
};

inline constexpr EStatus CONTROL_STATUSES[] = {EStatus::Chenmo,  EStatus::Hunmi,   EStatus::Tiaoxin, EStatus::Canfei,
                                               EStatus::Jinliao, EStatus::Hunluan, EStatus::Jiaoxie};

// Points that soak up damage, spent in this order. The first two take only their kind.
enum class EPool : std::uint8_t { Physic, Magic, Common, Sunshangxiang, Sunquan, Xuhuang, Daqiao, Rende, Count };

// Texts over a unit; the numbers are those of its rows in the bubbles' table.
enum class ECombatBubble {
    Unknown,
    SelfAddHp,
    SelfDecHp,
    SelfViolentAddHp,
    SelfViolentDecHp,
    EnemyAddHp,
    EnemyDecHp,
    EnemyViolentAddHp,
    EnemyViolentDecHp,
    CtrlHunmi,
    CtrlMeihuo,
    CtrlChenmo,
    CtrlChaofeng,
    PhysicAttackUp = 14,
    PhysicAttackDown,
    PhysicDefendUp,
    PhysicDefendDown,
    MagicAttackUp,
    MagicAttackDown,
    MagicDefendUp,
    MagicDefendDown,
    PhysicMagicAttackUp,
    PhysicMagicAttackDown,
    PhysicMagicDefendUp,
    PhysicMagicDefendDown,
    ViolentUp = 30,
    ViolentDown,
    ToughUp,
    ToughDown,
    ResistUp,
    ResistDown,
    PierceUp,
    PierceDown,
    BlockUp,
    BlockDown,
    MaxHpUp,
    MaxHpDown,
    Unhit,
    ImmunePhysic,
    ImmuneMagic,
    ImmuneAll,
    MpUp,
    MpDown,
    KillMpBack,
    XiShou = 51,
    ZhuanYi,
    FanTan,
    Focus = 56,
    Redo,
    PhysicDamageUp,
    PhysicDamageDown,
    MagicDamageUp,
    MagicDamageDown,
    PhysicMagicDamageUp,
    PhysicMagicDamageDown,
    CtrlCanfei = 65,
    CtrlDianran,
    JianMian,
    JianMianPhysic,
    JianMianMagic,
    PropertyUp,
    PropertyDown,
    Qinyin,
    DodgeUp,
    DodgeDown,
    ClearShield
};

}  // namespace kx
