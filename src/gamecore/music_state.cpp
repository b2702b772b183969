/*
 * Picks a track on a timer and hands it to the audio. The login state has a fixed track. In the
 * main state the first visible row of kTracks decides, or the city track if no row is visible. In
 * other states the current music is left alone.
 */
#include "gamecore/music_state.h"

#include "gamecore/audio.h"
#include "gamecore/game_part.h"

#include <algorithm>

namespace kx {
namespace {

const GamePart kMusicState({.name = "g_MusicState",
                            .update = [](double frameTime) { g_MusicState.update(frameTime); }});

using namespace AudioDefine;
constexpr std::string_view kKeep;  // keeps the current track

// The first visible window in this list decides.
constexpr struct {
    // The order of the rows is their priority: with wndBalanceWin and wndCombat both visible,
    // BGM_FIGHT_BALANCE_WIN is chosen because its row comes first.
    std::string_view wnd, track;
} kTracks[] = {
    {"wndLoading", BGM_LOGIN},
    {"wndBar", BGM_PUB},
    {"wndForce", BGM_PUB},
    {"wndForceLevel", BGM_FIGHT_WARPATH},
    {"wndTrial", BGM_FIGHT_WARPATH},
    {"wndIdleForce", BGM_FIGHT_WARPATH},
    {"wndEmbattle", BGM_FIGHT_WARPATH},
    {"wndCampaignMap", BGM_CAMPAIGN},
    {"wndCampaign", BGM_CAMPAIGN},
    {"wndArena", BGM_CAMPAIGN},
    {"wndBalanceWin", BGM_FIGHT_BALANCE_WIN},
    {"wndBalanceLose", BGM_FIGHT_BALANCE_LOSE},
    {"wndGuideFirst", BGM_FIGHT},
    {"wndCombat", BGM_FIGHT},
    {"wndFormation", kKeep},
};

std::string_view track() {
    switch (g_GameStateMachine.getCurrStateId()) {
        case GameState_Login: return BGM_LOGIN;
        case GameState_Main: break;
        default: return kKeep;
    }
    auto row = std::ranges::find_if(
        kTracks, [](auto& row) { return g_MusicState.isWndVisible && g_MusicState.isWndVisible(row.wnd); });
    if (row == std::end(kTracks)) return BGM_CITY;
    std::string_view current = g_Audio.currentMusic();
    // Without this, the next tick would replace a cheer track with BGM_FIGHT while wndCombat is
    // still visible. It applies just when wndCombat is the deciding row, so a balance window still
    // changes the music.
    if (row->wnd == "wndCombat" && (current == BGM_FIGHT_CHEER_WIN || current == BGM_FIGHT_CHEER_LOSE)) return kKeep;
    return row->track;
}

}  // namespace

std::vector<std::string_view> musicWindows() {
    std::vector<std::string_view> names;
    for (auto& row : kTracks) names.push_back(row.wnd);
    return names;
}

void kxMusicState::update(double frameTime) {
    constexpr double kInterval = 0.2, kRounding = 1e-6;
    m_accumTime += frameTime;
    // Six frames of 1/30 s make up the interval, but their floating-point sum may fall just short
    // of 0.2. The tolerance keeps the tick from slipping to the seventh frame.
    if (m_accumTime < kInterval - kRounding) return;
    m_accumTime = 0;
    if (auto chosen = track(); chosen != kKeep) g_Audio.playMusic(chosen);
}

}  // namespace kx
