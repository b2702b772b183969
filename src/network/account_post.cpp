/*
 * Sends signed forms to the account service and applies its replies to the login session. `post`
 * fills in the fields of a request and hands the sent form to the callback, so that `answered`
 * works with the values that really went out. A granted reply is looked up by type in `kGranted`,
 * which gives the toast, the change of the session and the event; a refused one goes to `refused`.
 */
#include "network/account_post.h"

#include "gamebase/text_util.h"
#include "gamecore/bubble.h"
#include "gamecore/event.h"
#include "network/envelope.h"
#include "network/global_util.h"
#include "network/http_msg_handler.h"
#include "network/login.h"
#include "network/net_url.h"
#include "platform/log.h"
#include "platform/net/http.h"
#include "platform/sys/crypto.h"

#include <algorithm>
#include <stdexcept>

namespace kx {

namespace {

std::string valueOf(std::string_view field) {
    // Built anew on each call, so the values are those of the present session. An unlisted field
    // gives an empty string.
    const std::pair<std::string_view, std::string> values[] = {
        {"appid", g_Login.appid},
        {"account", g_Login.session.account},
        {"password", g_Login.session.pwd},
        {"sms_key", g_Login.sms_appkey},
        {"source", g_Login.source},
        {"device", g_Login.device},
        {"device_uuid", g_Login.device_uuid},
        {"os", g_Login.os},
        {"os_vers", g_Login.os_vers},
        {"userid", g_GlobalUtil.getUserId()},
        {"token", g_GlobalUtil.getUserToken()},
    };
    auto found = std::ranges::find(values, field, &std::pair<std::string_view, std::string>::first);
    return found == std::end(values) ? std::string() : found->second;
}

std::string formValue(std::string_view text) {
    // The parameter is an unsigned char because `isalnum` is undefined for negative values, which
    // bytes of UTF-8 text could have.
    return percentEncoded(
        text, [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '.' || c == '_' || c == '~'; });
}

std::string sentField(const PostParams& sent, std::string_view field) {
    auto found = sent.find(field);
    return found == sent.end() ? std::string() : found->second;
}

// The account and password come from the sent form, since the session may still hold those of
// another account.
void beginSession(JsonView data, const PostParams& sent) {
    g_Login.begin(sentField(sent, "account"), sentField(sent, "password"), data);
}

void takeBinding(JsonView data, const PostParams&) {
    g_Login.setBindInfo(data);
    g_Login.saveAccountInfo();
}

// What follows a successful post: a toast, storing the reply's data, and an event for the account windows.
struct Granted {
    // A null toast, a null `take` or an absent event skips that step. A granted reply whose type
    // has no row throws, so a new request type needs one here.
    EAccountPost type;
    const char* toast;
    void (*take)(JsonView data, const PostParams& sent);
    std::optional<GameEvent> event;
};
const Granted kGranted[] = {
    {E_KX_MSG_REG, "注册成功", beginSession, Event_Account_Register},
    {E_KX_MSG_LOGIN, "登录成功",
     [](JsonView data, const PostParams& sent) {
         beginSession(data, sent);
         g_GlobalUtil.setLoginState(true);
     },
     Event_Account_Login},
    {E_KX_MSG_VISITOR, nullptr, [](JsonView data, const PostParams&) { readJson(data, g_Login.session.visitor_use); },
     Event_Account_VisitorReg_Ack},
    {E_KX_MSG_AC_CHECK, "账号唯一性验证成功", nullptr, Event_Account_Check},
    {E_KX_MSG_VERIFY, "验证码验证成功", nullptr, Event_Account_CheckCode},
    {E_KX_MSG_BINDPHONE, "绑定成功", takeBinding, Event_Account_BindPhone},
    {E_KX_MSG_FINDBACKPWD,
     nullptr,
     [](JsonView, const PostParams& sent) {
         // The reply opens no session, so the game signs in with the new password. There is no
         // event here, as the login's own reply sends one.
         post(loginPost, {{"account", sentField(sent, "account")}, {"password", sentField(sent, "password")}});
     },
     {}},
    {E_KX_MSG_REFRESH_TOKEN, nullptr,
     [](JsonView data, const PostParams&) {
         g_Login.beginStored(data);
         g_GlobalUtil.setLoginState(true);
     },
     Event_Account_RefreshToken},
    // The player signs in with what he has just typed from now on, and so does the game.
    {E_KX_MSG_AC_UP, "绑定成功",
     [](JsonView data, const PostParams& sent) {
         g_Login.session.account = sentField(sent, "account");
         // `visitorBindPost` sends a password and `accountUpPost` does not; in the latter case the
         // present one stays.
         if (sent.contains("password")) g_Login.session.pwd = sentField(sent, "password");
         takeBinding(data, sent);
     },
     Event_Account_Up},
    {E_KX_MSG_CHANGEPWD, "修改成功",
     [](JsonView data, const PostParams& sent) {
         // Set first, because both ways below use the session's password.
         g_Login.session.pwd = sentField(sent, "new_pass");
         // A new token ends all sessions of the old password, this one too.
         if (data["token"] && data["userid"]) return g_Login.begin(g_Login.session.account, g_Login.session.pwd, data);
         g_Login.saveAccountInfo();
     },
     Event_Account_ChangePwd},
};

void refused(EAccountPost type, const std::string& message) {
    // This event is sent after a failed refresh as well, so it does not by itself mean success.
    if (type == E_KX_MSG_REFRESH_TOKEN) sendEvent(Event_Account_RefreshToken);
    if (type == E_KX_MSG_VISITOR) g_Login.session.visitor_use.reset();
    g_Bubble.bubbleInfo(message);
}

void answered(EAccountPost type, const PostParams& sent, const std::string& text) {
    auto doc = JsonDoc::parse(text);
    auto status = doc ? doc->root()["status"].integer() : std::nullopt;
    // Covers text that is not JSON as well as a missing or non-integer status. It leaves a
    // warning, with no toast or event.
    if (!status) return echoWarning("the account service sent no answer");
    if (*status != 0) {
        if (auto message = doc->root()["message"].text()) refused(type, *message);
        return;
    }
    auto row = std::ranges::find(kGranted, type, &Granted::type);
    if (row == std::end(kGranted))
        throw std::logic_error(str("account_post.cpp lists nothing for the type ", int(type)));
    // These replies open a session for a player, so one without a user id is refused before the
    // success toast and before the session changes.
    bool namesPlayer = type == E_KX_MSG_REG || type == E_KX_MSG_LOGIN || type == E_KX_MSG_REFRESH_TOKEN;
    if (namesPlayer && !doc->root()["data"]["userid"]) return refused(type, "服务器连接失败，稍后重试");
    if (row->toast) g_Bubble.bubbleInfo(row->toast);
    if (row->take) row->take(doc->root()["data"], sent);
    // The event comes last, so that its receivers see the changed session.
    if (row->event) sendEvent(*row->event);
}

}  // namespace

void post(const AccountPost& request, const PostParams& given) {
    PostParams form;
    for (const std::string& field : kxUtil::Split(request.fields, " ")) {
        // A given value wins over a fixed one, and that over the session's. "zone=86" sends 86
        // unless a zone is given, "check_code=" sends an empty value, and a bare "check_code" that
        // is not given goes through `valueOf`.
        std::size_t equals = field.find('=');
        std::string name = field.substr(0, equals);
        auto typed = given.find(name);
        form[name] = typed != given.end()   ? typed->second
                     : equals != field.npos ? field.substr(equals + 1)
                                            : valueOf(name);
    }
    // The login panel trims passwords, so one that was set with outer blanks could never be entered.
    for (const char* field : {"password", "old_pass", "new_pass"})
        if (auto found = form.find(field); found != form.end()) found->second = kxUtil::trimmed(found->second);
    // Must be built before the form is moved into the callback below.
    std::string body = getPostData(form, g_Login.appsecret);
    g_HttpMsgHandler.sendPostMsg(
        kx_account_api + std::string(request.path), body,
        [type = request.type, sent = std::move(form)](const std::string& text) { answered(type, sent, text); });
}

std::string getPostData(const PostParams& params, std::string_view secret, Values values) {
    std::string signedText, body;
    // The map yields the names in sorted order, so the order of the given fields does not affect
    // the signature. For a=1 and b=2 the signed text is "a=1#b=2#" followed by the secret, and the
    // body is "a=1&b=2&sign=" followed by its MD5.
    for (const auto& [name, value] : params) {
        // With `Plain`, the raw value is signed and the body carries its `queryValue` form.
        // Otherwise both use the same encoded value.
        bool plain = values == Values::Plain;
        signedText += str(name, '=', plain ? value : formValue(value), '#');
        body += str(name, '=', plain ? queryValue(value) : formValue(value), '&');
    }
    return str(body, "sign=", md5(str(signedText, secret)));
}

}  // namespace kx
