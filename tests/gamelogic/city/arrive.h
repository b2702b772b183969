#pragma once
#include "gamelogic/city/openers.h"
#include "network/answer.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"
#include "platform/sys/data_file.h"
#include "platform/text.h"

namespace kx {

// Into the city, where the server has told who walks there.
inline void arriveInCity() {
    showMain();
    std::string players = readJsonFile("../tests/gamelogic/city/walkers.json").root().compact();
    receiveFrame(
        packFrame(MSG_ID::GS_Friends_Recommend_Ack, str("{\"RecommendList\":", players, '}'), 2, g_Login.appsecret));
    g_WsMsgHandler.start();  // nobody waits for a reply any more
}

}  // namespace kx
