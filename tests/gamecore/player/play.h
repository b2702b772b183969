#pragma once
#include "gamecore/player/holdings.h"
#include "gamecore/player/self_role.h"
#include "gamecore/tables/data_config.h"
#include "gamecore/tables/resources.h"

#include <gtest/gtest.h>

namespace kx {

// A player enters the game, with this snapshot.
inline void play(std::string_view snapshot) {
    std::string error;
    auto doc = JsonDoc::parse(snapshot, &error);
    ASSERT_TRUE(doc) << error;
    resetGameData(*doc, doc->root());
    g_GameStateMachine.leave();
    g_GameStateMachine.RegisterState(GameState_Main, std::make_unique<kxGameState>());
    g_GameStateMachine.setStateImmediate(GameState_Main);
    startParts(GameState_Main);
    g_Self.onAfterEnterGame();
}

// Loads the game's own tables and a player of level 60 who has passed chapter 24 and holds a million of every currency
// and item, but no heroes or equipment.
class PlayerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { g_DataConfig.init(); }
    void SetUp() override {
        std::string money, items;
        for (const Money& row : kxMoneyTable)
            money += str(money.empty() ? "" : ",", R"({"Id":)", row.id, R"(,"Count":1000000})");
        for (const Item& row : kxItemTable)
            items += str(items.empty() ? "" : ",", R"({"Id":)", row.id, R"(,"Count":1000000})");
        play(str(
            R"({"RoleBaseInfo":{"RoleId":7,"RoleName":"刘备","Level":60},"ForceInfo":{"LevelId":24008},"MoneyList":[)",
            money, R"(],"ItemList":[)", items, "]}"));
    }
    void TearDown() override { resetGameData(); }

    static void hold(EMoneyType type, std::int64_t count) {
        kMoneyHandler.change({std::make_shared<HeldMoney>(type, count)});
    }
    static void holdItem(int id, std::int64_t count) { kItemHandler.change({std::make_shared<HeldCount>(id, count)}); }
};

template<class T> std::shared_ptr<const T> held(T record) { return std::make_shared<T>(std::move(record)); }

}  // namespace kx
