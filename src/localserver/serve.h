#pragma once
#include "gamecore/error_code.h"
#include "gamecore/player/game_data.h"
#include "localserver/accounts.h"
#include "localserver/stand_in.h"
#include "network/envelope.h"
#include "network/request.h"

#include <functional>

// What the stand-in servers answer to a request stands in a file of its feature below game/:
//
//     SERVE(GS_Reset_HeadId_Req) {
//         auto& role = caller.player().record<RoleBaseInfo>();
//         role.HeadId = request.HeadId;
//         return Reply().add(role);
//     }
//
// The answer is the "_Ack" of the same name. `throw Refused{code}` answers with an error instead.
#define SERVE(Request)                                                                                                \
    static ::kx::Reply serve(::kx::Caller& caller, const Request& request);                                           \
    static const ::kx::ServeRow serve_##Request(::kx::MSG_ID::Request, [](::kx::Caller& caller, ::kx::JsonView msg) { \
        Request request;                                                                                              \
        readJson(msg, request);                                                                                       \
        return serve(caller, request);                                                                                \
    });                                                                                                               \
    static ::kx::Reply serve([[maybe_unused]] ::kx::Caller& caller, [[maybe_unused]] const Request& request)

namespace kx {

// The player's state on one server: the records of the snapshot, kept under their names.
class Role {
public:
    Role(Store& store, int server, std::int64_t guid);

    bool exists() const { return !m_records.empty(); }
    // To read and change; what was changed is written down when the request is done.
    template<class T> T& record();
    void create(JsonView snapshot);  // from the snapshot that every role starts with
    std::string snapshot();          // as JSON
    void save();
    void undo();  // what was changed since

private:
    struct Record {
        std::string json;             // as stored
        std::shared_ptr<void> value;  // since it was asked for
        std::string (*write)(const void*) = nullptr;
        std::string text() const { return value ? write(value.get()) : json; }
    };

    Store& m_store;
    std::string m_key;
    std::map<std::string, Record, std::less<>> m_records;
};

// Who asks.
struct Caller {
    Accounts& accounts;
    int gatePort = 0;                  // of the game server
    std::optional<Account> account{};  // once logged in to the game, and so the others
    int server = 0;
    std::optional<Role> role{};

    // The same player over another connection.
    std::function<bool(std::int64_t guid, int server)> isOnline{};
    std::function<void(std::int64_t guid, int server)> kick{};

    // Refuse who has no ticket, and who is not in the game with a role.
    Account admitted(std::int64_t guid, const std::string& ticket) const;
    Role& player();
    void leave();
};

struct Refused {
    EErrorCode code;
};

// The fields of an answer.
class Reply {
public:
    template<class T> Reply& add(std::string_view name, const T& value) { return addJson(name, toJson(value)); }
    template<Record T> Reply& add(const T& record) { return add(recordName<T>(), record); }
    Reply& addJson(std::string_view name, std::string_view json);
    std::string json() const { return m_fields + '}'; }

private:
    std::string m_fields = "{";
};

class ServeRow {
public:
    ServeRow(MSG_ID, std::function<Reply(Caller&, JsonView)>);
};

// The two servers that are spoken to in signed envelopes.
class MessageServer : public StandIn {
public:
    MessageServer(Accounts& accounts, const std::string& secret) : m_accounts(accounts), m_secret(secret) {}

protected:
    std::string answer(const Message& request, Caller&);
    std::string pack(MSG_ID id, std::string_view record) { return packFrame(id, record, ++m_seq, m_secret); }

    Accounts& m_accounts;
    const std::string& m_secret;

private:
    int m_seq = 0;
};

GameEnv environment();

template<class T> T& Role::record() {
    Record& entry = m_records[std::string(recordName<T>())];
    if (!entry.value) {
        auto value = std::make_shared<T>();
        if (auto doc = JsonDoc::parse(entry.json)) readJson(doc->root(), *value);
        entry.value = std::move(value);
        entry.write = [](const void* record) { return toJson(*static_cast<const T*>(record)); };
    }
    return *static_cast<T*>(entry.value.get());
}

}  // namespace kx
