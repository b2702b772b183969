#pragma once

namespace kx {

// A player action that tasks, passes, events and leaderboards count. A feature reports it where it happens, with
// `role.did(Deed::ArenaFight)`, and others count it with ON_DEED; neither side knows the other. The amount is how often
// or how much. A target that is a state ("reach level 20") is read from the records instead.
enum class Deed {
    // Reported by the world and by Holdings.
    LoginDay,    // the first request of a day
    SpendMoney,  // detail: the currency
    GainMoney,   // detail: the currency
    GainHero,    // detail: the hero's template id; duplicates count
    LevelUp,     // of the player, not of a hero

    ExchangeMoney,  // detail: the currency bought
    StoryWin,       // sweeps count
    EliteWin,       // sweeps count

    HeroLevelUp,
    HeroQualityUp,
    HeroStarUp,
    HeroSkillUp,
    HeroTrain,
    HeroSoulUp,

    FormationLevelUp,
    FormationGradeUp,
    FormationSkillUp,
    ZhanhunLearn,

    EquipLevelUp,
    EquipQualityUp,
    EquipStarUp,
    EquipTemper,
    GemCompose,
    SmeltEquip,
    SmeltHeroFrag,

    BarDraw,  // amount: the number of cards; detail: the EBarType, 0 for the limited pool

    IdleFight,
    IdleGain,
    IdleFastGain,

    CampaignFight,
    CampaignPass,

    PataFight,
    BgzFight,
    BgzBox,
    TrialFight,  // sweeps count; detail: the ETrialType
    WorldBossFight,
    VisitFight,
    VisitDraw,

    ArenaFight,  // sweeps count
    ArenaWin,
    GradeRaceFight,

    LegionDonate,  // detail: the kind of donation
    LegionRoll,
    LegionDinner,
    LegionBless,
    LegionBossFight,

    ChatMessage,
    FriendGift,
    FriendFight,
    FriendBossFight,

    DailyActivity,  // amount: the points of a claimed daily task
    PeerageTask,

    ShopBuy,  // detail: the EShopType
    ShopRefresh,
    Recharge,  // amount: the price in yuan
    GiftBuy,

    SignIn,
    TurntableSpin,
};

}  // namespace kx
