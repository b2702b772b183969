// Several people share a computer: an account with a name, one with a phone and a visitor, on two servers.
#include "../end_to_end.h"
#include "gamecore/config_keys.h"
#include "gamecore/constants.h"
#include "localserver/accounts.h"
#include "platform/sys/crypto.h"
#include "platform/ui/edit_box.h"

#include <algorithm>

namespace kx {
namespace {

// What a test expects of one player. recover and upgrade change it together with the server's
// record, so that later sign-ins type the new values and check can compare them.
struct Person {
    std::string name, password;
    int server = 0;
    // Given once by the constructor; settle carries it over when it resets the rest.
    std::int64_t id = 0;
};

// Keeps an expected picture beside the real client: each act drives the windows and then updates
// playing, last and saved, which check compares with g_Login, g_GlobalUtil and the store. The
// pointers lead to the three members, so they stay good when a name or password changes.
struct Family : EndToEnd {
    Person mother, father, child;
    const Person* playing = nullptr;   // who is signed in
    const Person* last = nullptr;      // who signed in last, as he does by himself after a restart
    std::vector<const Person*> saved;  // the accounts that the login lists, the newest first

    // The accounts are created once, and settle only writes over them. The ids have to come first,
    // because the child's name is built from his.
    Family() {
        world().transact([&] {
            for (Person* person : {&mother, &father, &child}) person->id = accounts::create().id;
        });
        settle();
    }

    // Gives all three their first names and passwords again. The login lists nobody.
    void settle() {
        // Runs before the three are reset, because the login knows them by their latest names: an
        // upgraded child is listed as liushan, not under his kx name.
        for (const Person* person : std::exchange(saved, {})) g_Login.delLocalAccount(person->name);
        mother = {"liubei", "mother1", 10003, mother.id};
        father = {"13800000000", "father1", 10007, father.id};
        // Id 7 would give kx742. signedIn recognizes a visitor by the kx in front.
        child = {str("kx", child.id, "42"), "child12", 10003, child.id};
        world().transact([&] {
            accounts::save({.id = mother.id, .name = mother.name, .password = seal(mother.password)});
            accounts::save({.id = father.id, .phone = father.name, .password = seal(father.password)});
            accounts::save({.id = child.id, .name = child.name, .visitor = true, .password = seal(child.password)});
            // A role from an earlier round stays, so that settle can be repeated.
            for (const Person* person : {&mother, &father, &child})
                if (!world().findRole(person->id, person->server)) world().createRole(person->id, person->server);
        });
    }

    void openGame() {
        start();
        driver->waitFor("register/back");
        driver->tap("register/back");
    }
    // Whoever changes the account is signed out. The login panel then stays until somebody has signed in.
    void openLogin() {
        // The button belongs to the login panel: if it is there, nobody has to be signed out
        // first.
        if (driver->find("fastLogin")) return;
        driver->tap("controls/account");
        driver->tap("center/changeAccount");
        EXPECT_EQ(textIn("login/account"), g_Login.session.username);
        playing = nullptr;
    }
    // The box must be an edit box on the screen, since the result of find is used as one without a
    // test.
    std::string textIn(std::string_view box) { return static_cast<EditBox*>(driver->find(box))->text(); }
    void typeLogin(const std::string& name, const std::string& password) {
        driver->type("login/account", name);
        driver->type("login/password", password);
        driver->tap("login/login");
    }
    void signedIn(const Person& person) {
        closeNotices();
        playing = last = &person;
        // He counts as playing and last but is not listed; upgrade adds him once he has a name.
        if (person.name.starts_with("kx")) return;  // a visitor
        // Erasing first moves a known person to the front instead of listing him twice: {mother,
        // father} becomes {father, mother} when the father signs in.
        std::erase(saved, &person);
        saved.insert(saved.begin(), &person);
    }

    // ---- What each of them does ----
    void signIn(const Person& person) {
        openLogin();
        typeLogin(person.name, person.password);
        signedIn(person);
    }
    // Leaves last and saved as they were, because a failed sign-in must change neither; only
    // openLogin may have signed somebody out. The half second lets the refusal arrive.
    void mistype(const Person& person) {
        openLogin();
        typeLogin(person.name, "mistyped");
        driver->run(0.5);
    }
    void recover(Person& person) {
        openLogin();
        driver->type("login/account", person.name);  // Whoever signed in last may have no phone.
        driver->tap("login/findPassword");
        driver->type("phone/phone", person.name);
        driver->tap("phone/next");
        driver->tap("code/next");
        driver->waitFor("setPassword/complete");
        // father1 becomes father1x, here as well as on the server, until settle brings the first
        // one back.
        person.password += "x";
        driver->type("setPassword/password", person.password);
        driver->tap("setPassword/complete");
        signedIn(person);
    }
    void upgrade(Person& visitor) {
        signIn(visitor);
        driver->tap("controls/account");
        driver->tap("center/upgrade");
        driver->tap("upgradeOffer/bindNow");
        // Without the kx in front he counts as an ordinary account from here on. His id stays the
        // same.
        visitor.name = "liushan";
        visitor.password = "liushan1";
        driver->type("upgrade/account", visitor.name);
        driver->type("upgrade/password", visitor.password);
        driver->tap("upgrade/complete");
        driver->waitFor("the upgrade", [&] { return !driver->find("upgrade"); });
        // signIn has already made him playing and last, so only his place on the list is missing.
        saved.insert(saved.begin(), &visitor);
    }
    void forget(const Person& person) {
        openLogin();
        driver->tap("login/list");
        auto row = std::ranges::find(saved, &person);
        if (row != saved.end()) {
            // The rows count from 1: for the second of saved the difference is 1 and the row is
            // tb_pullaccount#2.
            driver->tap(str("tb_pullaccount#", row - saved.begin() + 1, "/delete"));
            driver->tap("msgPop/confirm");
            saved.erase(row);
            // With his login gone nothing is left to sign in with at the next start, so check then
            // expects empty fields.
            if (last == &person) last = nullptr;
        }
        driver->tap("login/list");
    }

    // Nothing of anybody else shows or counts.
    void check() {
        driver->waitFor(playing ? "controls/enter" : "fastLogin");
        EXPECT_EQ(g_GlobalUtil.getLoginState(), playing != nullptr);
        EXPECT_EQ(g_GlobalUtil.getUserId(), last ? str(last->id) : "");
        EXPECT_EQ(store().get(CONFIG_KEY_USERID), g_GlobalUtil.getUserId()) << "signs in at the next start";
        EXPECT_EQ(g_Login.session.account, last ? last->name : "");
        EXPECT_EQ(g_Login.session.pwd, last ? last->password : "");
        // Holds because none of the acts enters a server; a number here would come from an earlier
        // player.
        EXPECT_EQ(g_Login.session.selectServerId, -1) << "somebody else's";
        // Compared as whole lists, so the order has to match as well as the names and passwords.
        std::vector<std::pair<std::string, std::string>> listed, expected;
        for (const LocalAccount& account : g_Login.getLocalAccount()) listed.emplace_back(account.account, account.pwd);
        for (const Person* person : saved) expected.emplace_back(person->name, person->password);
        EXPECT_EQ(listed, expected);
    }
};

TEST_F(Family, NobodyIsSignedInByAnAnswerThatHasBeenGivenUp) {
    openGame();
    signIn(mother);
    openLogin();
    // Longer than the client waits, so each answer comes after its own request has been given up.
    servers->account.trouble.delay = NET_TIMEOUT + 2;
    typeLogin(father.name, father.password);
    driver->run(NET_TIMEOUT + 1);
    typeLogin(father.name, father.password);  // The first answer comes while this one is awaited.
    // The second request leaves at about NET_TIMEOUT + 1 and the first answer comes about a second
    // later. This run also outlasts the second answer, so neither may sign the father in: nobody
    // is playing and the mother is still the last.
    driver->run(NET_TIMEOUT + 4);
    check();
}

// The first offer is not taken. The second one is for somebody else, after a sign-in.
TEST_F(Family, FastLoginOffersEachNewcomerAnAccountOfHisOwn) {
    openGame();
    // Copied, because a later offer may replace the one in the session.
    std::string first = g_Login.session.visitor_use->fast_name;
    signIn(mother);
    // Gives the session a chosen server, which must be gone when the newcomer has signed in.
    g_Login.enterServer(mother.server);
    openLogin();
    driver->tap("login/fastLogin");
    driver->waitFor("register/register");
    EXPECT_NE(textIn("register/account"), first);
    driver->type("register/account", "liushan");
    driver->type("register/password", "liushan1");
    driver->tap("register/register");
    driver->waitFor("registered/enterGame");
    driver->tap("registered/enterGame");
    closeNotices();
    EXPECT_EQ(g_Login.session.account, "liushan");
    EXPECT_EQ(g_Login.session.selectServerId, -1);
}

TEST_F(Family, AServerChosenWhileTheStoredLoginIsRenewedStays) {
    openGame();
    signIn(mother);
    // Starts again with the mother's login stored; the server is picked while that login is
    // renewed.
    start();
    driver->tap("servers");
    driver->waitFor("tb_server");
    driver->tap("tb_server_index#3/tab");
    driver->tap("tb_server#4/choose");
    // Read before the notices are closed, so that a late answer which resets the choice shows as a
    // difference.
    int server = g_Login.session.selectServerId;
    closeNotices();
    EXPECT_EQ(g_Login.session.selectServerId, server);
    // Without this the comparison above would also hold if the taps had chosen nothing.
    EXPECT_NE(server, -1);
}

TEST_F(Family, EachPlaysHisOwnAccountInWhateverOrderTheyComeToTheLogin) {
    const std::pair<const char*, std::function<void()>> acts[] = {
        {"the mother signs in", [&] { signIn(mother); }},
        {"the father mistypes his password", [&] { mistype(father); }},
        {"the father recovers his password", [&] { recover(father); }},
        {"the child upgrades his account", [&] { upgrade(child); }},
        {"somebody deletes the mother's login", [&] { forget(mother); }},
    };
    openGame();
    // Must start in ascending order: next_permutation reports the end when it wraps round to it,
    // after 5! = 120 orders.
    std::vector order{0, 1, 2, 3, 4};
    do {
        // Each order starts alike: the father and then the mother sign in, so she is playing and
        // heads the list.
        settle();
        signIn(father);
        signIn(mother);
        check();
        std::string story;
        for (int act : order) {
            // Grows with each act, so that a failure names the whole way that led to it.
            story += str(acts[act].first, "; ");
            SCOPED_TRACE(story);
            acts[act].second();
            check();
            if (HasFailure()) return;
        }
    } while (std::ranges::next_permutation(order).found);
}

}  // namespace
}  // namespace kx
