/*
 * Names the entries under which login data, first-start marks and player settings are stored. The
 * text of a key, not its constant, finds the stored value, so a changed text loses what was saved
 * under the old one.
 */
#pragma once
#include <string_view>

namespace kx {

// Keys of the settings store. Flags are stored as 1 and 0, the marks of first starts as "false".
inline constexpr std::string_view CONFIG_KEY_USERID = "userid";
inline constexpr std::string_view CONFIG_KEY_LAST_SERVERID = "lastServerId";
inline constexpr std::string_view CONFIG_KEY_TOKEN = "login_token";
inline constexpr std::string_view CONFIG_KEY_WIN32_UUID = "win32_uuid";
inline constexpr std::string_view CONFIG_KEY_ACCOUNT = "account";
inline constexpr std::string_view CONFIG_KEY_USERNAME = "username";
// The spelling is part of the key and has to stay as it is.
inline constexpr std::string_view CONFIG_KEY_PWD = "passworld";  // stored encrypted
inline constexpr std::string_view CONFIG_KEY_ROLEID = "roleid";
inline constexpr std::string_view CONFIG_KEY_VERSION_CODE = "current-version-code";
inline constexpr std::string_view CONFIG_KEY_FIRST_START_GAME = "first_start_game";
inline constexpr std::string_view CONFIG_KEY_FIRST_LOGIN_ACK = "first_login_ack";
inline constexpr std::string_view CONFIG_KEY_SETTING_MUSICMUTE = "setting_musicmute";
inline constexpr std::string_view CONFIG_KEY_SETTING_SOUNDMUTE = "setting_soundmute";
// This key and the next two have no setting_ prefix in their text, though their constants say
// SETTING.
inline constexpr std::string_view CONFIG_KEY_SETTING_CHOUKA_NOTIFY = "chouka_notify";
inline constexpr std::string_view CONFIG_KEY_SETTING_CHOUKA_EFFECT = "chouka_effect";
inline constexpr std::string_view CONFIG_KEY_SETTING_XILIAN_NOTIFY = "xilian_notify";
inline constexpr std::string_view CONFIG_KEY_DECOMPOSE_GEM_NOTIFY = "decompose_gem_level";

}  // namespace kx
