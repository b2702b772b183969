#pragma once
#include "platform/ref.h"

#include <cstdint>
#include <functional>
#include <optional>

namespace kx {

// Game events, by which the model and the network tell the windows that something changed.
enum GameEvent : std::uint8_t {
    // Account service
    Event_Account_BindPhone,
    Event_Account_ChangePwd,
    Event_Account_Check,
    Event_Account_CheckCode,
    Event_Account_Login,
    Event_Account_RefreshToken,
    Event_Account_Register,
    Event_Account_Up,
    Event_Account_VisitorReg_Ack,
    Event_Request_Refused,  // any, by the game server
    // Login server, servers and role
    Event_Refresh_ServerList,
    Event_Select_Server,
    Event_Update_RoleCreate,
    // Player model
    Event_Update_GameData,  // all of it, after a reconnection or at the turn of the day
    Event_Update_BaseInfo,
    Event_Update_Money,
    Event_Update_Item,
    Event_Update_Equip,
    Event_Update_Hero,
    Event_Update_FragHero,
    Event_Update_HeroSoul,
    Event_Update_Formation,
    // Feature records
    Event_Update_ArenaCombatList,
    Event_Update_ArenaInfo,
    Event_Update_ArenaRecords,
    Event_Update_Bar,
    Event_Update_BgzInfo,
    Event_Update_BgzPassAward,
    Event_Update_Force,
    Event_Update_ForceElite,
    Event_Update_FriendBoss,
    Event_Update_GradeRaceInfo,
    Event_Update_Idle,
    Event_Update_IdlePlay,
    Event_Update_MailList,
    Event_Update_NoviceTask14Info,
    Event_Update_NoviceTask7Info,
    Event_Update_Operate,
    Event_Update_Overlord,
    Event_Update_Overlord_RankList,
    Event_Update_Pata,
    Event_Update_PataPlay,
    Event_Update_Rank,
    Event_Update_Shop,
    Event_Update_TrialInfo,
    Event_Update_VipActivity,
    Event_Update_VipShopInfo,
    Event_Update_WorldBoss,
    Event_Update_Zhanhun,
    Event_UpdateOsRankList,
    // Fight previews
    Event_FightPreview_Ack,
    Event_GS_Arena_FightPreview_Ack,
    Event_GS_Force_FightPreview_Ack,
    Event_GS_ForceElite_FightPreview_Ack,
    Event_GS_FriendsBoss_FightPreview_Req,
    Event_GS_LegionBoss_FightPreview_Ack,
    Event_GS_Pata_FightPreview_Ack,
    Event_GS_Trial_FightPreview_Ack,
    Event_GS_WorldBoss_FightPreview_Ack,
    // Battles
    Event_CommFight_Ack,
    Event_BalanceOver_Win,
    Event_BalanceOver_Lose,
    // Cross-server ranked race
    Event_RandomFightStart_Ack,
    Event_UpgradeFightStart_Ack,
    Event_SelectCombatList_Ack,
    Event_UpgradeBuff_Ack,
    // Stages, exploration, tower, visits, world boss and idle
    Event_MapMove_Ack,
    Event_LevelAward_Ack,
    Event_GS_Campaign_FightLayout_Ack,
    Event_GS_Campaign_Log_Ack,
    Event_GS_Campaign_Move_Ack,
    Event_GS_CampaignEvent_Box_Ack,
    Event_GS_CampaignEvent_BuffCardReflush_Ack,
    Event_GS_CampaignEvent_Enemy_Ack,
    Event_GS_Pata_AwardLevel_Req,
    Event_GS_Pata_Forward_Ack,
    Event_GS_Idle_FastGain_Ack,
    // Heroes, bag, equipment, smelting and exchange
    Event_Bag_ItemCompose_Ack,
    Event_WS_Equip_Compose_Ack,
    Event_WS_HeroFrag_Compose_Ack,
    Event_EquipDemergeConfirm_Ack,
    Event_EquipInherit_Ack,
    Event_HeroChuangongSuccess,
    Event_HeroResetSuccess,
    Event_Smelt_EquipFrag_Ack,
    Event_Smelt_HeroFrag_Ack,
    Event_GS_Func_UnlockAward_Ack,
    Event_Exchange_Money_Ack,
    // Recruitment
    Event_BarDraw_Ack,
    // Guild
    Event_LegionApplyAck,
    Event_LegionApplyListAck,
    Event_LegionBlessAck,
    Event_LegionBossAck,
    Event_LegionDetailAck,
    Event_LegionJoinSetAck,
    Event_LegionLogAck,
    Event_LegionLuckCatEnd,
    Event_LegionMemberAck,
    Event_LegionMemberFormationAck,
    Event_LegionRecommendAck,
    Event_LegionRollingOpenAck,
    Event_LegionSearchAck,
    Event_LegionTipsInfoAck,
    // Friends and chat
    Event_FriendApply,
    Event_FriendRecommend,
    Event_FriendSearch,
    Event_FriendsReferesh,
    Event_Chat_NewPrivateMsg,
    // Tasks, peerage, rankings and arena records
    Event_TaskAck,
    Event_Peerage_Data_Ack,
    Event_RankAward_Ack,
    // Shops, VIP, activities and operations
    Event_Vip_DailyAward_Ack,
    Event_Vip_LevelPack_Ack,
    Event_Activity_Ack,
    Event_Activity_LuckyDiamond_Ack,
    Event_Activity_LuckyDiamondRecord_Ack,
    Event_Activity_Turntable_Ack,
    GameEvent_Count
};

// The handler runs at every post until its target is gone. Registrations made or removed by a handler
// take effect from the next post.
void registerEvent(Object& target, GameEvent, std::function<void()> handler);
void unregisterEvent(const Object& target, GameEvent);

// Runs all handlers at once, in the order of registration.
using EventParam = std::optional<std::int64_t>;
void sendEvent(GameEvent, EventParam first = {}, EventParam second = {});
// The parameters of the latest event. An event posted by a handler overwrites them.
inline EventParam g_LastEventParam1, g_LastEventParam2;

// Sets an observer that runs after the handlers of every event. The tutorial uses it to wait for events.
void setEventWatch(std::function<void(GameEvent)>);

}  // namespace kx
