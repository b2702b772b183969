#include "localserver/message_server.h"

#include "localserver/mangle.h"
#include "platform/log.h"

namespace kx {
namespace {

// A client that has lost the answer to a fight's result sends the result again, and gets the same answer.
struct LastFightAnswer {
    static constexpr bool kServerOnly = true;
    MSG_ID Request{};
    std::string UUID, Answer;
};
RECORD(LastFightAnswer, Request, UUID, Answer)

std::string serveOnce(ServeRow::Handler serve, MSG_ID id, JsonView request, Caller& caller) {
    std::string fight = request["BattleResult"]["UUID"].text().value_or("");
    if (fight.empty()) return serve(caller, request).json();
    Role& role = caller.player();
    auto& last = role.record<LastFightAnswer>();
    if (last.Request == id && last.UUID == fight) role.sync(MSG_ID::GS_Game_Data_Req);  // the saved answer may be stale
    else last = {id, fight, serve(caller, request).json()};
    return last.Answer;
}

}  // namespace

std::string serveRequest(MSG_ID id, JsonView request, Caller& caller) {
    ServeRow::Handler serve = ServeRow::find(id);
    if (!serve) {
        echoWarning("nothing answers ", messageName(id));
        throw Refused{EErrorCode::NotSupported};
    }
    // The daily resets have their own transaction, so that they are kept even if the request is refused.
    world().transact([&] {
        if (Role* role = caller.role(); role && role->catchUp() && id != MSG_ID::RS_Role_Ready_Req)
            role->sync(MSG_ID::GS_Game_Data_Req);
    });
    std::string answer;
    world().transact([&] { answer = serveOnce(serve, id, request, caller); });
    return answer;
}

std::string MessageServer::answer(const Message& request, Caller& caller) {
    auto refuse = [&](EErrorCode code) {
        return pack(MSG_ID::ErrorCode_Ack, Reply().add("ReqMsgId", request.id).add("RetCode", code).json());
    };
    if (trouble.refusal) return refuse(EErrorCode(trouble.refusal));
    try {
        std::string fields = serveRequest(request.id, request.msg(), caller);
        if (trouble.nonsense == "mangled") fields = mangled(JsonDoc::parse(fields)->root());
        return pack(partnerOf(request.id, "_Ack"), fields);
    } catch (const Refused& refused) {
        return refuse(refused.code);
    } catch (const std::exception& error) {
        echoError(messageName(request.id), ": ", error.what());
        return refuse(EErrorCode::Failed);
    }
}

}  // namespace kx
