#pragma once
#include "gamecore/tables/table.h"

namespace kx {

// A line of a dialogue. getRecords(talkId) gives the whole dialogue in the order of its turns.
struct TalkLine {
    int talkId = 0, turn = 0;
    int camp = 0;         // where the speaker stands: 0 hidden, 1 left, 2 right, others left of centre
    int avatarId = 0;     // 0: the player's own figure
    std::string npcName;  // "玩家" and "主角" stand for the player's name
    std::string desc;     // "玩家" too
};
RECORD(TalkLine, talkId, turn, camp, avatarId, npcName, desc)

extern Table<TalkLine> kxGuideTalkTable, kxForceTalkTable, kxIdleTalkTable, kxEventTalkTable;

}  // namespace kx
