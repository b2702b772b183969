/*
 * Builds a fresh world in an emptied folder, creates one player as the default caller, and passes
 * typed requests to the server as JSON. Tests expect either an answer, through granted(), or an
 * error code, through refusal(); both end in serve(). Time is the member now, which the stage's
 * clock reads, so a test moves time by adding to it.
 */
#pragma once
#include "../strict_log.h"
#include "companions.h"
#include "gamecore/tables/data_config.h"
#include "localserver/commands.h"
#include "localserver/message_server.h"
#include "localserver/world/holdings.h"
#include "network/msg_login.h"
#include "platform/stage.h"
#include "platform/sys/files.h"

#include <filesystem>

namespace kx {

// A fixture that calls the local server's handlers directly, without sockets or a client, to test its rules.
class InWorld : public testing::Test, protected StrictLog {
protected:
    explicit InWorld(int bots = 20) {
        setLogging(false);
        std::filesystem::remove_all(writableFolder());
        stage().setClock([this] { return now; });
        g_DataConfig.init();
        m_world.emplace(file, WorldOptions{.bots = bots});
        caller = newPlayer("玄德");
    }
    ~InWorld() override {
        // The clock's function holds a pointer to this fixture, so it has to go before the fixture
        // does.
        stage().setClock({});
        setLogging(true);
    }

    // Needs a live world. A derived fixture may call it in its member initializers, because this
    // base is complete by then.
    Caller newPlayer(const std::string& name) {
        Caller newcomer{.account = ++m_accounts, .server = 10001};
        granted(RS_Role_Create_Req{.AvatarId = 1, .HeadId = 1, .RoleName = name}, newcomer);
        return newcomer;
    }
    // The old world is destroyed before the new one opens the same file, so what a test finds
    // afterwards was stored there. The flag clockIsRight has no effect until this call hands it
    // over.
    void restart() {
        m_world.emplace(file, WorldOptions{.clockIsRight = [this] { return clockIsRight; }});
    }
    Role& role() { return caller.player(); }
    void give(const std::vector<Award>& awards) { commands::give(role().id(), awards); }
    std::int64_t held(EMoneyType type) { return held(EResourceType::Money, static_cast<int>(type)); }
    std::int64_t held(EResourceType type, int id) {
        std::int64_t count = 0;
        world().transact([&] { count = Holdings(role()).count(type, id); });
        return count;
    }

    // Returns the answer. A refusal fails the test.
    template<Request T> JsonDoc granted(const T& request) { return granted(request, caller); }
    template<Request T> JsonDoc granted(const T& request, Caller& who) {
        try {
            return *JsonDoc::parse(serve(request, who));
        } catch (const Refused& refused) {
            // GoogleTest reports the exception as a failure, and the rest of the test body is
            // skipped.
            throw std::runtime_error(str(recordName<T>(), toJson(request), " was refused with ", int(refused.code)));
        }
    }
    // Returns the error code, or nothing if the request is granted.
    template<Request T> std::optional<EErrorCode> refusal(const T& request) { return refusal(request, caller); }
    // A request that is granted takes full effect here too, so comparing with nullopt also
    // performs the action.
    template<Request T> std::optional<EErrorCode> refusal(const T& request, Caller& who) {
        try {
            serve(request, who);
            return {};
        } catch (const Refused& refused) {
            return refused.code;
        }
    }

    // The refusal of a price in this currency that is too high.
    static EErrorCode shortOf(EMoneyType type) {
        // The codes follow the currencies' numbers: currency 3 gives ShortOfMoney + 3.
        return EErrorCode(static_cast<int>(EErrorCode::ShortOfMoney) + static_cast<int>(type));
    }

    // Adding whole days keeps the hour at 16:00.
    double now = 1.8e9;  // a Friday, 16:00 on the server
    bool clockIsRight = true;
    std::string file = writableFolder() + "/world.db";
    Caller caller;
    std::optional<World> m_world;

private:
    template<Request T> static std::string serve(const T& request, Caller& who) {
        return serveRequest(messageId(&request), JsonDoc::parse(toJson(request))->root(), who);
    }

    std::int64_t m_accounts = 0;
};

}  // namespace kx
