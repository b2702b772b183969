#pragma once
#include "gamelogic/city/openers.h"
#include "network/answer.h"
#include "network/login.h"
#include "network/ws_msg_handler.h"
#include "platform/sys/data_file.h"
#include "platform/text.h"

namespace kx {

// Opens the city and delivers a list of recommended players to walk in it.
inline void arriveInCity() {
    showMain();
    std::string players = readJsonFile("../tests/gamelogic/city/walkers.json").root().compact();
    receiveFrame(
        packFrame(MSG_ID::GS_Friends_Recommend_Ack, str("{\"RecommendList\":", players, '}'), 2, g_Login.appsecret));
    g_WsMsgHandler.start();  // ends the waiting circle
}

}  // namespace kx
