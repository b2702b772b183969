#pragma once
#include "network/pending_requests.h"
#include "platform/record.h"

// A request is a struct of its fields under the message's name:
//
//     struct GS_Shop_Buy_Req { int ShopType = 0, ShopIndex = 0; };
//     REQUEST(GS_Shop_Buy_Req, ShopType, ShopIndex)
//
//     send(GS_Shop_Buy_Req{.ShopType = 2, .ShopIndex = i});
#define REQUEST(Type, ...)                  \
    RECORD(Type __VA_OPT__(, ) __VA_ARGS__) \
    constexpr ::kx::MSG_ID messageId(const Type*) { return ::kx::MSG_ID::Type; }

namespace kx {

template<class T>
concept Request = Record<T> && requires { messageId(static_cast<const T*>(nullptr)); };

template<Request T> inline constexpr MSG_ID messageOf = messageId(static_cast<const T*>(nullptr));

void sendMessage(MSG_ID, std::string_view record, Wish = Wish::Data);

// Signs the request and sends it to the server it is for. While the same request still awaits its answer, it is not
// sent again, so that a second tap never pays twice.
template<Request T> void send(const T& request, Wish wish = Wish::Data) {
    sendMessage(messageOf<T>, toJson(request), wish);
}

// Whether the game server has yet to answer a request of this kind.
template<Request T> bool isAwaited() { return g_PendingRequests.contains(messageOf<T>); }

}  // namespace kx
