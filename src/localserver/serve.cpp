#include "localserver/serve.h"

#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/crypto.h"

#include <unordered_map>

namespace kx {

namespace {

constexpr EErrorCode FAILED{30000}, NOT_SUPPORTED{30021};

std::unordered_map<MSG_ID, std::function<Reply(Caller&, JsonView)>>& rows() {  // there before the first row
    static std::unordered_map<MSG_ID, std::function<Reply(Caller&, JsonView)>> all;
    return all;
}

}  // namespace

Role::Role(Store& store, int server, std::int64_t guid) : m_store(store), m_key(str("role/", server, '/', guid, '/')) {
    const auto& all = store.all();
    for (auto entry = all.lower_bound(m_key); entry != all.end() && entry->first.starts_with(m_key); ++entry)
        m_records[entry->first.substr(m_key.size())].json = entry->second;
}

void Role::create(JsonView snapshot) {
    for (std::size_t i = 0; i < snapshot.size(); ++i)
        m_records[std::string(snapshot.name(i))].json = snapshot.at(i).compact();
}

std::string Role::snapshot() {
    Reply all;
    for (const auto& [name, record] : m_records) all.addJson(name, record.text());
    return all.json();
}

void Role::save() {
    Store::Entries entries;
    for (auto& [name, record] : m_records) entries[m_key + name] = record.json = record.text();
    m_store.set(entries);
}

void Role::undo() {
    for (auto& [name, record] : m_records) record.value.reset();
    std::erase_if(m_records, [](const auto& entry) { return entry.second.json.empty(); });
}

Reply& Reply::addJson(std::string_view name, std::string_view json) {
    m_fields += str(m_fields.size() > 1 ? "," : "", '"', name, "\":", json);
    return *this;
}

ServeRow::ServeRow(MSG_ID id, std::function<Reply(Caller&, JsonView)> serve) { rows()[id] = std::move(serve); }

Account Caller::admitted(std::int64_t guid, const std::string& ticket) const {
    auto found = accounts.byId(guid);
    if (!found || ticket.empty() || unseal(found->ticket) != ticket) throw Refused{EErrorCode::GameTicketError};
    return *found;
}

void Caller::leave() {
    account.reset();
    role.reset();
}

Role& Caller::player() {
    if (!role || !role->exists()) throw Refused{EErrorCode::NotLoginGame};
    return *role;
}

std::string MessageServer::answer(const Message& request, Caller& caller) {
    auto refuse = [&](EErrorCode code) {
        if (caller.role) caller.role->undo();
        return pack(MSG_ID::ErrorCode_Ack, Reply().add("ReqMsgId", int(request.id)).add("RetCode", code).json());
    };
    if (trouble.refusal) return refuse(EErrorCode(trouble.refusal));
    auto row = rows().find(request.id);
    if (row == rows().end()) {
        echoWarning("nothing answers ", messageName(request.id), " yet");
        return refuse(NOT_SUPPORTED);
    }
    try {
        Reply reply = row->second(caller, request.msg());
        if (caller.role) caller.role->save();
        return pack(partnerOf(request.id, "_Ack"), reply.json());
    } catch (const Refused& refused) {
        return refuse(refused.code);
    } catch (const std::exception& error) {
        echoError(messageName(request.id), ": ", error.what());
        return refuse(FAILED);
    }
}

GameEnv environment() { return {.ServTime = stage().now(), .TimeZone = 8}; }

}  // namespace kx
