#include "localserver/serve.h"

#include <unordered_map>

namespace kx {

static auto& rows() {  // a function, so that it exists before other files register
    static std::unordered_map<MSG_ID, ServeRow::Handler> all;
    return all;
}

ServeRow::ServeRow(MSG_ID id, Handler serve, std::source_location place) {
    claimName("the handler of message", std::to_string(static_cast<int>(id)), place);
    rows()[id] = serve;
}

ServeRow::Handler ServeRow::find(MSG_ID id) {
    auto row = rows().find(id);
    return row == rows().end() ? nullptr : row->second;
}

Role* Caller::role() const { return account ? world().findRole(account, server) : nullptr; }
Role& Caller::player() const { return existing(role(), EErrorCode::NotLoginGame); }

}  // namespace kx
