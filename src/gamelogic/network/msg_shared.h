/*
 * Gathers small requests of otherwise unrelated features: exchange and shop, composing, repeated
 * levels, and dealings with other players. Each struct is filled by its caller and given to send,
 * which turns the fields listed in REQUEST into JSON under the matching message id.
 */
#pragma once
#include "gamecore/enums.h"
#include "network/request.h"

// What the windows that all features share ask of the game server.
namespace kx {

// MoneyType{} is the enum's zero value, so a caller sets it along with Count.
struct GS_Exchange_Money_Req { EMoneyType MoneyType{}; int Count = 0; };
REQUEST(GS_Exchange_Money_Req, MoneyType, Count)
struct GS_Operate_LimitTimeShop_Req { std::string UUID; int Index = 0, Count = 0; };
REQUEST(GS_Operate_LimitTimeShop_Req, UUID, Index, Count)

struct GS_Hero_Compose_Req { int TemplateId = 0; };
REQUEST(GS_Hero_Compose_Req, TemplateId)
struct GS_Equip_Compose_Req { int TemplateId = 0; };
REQUEST(GS_Equip_Compose_Req, TemplateId)

struct GS_Force_SaoDang_Req { int LevelId = 0, Count = 0; };
// Has the same fields as the elite request below; only the type, and with it the message id, tells
// the two apart.
REQUEST(GS_Force_SaoDang_Req, LevelId, Count)
struct GS_ForceElite_SaoDang_Req { int LevelId = 0, Count = 0; };
REQUEST(GS_ForceElite_SaoDang_Req, LevelId, Count)

struct GS_Formation_TipsInfo_Req { std::int64_t PlayerId = 0; int ServerId = 0; };
// Carries a ServerId beside the PlayerId, unlike the other requests here that name a player.
REQUEST(GS_Formation_TipsInfo_Req, PlayerId, ServerId)
struct GS_Arena_FightPreview_Req { std::int64_t PlayerId = 0; int Rank = 0; };
REQUEST(GS_Arena_FightPreview_Req, PlayerId, Rank)
struct GS_Arena_SaoDang_Req { std::int64_t PlayerId = 0; };
REQUEST(GS_Arena_SaoDang_Req, PlayerId)
struct GS_Friends_Apply_Req { std::int64_t PlayerId = 0; };
REQUEST(GS_Friends_Apply_Req, PlayerId)
struct GS_Friends_Delete_Req { std::int64_t PlayerId = 0; };
REQUEST(GS_Friends_Delete_Req, PlayerId)
struct GS_Friends_FightPreview_Req { std::int64_t PlayerId = 0; };
REQUEST(GS_Friends_FightPreview_Req, PlayerId)

}  // namespace kx
