// The cost of a round trip between client and game server: signing, sending over loopback, verifying, answering, and
// running the answer's steps.
#include "gamecore/tables/data_config.h"
#include "localserver/local_servers.h"
#include "network/answer.h"
#include "network/login.h"
#include "network/net_url.h"
#include "platform/log.h"
#include "platform/net/websocket.h"
#include "platform/stage.h"

#include <benchmark/benchmark.h>

#include <filesystem>

using namespace kx;

namespace {

// The argument is how many requests are under way at once.
void Heartbeats(benchmark::State& state) {
    setLogging(false);
    std::string folder = std::filesystem::temp_directory_path() / "kx_bench_network";
    g_DataConfig.init();
    LocalServers servers(folder);
    ::setenv("KX_NETWORK", servers.settingsFile().c_str(), 1);
    g_Login.appsecret = loadNetUrl();
    WebSocket socket;
    std::int64_t answers = 0, seq = 1;
    socket.onMessage = [&](const std::string& text) {
        receiveFrame(text);
        ++answers;
    };
    socket.connect(servers.game.address("ws") + "/gate");
    while (socket.state() != WebSocket::Open) stage().frame();
    for (auto _ : state) {
        for (int i = 0; i < state.range(0); ++i)
            socket.send(packFrame(MSG_ID::HB_HeartBeat_Req, "{}", ++seq, g_Login.appsecret));
        while (answers < seq - 1) stage().frame();
    }
    state.SetItemsProcessed(answers * 2);
    std::filesystem::remove_all(folder);
}
BENCHMARK(Heartbeats)->Arg(1)->Arg(100)->Unit(benchmark::kMicrosecond);

// Loads a snapshot from the socket's text into the model. The argument is the number of heroes.
void Snapshot(benchmark::State& state) {
    std::string hero = R"({"HeroBaseInfo":{"HeroId":1,"TemplateId":2001,"Level":100},"AttrList":[)";
    for (int i = 1; i <= 15; ++i) hero += str(i > 1 ? "," : "", '[', i, ",1,", i * 1000, ']');
    hero += "]}";
    std::string msg = R"({"GameData":{"HeroList":[)";
    for (int i = 0; i < state.range(0); ++i) msg += (i ? "," : "") + hero;
    msg += "]}}";
    std::string frame = packFrame(MSG_ID::RS_Role_Ready_Ack, msg, 2, "secret");
    for (auto _ : state) {
        Message message;
        if (readFrame(frame, "secret", message) != Refusal::None) state.SkipWithError("refused");
    }
    state.SetBytesProcessed(state.iterations() * std::int64_t(frame.size()));
}
BENCHMARK(Snapshot)->Arg(10)->Arg(1000)->Unit(benchmark::kMicrosecond);

}  // namespace
