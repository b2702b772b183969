/*
 * Speaks the game's protocol over a socket of its own, signed with the login's secret, and notes
 * the id of every frame that can be read.
 */
#pragma once
#include "network/envelope.h"
#include "network/login.h"
#include "network/msg_login.h"
#include "platform/net/websocket.h"

#include <gtest/gtest.h>

namespace kx {

// Another device with the same account.
struct Device {
    WebSocket socket;
    std::vector<MSG_ID> heard;
    int seq = 1;

    explicit Device(const std::string& address) {
        // Captures this, so a Device must stay where it was built.
        socket.onMessage = [this](const std::string& text) {
            Message message;
            ASSERT_EQ(readFrame(text, g_Login.appsecret, message), Refusal::None);
            heard.push_back(message.id);
        };
        socket.connect(address);
    }
    template<class T> void ask(const T& request) {
        socket.send(packFrame(messageId(&request), toJson(request), ++seq, g_Login.appsecret));
    }
};

}  // namespace kx
