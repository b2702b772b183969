#pragma once
#include "gamecore/constants.h"

#include <map>
#include <string>
#include <string_view>

namespace kx {

// A request to the account service.
struct AccountPost {
    std::string_view path;
    EAccountPost type;        // selects how the reply is handled
    std::string_view fields;  // the field names; "zone=86" is a field with a fixed value
};
inline constexpr AccountPost loginPost{"/user/login", E_KX_MSG_LOGIN,
                                       "account appid check_code device device_uuid os os_vers password source"},
    checkAccountPost{"/user/check_account", E_KX_MSG_AC_CHECK, "account account_type=3 appid check_code="},
    verifyPost{"/sms/verify", E_KX_MSG_VERIFY, "appid check_code phone sms_key zone=86"},
    visitorPost{"/user/fast_reg1", E_KX_MSG_VISITOR, "appid device device_uuid os os_vers source"},
    visitorRegPost{"/user/fast_reg2", E_KX_MSG_REG, "account appid password userid"},
    registerPost{"/user/register", E_KX_MSG_REG,
                 "account account_type appid check_code device device_uuid os os_vers password source"},
    findpwdBackPost{"/user/reset_pass", E_KX_MSG_FINDBACKPWD, "account account_type=3 appid check_code password"},
    refreshTokenPost{"/auth1/refresh_token", E_KX_MSG_REFRESH_TOKEN,
                     "appid device device_uuid os os_vers token userid"},
    accountBindPost{"/user/account_bind", E_KX_MSG_BINDPHONE, "account account_type=3 appid check_code token userid"},
    accountUpPost{"/user/account_bind", E_KX_MSG_AC_UP, "account account_type=3 appid check_code token userid"},
    visitorBindPost{
        "/user/visitor_bind", E_KX_MSG_AC_UP,
        "account account_type appid bind_type=1 check_code device device_uuid os os_vers password source token userid"},
    change_pwd{"/user/edit_pass", E_KX_MSG_CHANGEPWD, "appid new_pass old_pass token userid"};

using PostParams = std::map<std::string, std::string, std::less<>>;

// Sends the request with those of its fields that are given; the others come from the session and the client. The reply
// shows a toast, changes the session if the service has agreed, and posts an event for the account windows.
void post(const AccountPost&, const PostParams& given = {});

enum class Values { Encoded, Plain };  // how values are written in the signed text
// Builds the signed form body.
std::string getPostData(const PostParams&, std::string_view secret, Values = Values::Encoded);

}  // namespace kx
