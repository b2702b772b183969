#pragma once
#include "network/message_id.h"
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

// Says whether the answer should show a window or only update the data. The last request of a message decides;
// AsBefore leaves the earlier wish in place.
enum class Wish { Data, Window, AsBefore };

void sendMessage(MSG_ID, std::string_view record, Wish = Wish::Data);
bool takeWish(MSG_ID request);  // Returns whether a window was wished for, and clears the wish.
void forgetWishes();

// Signs the request and sends it to the server it is for.
template<Request T> void send(const T& request, Wish wish = Wish::Data) {
    sendMessage(messageId(static_cast<const T*>(nullptr)), toJson(request), wish);
}

}  // namespace kx
