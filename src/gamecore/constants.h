#pragma once
#include <string_view>

namespace kx {

// ---- Agreed with the game server ----
inline constexpr int PROTO_VERSION = 20190222;
inline constexpr int RET_OK = 0;
inline constexpr int MAX_ROLENAME_LEN = 14;
inline constexpr int MAX_ROLE_LEVEL = 100;  // of the player and of heroes
inline constexpr int MAX_FRIENTS_NUM = 30;
inline constexpr int MAX_FRIENTS_ACTION = 20;  // gifts to collect from friends
inline constexpr int MAX_TILI_RECOVER = 120;   // the stamina cap when the VIP table has none
// Seconds between two chat messages.
inline constexpr int CD_CHAT_WORLD = 10, CD_CHAT_SERVER = 10, CD_CHAT_LEGION = 10;

// Posts to the account service.
enum EAccountPost {
    E_KX_MSG_REG = 10001,
    E_KX_MSG_LOGIN,
    E_KX_MSG_VISITOR,
    E_KX_MSG_AC_CHECK,
    E_KX_MSG_VERIFY,
    E_KX_MSG_FINDBACKPWD = 10007,
    E_KX_MSG_BINDPHONE,
    E_KX_MSG_REFRESH_TOKEN,
    E_KX_MSG_AC_UP,
    E_KX_REPORT = 10012,
    E_KX_MSG_CHANGEPWD
};

// ---- Drawing and touch ----
inline constexpr int ZORDER_TOP = 10'000'000;
inline constexpr int ZORDER_BOTTOM = -1'000'000;
inline constexpr int ZORDER_DARK = 10'000;  // the dark overlay of battles; highlighted units add it to their order
inline constexpr int MOVE_DIST_TEST = 225;  // squared distance beyond which a touch on a map is a drag

// ---- Limits of the client ----
inline constexpr int NET_TIMEOUT = 10;  // seconds until a waiting circle gives up
inline constexpr int CHAT_MAX_LINE = 30, CHAT_MAX_OBJECT = 10;

inline constexpr std::string_view BEIJING_EFFECT = "effect/rig/ui_beijingxiaoguo1/ui_beijingxiaoguo1";

// Keys under which the rules window finds its text.
inline constexpr std::string_view RuleType_Bar = "ruleBar", RuleType_Pata = "rulePata", RuleType_Bgz = "ruleBgz",
                                  RuleType_EquipDecompose = "ruleEquipDecompose", RuleType_EquipSmel = "ruleEquipSmelt",
                                  RuleType_EquipInherit = "ruleEquipInherit",
                                  RuleType_HeroDecompose = "ruleHeroDecompose",
                                  RuleType_GemsDecompose = "ruleGemsDecompose", RuleType_HeroReset = "ruleHeroReset",
                                  RuleType_LegionRoll = "ruleLegionRoll", RuleType_LegionBoss = "ruleLegionBoss",
                                  RuleType_WorldBoss = "ruleWorldBoss", RuleType_Arena = "ruleArena",
                                  RuleType_HeroExchange = "ruleHeroExchange", RuleType_Grade = "ruleGrade";

}  // namespace kx
