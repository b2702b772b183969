/*
 * Answers the account requests of the local server. onRequest serves a few fixed pages from files
 * and looks up other paths in kCalls. It then checks the signature and runs the handler inside a
 * world transaction. Handlers share the checks in Call, which throw Denied through demand when a
 * rule is not kept. The client gets status 0 with a Grant, or status 1 with a message.
 */
#include "localserver/account_service.h"

#include "localserver/accounts.h"
#include "localserver/game/pay.h"
#include "localserver/world/world.h"
#include "network/account_post.h"
#include "network/msg_pay.h"
#include "platform/log.h"
#include "platform/sys/crypto.h"
#include "platform/sys/files.h"
#include "platform/sys/random.h"
#include "platform/text.h"

namespace kx {

namespace {

constexpr const char* kBusy = "服务繁忙，请稍后再重试下吧";

// Carries the message for the client from any depth of a handler up to onRequest, which turns it
// into a failure answer.
struct Denied {
    std::string message;
};

void demand(bool kept, const char* otherwise) {
    if (!kept) throw Denied{otherwise};
}

// Encrypts a secret. Denies the call if there is no key, since an account with an empty password could never be used.
std::string sealed(const std::string& secret) {
    std::string text = seal(secret);
    demand(!text.empty(), kBusy);
    return text;
}

struct Grant {
    std::string token, userid, fast_name, bind_name, bind_email, bind_phone;
};
RECORD(Grant, token, userid, fast_name, bind_name, bind_email, bind_phone)

Grant grantOf(const Account& account) {
    // Tokens are stored sealed and leave here in plain form. A visitor's name goes out as
    // fast_name with bind_name empty, and a registered account has it the other way round.
    return {.token = unseal(account.token),
            .userid = str(account.id),
            .fast_name = account.visitor ? account.name : "",
            .bind_name = account.visitor ? "" : account.name,
            .bind_email = "",
            .bind_phone = account.phone};
}

// How the name begins that a visitor is given. He loses it with the name or phone number that he chooses.
std::string generatedName(const Account& account) { return str("kx", account.id); }

struct Call {
    FormFields form;

    const std::string& operator[](const char* field) { return form[field]; }
    bool byPhone() { return form["account_type"] == "3"; }
    void checkCode() { demand(form["check_code"] == SMS_CODE, "验证码错误"); }

    // A missing or non-numeric user id becomes 0 through atoll. An empty token is refused before
    // the comparison, since changePassword leaves accounts with a cleared one.
    Account known() {  // by user id and token
        auto account = accounts::byId(std::atoll(form["userid"].c_str()));
        demand(account && !form["token"].empty() && unseal(account->token) == form["token"], "登录已过期，请重新登录");
        return *account;
    }
    // The account with the id in except may keep its own name: account 7 can ask again for the
    // name it holds. With the default of 0 a name held by another account is refused.
    void checkFree(const std::string& name, std::int64_t except = 0) {
        auto holder = accounts::byName(name);
        demand(!name.empty() && (!holder || holder->id == except), "该账号已被使用");
    }
    // An unknown account and a wrong password both give an empty result, so callers cannot tell
    // them apart. The two registration handlers use it to recognise a repeated request.
    std::optional<Account> byPassword() {
        auto account = accounts::byName(form["account"]);
        if (!account || form["password"].empty() || unseal(account->password) != form["password"]) return {};
        return account;
    }
    void setPassword(Account& account, const std::string& password) {
        // The length is counted in bytes, and both limits are allowed: 6 and 20 pass, 5 and 21 are
        // denied.
        demand(password.size() >= 6 && password.size() <= 20, "密码长度应为6-20位");
        account.password = sealed(password);
    }
    // Whoever knew only the old password is signed out everywhere.
    void changePassword(Account& account, const std::string& password) {
        // The token is cleared only in the caller's copy. signedIn has to follow, which makes a
        // new token and saves the account.
        setPassword(account, password);
        account.token.clear();
        account.ticket.clear();
    }
    Grant signedIn(Account account) {
        // An existing token is kept, so signing in on a second device does not sign out the first.
        if (account.token.empty()) account.token = sealed(randomToken());
        // Writes whatever the handler changed before. Handlers edit a copy of the account, so
        // their changes are lost without this call.
        accounts::save(account);
        return grantOf(account);
    }
    // Sets the account's name or phone number from the form.
    void name(Account& account) {
        checkFree(form["account"], account.id);
        if (byPhone()) checkCode();
        // Has to run while the visitor flag is still set. The visitor kx1257 with id 12 begins
        // with kx12, so the name is dropped, and binding a phone number then leaves the account
        // without a name.
        if (account.visitor && account.name.starts_with(generatedName(account))) account.name.clear();
        (byPhone() ? account.phone : account.name) = form["account"];
        account.visitor = false;
    }
};

// Maps each path to its handler. The lambdas capture nothing, so they fit plain function pointers,
// and everything they need comes in through the Call.
const std::map<std::string_view, Grant (*)(Call&)> kCalls = {
    {loginPost.path,
     [](Call& call) {
         auto account = call.byPassword();
         demand(bool(account), "账号或密码错误");
         return call.signedIn(*account);
     }},
    {checkAccountPost.path,
     [](Call& call) {
         // Nobody is signed in by this check, so the Grant is empty and the client learns the
         // result from the status.
         call.checkFree(call["account"]);
         return Grant();
     }},
    {verifyPost.path,
     [](Call& call) {
         call.checkCode();
         return Grant();
     }},
    {visitorPost.path,
     [](Call&) {
         Account account = accounts::create();
         // Account 12 is named kx12 and two digits from 10 to 99, such as kx1257. The id in front
         // keeps the beginning recognisable for generatedName.
         account.name = str(generatedName(account), randomBetween(10, 99));
         account.visitor = true;
         accounts::save(account);
         return grantOf(account);
     }},
    {visitorRegPost.path,
     [](Call& call) {
         if (auto registered = call.byPassword()) return call.signedIn(*registered);  // The first answer was lost.
         auto account = accounts::byId(std::atoll(call["userid"].c_str()));
         // Whoever comes too late for the generated account gets one of his own.
         if (!account || !account->visitor || !account->password.empty()) account = Account();
         // Whoever keeps the generated name stays a visitor, now with a password. Another name
         // must be free, and ends the visitor status.
         if (call["account"] != account->name) {
             call.checkFree(call["account"]);
             account->name = call["account"];
             account->visitor = false;
         }
         call.setPassword(*account, call["password"]);
         // The id is taken only after name and password were accepted, so a denied call does not
         // use one up.
         if (!account->id) account->id = accounts::create().id;
         return call.signedIn(*account);
     }},
    {registerPost.path,
     [](Call& call) {
         if (auto registered = call.byPassword()) return call.signedIn(*registered);  // The first answer was lost.
         Account account;
         // The account still has id 0 here, so a name that another account holds is refused.
         call.name(account);
         call.setPassword(account, call["password"]);
         account.id = accounts::create().id;
         return call.signedIn(account);
     }},
    {findpwdBackPost.path,
     [](Call& call) {
         call.checkCode();
         auto account = accounts::byPhone(call["account"]);  // the code went to that phone
         demand(bool(account), "该手机号未绑定账号");
         // Drops the earlier sign-ins, after which signedIn gives this client a fresh token.
         call.changePassword(*account, call["password"]);
         return call.signedIn(*account);
     }},
    {refreshTokenPost.path, [](Call& call) { return grantOf(call.known()); }},
    {accountBindPost.path,
     [](Call& call) {
         Account account = call.known();
         call.name(account);
         return call.signedIn(account);
     }},
    {visitorBindPost.path,
     [](Call& call) {
         Account account = call.known();
         call.name(account);
         call.setPassword(account, call["password"]);
         return call.signedIn(account);
     }},
    {kDesktopPayPath,
     [](Call& call) {
         demand(confirmPayment(call["order_id"], call["verify"]), "订单不存在");
         return Grant();
     }},
    {change_pwd.path,
     [](Call& call) {
         Account account = call.known();
         // The token from known() is not enough to change the password. The old one must match as
         // well.
         demand(unseal(account.password) == call["old_pass"], "原密码错误");
         call.changePassword(account, call["new_pass"]);
         return call.signedIn(account);
     }},
};

std::string failure(const std::string& message) { return Reply().add("status", 1).add("message", message).json(); }

// Rebuilds the body from the parsed fields without "sign" and compares the whole text. The
// client's body must therefore match the output of getPostData exactly, including the order and
// encoding of the fields.
bool isSigned(const FormFields& form, std::string_view body, std::string_view secret) {
    PostParams params(form.begin(), form.end());
    params.erase("sign");
    return body == getPostData(params, secret);
}

}  // namespace

void AccountService::onRequest(const WebRequest& request, WebReply reply) {
    for (const char* page : {"/privacy.html", "/group.html", "/sdk/faq.html"})
        if (request.path == page) return reply(readFile(str("localserver", page)).value_or(""));
    auto found = kCalls.find(request.path);
    if (found == kCalls.end()) return reply("{}");  // such as the client's reports
    Call call{formFields(request.body)};
    std::string answer;
    try {
        // Checked before the transaction starts, so a request with a wrong signature never reaches
        // a handler.
        demand(isSigned(call.form, request.body, m_secret), "身份校验失败");
        demand(!trouble.refusal, kBusy);
        // The answer is built inside the transaction but delivered after it, so a success is
        // reported only once transact has returned. A Denied or StorageError thrown in it ends in
        // the handlers below, which put a failure in its place.
        world().transact([&] { answer = Reply().add("status", 0).add("data", found->second(call)).json(); });
    } catch (const Denied& denied) {
        answer = failure(denied.message);
    } catch (const StorageError& error) {
        // The details go to the log, and the client sees only the general busy message.
        echoError(error.what());
        answer = failure(kBusy);
    }
    deliver(std::move(answer), reply);
}

}  // namespace kx
