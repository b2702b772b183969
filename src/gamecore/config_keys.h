#pragma once
#include <string_view>

namespace kx {

// Keys of the settings store. Flags are stored as 1 and 0, the marks of first starts as "false".
inline constexpr std::string_view CONFIG_KEY_USERID = "userid", CONFIG_KEY_LAST_SERVERID = "lastServerId",
                                  CONFIG_KEY_TOKEN = "login_token", CONFIG_KEY_WIN32_UUID = "win32_uuid",
                                  CONFIG_KEY_ACCOUNT = "account", CONFIG_KEY_USERNAME = "username",
                                  CONFIG_KEY_PWD = "passworld",  // stored encrypted
    CONFIG_KEY_ROLEID = "roleid", CONFIG_KEY_FIRST_START_GAME = "first_start_game",
                                  CONFIG_KEY_FIRST_LOGIN_ACK = "first_login_ack",
                                  CONFIG_KEY_SETTING_MUSICMUTE = "setting_musicmute",
                                  CONFIG_KEY_SETTING_SOUNDMUTE = "setting_soundmute",
                                  CONFIG_KEY_SETTING_CHOUKA_NOTIFY = "chouka_notify",
                                  CONFIG_KEY_SETTING_CHOUKA_EFFECT = "chouka_effect",
                                  CONFIG_KEY_SETTING_XILIAN_NOTIFY = "xilian_notify",
                                  CONFIG_KEY_DECOMPOSE_GEM_NOTIFY = "decompose_gem_level";

}  // namespace kx
