#pragma once
#include <string>

namespace kx {

// The error codes of the servers. The values are part of the protocol.
enum class EErrorCode {
    Failed = 30000,
    NotSupported = 30021,
    InvalidParameter = 30037,
    CacheException = 30071,
    CacheNotExists = 30073,
    ConfigAbnormal = 30075,
    AccountAbnormal = 30077,
    SDKTokenError = 30503,
    RepeatLoginGame = 30531,
    AlreadyLoginGame = 30533,
    NotLoginGame = 30555,
    GameTicketError = 30557,
    NotPossible = 31303,
    AlreadyExists = 31311,
    BadName = 31321,
    AwardConditionNotMet = 31357,
    BattleResultFailed = 31375,
    BattleResultRepeat = 31377,
    CombatNumLimit = 31431,
    CollectAward = 31435,
    CollectLimit = 31437,
    ActivateLimit = 31451,
    ActivityExpired = 31461,
    BagEquipLimit = 31463,
    NotOnSale = 31479,
    ResetLimit = 31483,
    BuyLimit = 31485,
    ExchangeLimit = 31487,
    DailyLimit = 31489,
    ShortOfMoney = 31500,  // plus the EMoneyType
    ShortOfProps = 31581,
    ShortOfItems = 31583,
    ShortOfHeroFrags = 31585,
    ShortOfEquipFrags = 31587,
    ShortOfScore = 31589,
    BoxKeyLimit = 32071,
    BagEquipNotExists = 32751,
    BagSaleLimit = 32753,
    BossOpenTimeEnd = 33555,
    CodeInvalidId = 33601,
    CodeUsed = 33603,
    CodeLimitCount = 33605,
    CampaignPreProgressLimit = 34201,
    CampaignNotOpen = 34205,
    CampaignMapException = 34207,
    CampaignUnableReach = 34209,
    CampaignVisibleFalse = 34231,
    CampaignEventTypeError = 34233,
    CampaignEventRescueLimit = 34235,
    CampaignEventTriggerError = 34237
};

// The message for the player; the number itself for a code without a text.
std::string errorText(EErrorCode);

}  // namespace kx
