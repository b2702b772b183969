#pragma once
#include "platform/geometry.h"

#include <string_view>

namespace kx {

// No code reads some of these: they only tell what a number in a table, a message or a script means.

// ---- Shared with the servers and the design tables: the values must not change ----

enum class EResourceType { Money = 1, Props, Item, Equip, Hero, EquipFrag, HeroFrag };  // of an award or a cost
enum class EMoneyType {                                                                 // ids of the currency catalogue
    Gold = 1,
    Diamond,
    Tili = 4,
    Food,
    HeroSoul = 11,
    EquipSoul,
    BarSoldier,
    BarGeneral,
    Friendly,
    Arena,
    Pata,
    Bgz,
    Legion,
    Turntable = 21,
    Prestige,
    Talent,
    Zhanhun,
    VipExp = 31,
    RoleExp,
    HeroExp,
    SkillExp,
    FormationExp,
    EquipHole,
    Sweep,
    HeroHall,
    EquipCuilian,
    Visit = 41,
    GradeRaceScore,
    LimitTimeHero = 51,
    LimitVipHero
};
// Game functions: ids of the function-unlock table. 65 to 67 are the three partner slots; the four ids
// after TrialRoundKill are the other trials; no function that is announced lies beyond SmeltGemCompose.
enum class EFuncType {
    RoleLevel = 1,
    HeroLevel,
    HeroQuality,
    HeroStar,
    HeroSkill,
    HeroXiulian,
    HeroSoul,
    Fate,
    Formation,
    FormationSkill,
    Zhanhun,
    EquipQuality,
    EquipStar,
    EquipCuilian,
    EquipGem,
    Force = 20,
    Campaign,
    ForceElite,
    Visit,
    Idle,
    Pata,
    Bgz,
    TrialRoundKill,
    WorldBoss = 32,
    FriendBoss,
    Arena = 41,
    CrossGradeRace,
    Rank,
    Legion = 51,
    Friends,
    Chat,
    Peerage = 68,
    Shop1 = 71,
    Shop2,
    Shop3,
    Shop4,
    Shop5,
    MainTask = 94,
    DailyTask,
    WeekTask,
    AchieveTask,
    SmeltEquipMelt = 101,
    SmeltEquipDemerge,
    SmeltEquipInherit,
    SmeltHeroFrag,
    SmeltHeroReset,
    SmeltHeroChuangong,
    SmeltGemCompose
};
enum class EUnlockType { RoleLevel = 1, MainLevel };  // a player level, or a story chapter passed
enum class ECommonState { NO, YES, END };             // usually: not yet claimable, claimable, claimed
enum class ERoleState { Init = 1, Online };           // no role on this server yet; logged in now

enum class ECountryType { Wei = 1, Shu, Wu, Qun };
inline constexpr std::string_view ECountryDesc[] = {"", "魏国", "蜀国", "吴国", "群雄"};
enum class EHeroType { STR = 1, INT, VIT };
inline constexpr std::string_view EHeroTypeDesc[] = {"", "力将", "智将", "体将"};
enum class ERarityType { B = 1, A, S };  // 良将, 名将, 神将; an awakened hero counts one higher
enum class EAttackType { Physic = 1, Magic };
enum class ESkillType { Passive = 2 };
enum class EAttrType {  // also the positions in a server's AttrList
    STR = 1,
    INT,
    VIT,
    HP,
    PhysicAttack,
    PhysicDefend,
    MagicAttack,
    MagicDefend,
    Violent,
    Tough,
    Hit,
    Dodge,
    PierceDamage,
    Block,
    Speed,
    MaxNum = Speed
};
enum class EAttrAdditionType { Fixed = 1, Percent };  // a flat amount, or a fraction: 0.2 is 20 %
enum class EBuffCard { Country = 2, HeroType };       // whom a buff card favours

enum class EQuality { Blue = 3, Purple, Golden, Orange = 7, Max };
enum class EItemQuality { Green = 2, Blue, Black = 8 };
enum class EItemType { Material = 1, Gem, RandBox, SelectBox, Cost, ComposeBox };
enum class ECostType { HeroXiulian = 1, HeroTupo, HeroReset = 6, HeadFrame, RoleNameCard };  // subType of Cost items
enum class EGemShape { Gold = 1, Wood, Water, Fire, Soli };
enum class EGemType { Level1 = 1, Level2, Level3, Level4, MaxNum };
// Armor holds horses; Mount to Magic form suits.
enum class EEquipType { Weapon = 1, Armor, Mount, Cloak, Book, Magic };
enum class EEquipSlotType { Bag = 1, Hero };  // where a piece is

enum class EBattleResult { Fail, Win1, Win2, Win3 };  // a win from Win1 on
enum class EBattleHeroState { Helper = 1, Boss };
enum class EDiffType { Elite = 2 };
enum class EIdleLevelType { Small };  // all others are levels with a boss
enum class ETrialType { RoundKill = 1, RoundLive, ImageFight, NarrowMeet, GoldFarming };
enum class ETrialLevel { Easy = 1, MaxCount = 5 };
enum class EGradeRaceState { Grade = 1, Upgrading };
enum class EUpgradeRaceState { Win = 1, Fail };  // of a fought promotion fight
enum class ERankType { RoleLevel = 1, FV, Force, Idle, Arena, Pata, HeroSoul, MaxNum = HeroSoul };

enum class ECampaignEventType {
    Box = 102,
    Trap,
    Switch = 105,
    Portal,
    Npc,
    Recover,
    Rescue = 201,
    Enemy,
    Helper,
    BuffCard
};
enum class ECampaignEventBox { Small = 1, Big };
enum class ECampaignEventState { Waiting };  // the state in which an event can be touched
enum class ECampaignEventVisible { True = 1 };
enum class ECampaignRoleState { Init, Boat };  // on foot, by boat

enum class EChatType { EWorld = 1, EServer, ELegion, EPrivate, ESystem };
enum class EMailLevel { Common = 1, Important };
enum class ELegionOfficial { Member = 1, Adviser, Leader };
enum class ELegionLogType { Join = 1, Quit, Kick, Leader, Adviser, Donate, Dinner, JoinDinner };
enum class EDailySignState { Signing = 1, Signed, Repair };
enum class ETaskType { ExchangeGoldCount = 108, ExchangeTiliCount };
enum class ETargetTaskType { HeroHandBook = 1, HeroSoulHall };
enum class EBarType { Normal = 1, Friend, Country };
enum class EShopType { Shop1 = 1, Shop2, Shop3, Shop4, Shop5 };
enum class EGoodsType { Gift = 2, Func };  // 1 are the recharge goods
enum class ERechargeGoodsType { Common = 1, VipCard };
enum class EGiftGoodsType { Growth = 1, Achieve };
enum class EFuncGoodsType { Novice = 1 };
enum class EOpeartePlanType { Holiday = 2 };
enum class EOperateType {
    RechargeDaily = 1,
    RechargeDailySingle,
    RechargeDailySum,
    RechargeSingle,
    RechargeSum,
    ConsumDailySum,
    ConsumSum,
    LimitTimeShop,
    LimitVipHero,
    LoginSum,
    DailyActive,
    BarDraw,
    DoubleDrop,
    PropsExchange,
    ScratchCard,
    JiZi
};
enum class EClientLogType { FirstRegister = 3 };

// ---- Accounts and servers ----

enum class EPlatformType { Development = 1, Evaluation, Beta1, Beta2, Beta3, Approval, GA1 = 11, GA2 };
enum class E_AccountType { E_USER_NAME = 1, E_MAIL, E_PHONE, E_VISITOR };
// What an account check or an SMS code is for.
enum class E_AccountCheckType {
    E_NONE = 1,
    E_NORMAL_BIND,
    E_MOBILE_REG,
    E_MOBILE_UP,
    E_FINDBACK_PWD,
    E_NORMAL_MOB_REG
};
enum class E_AccountUpPhone { E_Visitor = 1, E_NAME };
enum class ELoginmoudle {  // panels of the account window
    Login = 1,
    NormalReg,
    RegSuc,
    BindMobile,
    FindbackPwd,
    InputVery,
    SetPwd,
    AcUp,
    AcUpNormal,
    AcCode,
    AcCenter,
    ChangePwd,
    MsgPop
};
enum class EServerState { Closed, New, Normal, Full };
inline constexpr std::string_view EServerStateTex[] = {
    "ui/image/login/serverlist/serverlist_state4.png", "ui/image/login/serverlist/serverlist_state1.png",
    "ui/image/login/serverlist/serverlist_state2.png", "ui/image/login/serverlist/serverlist_state3.png"};
inline constexpr Color EServerStateColor[] = {{255, 255, 255}, {0, 255, 0}, {0, 255, 0}, {255, 0, 0}};

// ---- Client only ----

enum class EFunShowTime { Imm, Home, NoTip };  // announce a new function: at once, in the city, never
enum class EItemGetWayType {
    GetWay_Bar = 1,
    GetWay_Shop1,
    GetWay_Shop2,
    GetWay_Shop3,
    GetWay_Shop4,
    GetWay_Shop5,
    GetWay_ForceAward,
    GetWay_Bgz,
    GetWay_Trial,
    GetWay_Pata,
    GetWay_EquipSoul,
    GetWay_EquipSmelt,
    GetWay_HeroSoul,
    GetWay_Arena,
    GetWay_Peerage,
    GetWay_Legion,
    GetWay_Idle,
    GetWay_WorldBoss,
    GetWay_WeekTask,
    GetWay_EquipHole,
    GetWay_Visit,
    GetWay_ForceElite,
    GetWay_Turntable
};
enum class EGetWayType { NormalItem = 1, Hero };
enum class ERedPointType {
    Hero = 1,
    Bag,
    Friend,
    Legion,
    Mail,
    Task,
    Chat,
    Bar,
    Formation,
    Tech,
    HeroSoul,
    Rank,
    CityLord,
    PVE_Idle = 21,
    PVE_Campaign,
    PVE_Trial,
    PVE_Force,
    PVE_Bgz,
    PVE_Pata,
    PVE_WorldBoss,
    PVP_Arena = 41
};
// The buildings of the city.
enum class EBuildingType { Bar = 1, Arena, Smithy, Shop, Legion, Rank, Kuafu, HeroSoul, Tech, CityLord };
// The buildings of the guild's town; 6 is the donation building.
enum class ElegionFuncType { Dinner = 1, Bless, Rolling, Boss = 5, Task = 7 };
enum class EAvatarSoundType { Click = 1, Skill };
enum class EBgzType { LotusLeaf = 1, Lotus, BoxOpen, Box, LotusSeat };
enum class EGradeFightType { Random = 1, Select, Upgrade };
enum class EBatchType {  // what the quantity chooser buys
    E_BarGeneral = 1,
    E_BarSoldier,
    E_HeroHall,
    E_LimitTimeHero,
    E_EquipHole,
    E_Turntable,
    E_TimeShop,
    E_Visit,
    E_GradeRaceScore
};
// The mode for which extra attempts are bought.
enum class EBuyType {
    E_Pata = 1,
    E_Trial,
    E_Bgz,
    E_LegionBoss,
    E_FriendsBoss,
    E_WorldBoss,
    E_VisitStory,
    E_ForceElite
};
enum class E_HeroSelWnd_usefor { E_SwapEquip = 1, E_Partner, E_SelHero, E_SelChuangong };
enum class ETipType { Hero = 1, Award, Equip, Skill, GodEquipSkill };
enum class EFormationTip { Arena = 1, Friend, Stranger, Legion };  // whose line-up a player card shows

// Success pop-ups, by the name of their artwork.
namespace EChenggongType {
inline constexpr std::string_view ArenaHistory = "lishizuijia", Awake = "juexing", LevelUp = "dengji",
                                  NewBuild = "jianzhu", NewFunc = "gongneng", NewTech = "xinjianpo", Phase = "jinjie",
                                  StarUp = "shengxing";
}

// Tabs of the windows, from left to right.
enum class EHeadTab { Head = 1, HeadFrame };
enum class EHeroTab { All = 1, Force, Intelligence, Tili };
enum class EHeroDetailTab { Detail = 1, Skill, Phase, StarUp, XiLian, Fate, Max = Fate };
enum class ETechTab { Detail = 1, Upgrade, ActSkill, Max = ActSkill };
enum class EEquipDetailTab { Detail = 1, Upgrade, Jinjie, Enchant, Cuilian, StarUp, Max = StarUp };
enum class EChatURLTab { Equip = 1, Hero };
enum class ELegionTab { LegionInfo = 1, LegionMember, LegionLog, LegionManage };
enum class ELegionChangeTab { Name = 1, Icon, Notice };
enum class ESubjectType { Common = 1, FirstBuy, GuanYu, FirstCard, LvBu, FreeVip, LoginAward };
enum class EBarTab { Normal = 1, Friend, Country, Time, E_MAX = Time };
enum class EBalanceTab { Data = 1, Hero };
enum class ETaskTab { Daily = 1, Week, Main, Achieve };
enum class EBuffListTab { All = 1, Tech, Support, Buff, Peerage, HeadFrame };
enum class EActivityTab {
    Sign = 1,
    LuckyDiamond,
    Turntable,
    Tili,
    LoginAward,
    ZhanlingLevel,
    ZhanlingForce,
    ZhanlingPata,
    Subject,
    E_MAX = Subject
};
enum class EOverlordTab { Level = 1, Task, Score, Rank };
enum class EVipTab { Buy = 1, LevelPack, DailyAward, FreeVip };
enum class EGiftTab { FirstBuy = 1, GuanYu, FirstCard, TwoCard, DailyCard, Growth, DirectBuy, E_MAX };
enum class EForceTab { Main = 1, Story };

}  // namespace kx
