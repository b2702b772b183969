#pragma once
#include "platform/sys/sound.h"

#include <string_view>

namespace kx {

// The music tracks and the sounds of the interface.
namespace AudioDefine {
inline constexpr std::string_view BGM_CAMPAIGN = "audio/music/bgm_campaign.mp3";
inline constexpr std::string_view BGM_CITY = "audio/music/bgm_city.mp3";
inline constexpr std::string_view BGM_FIGHT = "audio/music/bgm_warpath.mp3";
inline constexpr std::string_view BGM_FIGHT_WARPATH = "audio/music/bgm_fight.mp3";
inline constexpr std::string_view BGM_FIGHT_BALANCE_LOSE = "audio/music/bgm_balance_lose.mp3";
inline constexpr std::string_view BGM_FIGHT_BALANCE_WIN = "audio/music/bgm_balance_win.mp3";
inline constexpr std::string_view BGM_FIGHT_CHEER_LOSE = "audio/music/bgm_cheer_lose.mp3";
inline constexpr std::string_view BGM_FIGHT_CHEER_WIN = "audio/music/bgm_cheer_win.mp3";
inline constexpr std::string_view BGM_LOGIN = "audio/music/bgm_login.mp3";
inline constexpr std::string_view BGM_PUB = "audio/music/bgm_bar.mp3";

inline constexpr std::string_view UI_AWARD = "audio/sound/ui_itemget.mp3";
inline constexpr std::string_view UI_BAR_OPEN = "audio/sound/rise_normal.mp3";
inline constexpr std::string_view UI_BATTLE_MPFULL = "audio/sound/ui_battle_mpfull.mp3";
inline constexpr std::string_view UI_CLICK = "audio/sound/ui_click.mp3";
inline constexpr std::string_view UI_EQUIP_UPGRADE = "audio/sound/ui_success.mp3";
inline constexpr std::string_view UI_HERO_SKILL = "audio/sound/ui_success.mp3";
inline constexpr std::string_view UI_HERO_STAR = "audio/sound/ui_herostar.mp3";
inline constexpr std::string_view UI_HERO_UPGRADE = "audio/sound/pub.mp3";
inline constexpr std::string_view UI_ITEM_GET = "audio/sound/ui_itemget.mp3";
inline constexpr std::string_view UI_NEWHERO = "audio/sound/ui_newhero.mp3";
inline constexpr std::string_view UI_NORMAL_UPGRADE = "audio/sound/pub_rise_normal.mp3";
inline constexpr std::string_view UI_TECH_UPGRADE = "audio/sound/pub.mp3";
}  // namespace AudioDefine

// A button with one of these tags plays its own sound in place of the usual click.
enum SoundTag { SOUNDTAG_NOSOUND = 10, SOUNDTAG_GUIDE, SOUNDTAG_FORMATION, SOUNDTAG_ENTERGAME, SOUNDTAG_STARTFIGHT };

// Preloads sounds one at a time, and pauses five seconds after the last one was queued.
class kxAudioPreLoad {
public:
    void addTask(std::string_view path);
    void preAvatar(int avatarId);  // queues the sounds of a figure's battle animations
    void preHero(int templateId);
    void stop() { m_working = false; }  // keeps the queue
    void update();

private:
    struct Task {
        std::string path;
        bool loaded = false;
    };
    std::vector<Task> m_tasks;
    bool m_working = false;
    double m_startTime = 0, m_lastTaskTime = 0;
};

// Plays music and sound effects, keeps the mute settings, and gives every button its click.
class kxAudioSystem {
public:
    void start();

    bool isMusicMute() const { return m_bMusicMute; }
    bool isSoundMute() const { return m_bSoundMute; }
    void setMusicMute(bool mute);  // tracks still change, at volume 0
    void setSoundMute(bool mute);

    // Does nothing while this track is the current one, even after one that plays only once has ended.
    void playMusic(std::string_view path);
    std::string_view currentMusic() const { return m_CurMusicName; }
    // Returns an id for stopSound(), or -1 when sound is muted, the file is missing or it was started a moment ago.
    int playSound(std::string_view path, bool loop = false);
    void stopSound(int id) { sound().stopEffect(id); }
    void stopAllSound() { sound().stopEffects(); }

    kxAudioPreLoad preLoadMgr;

private:
    bool m_bMusicMute = false, m_bSoundMute = false;
    std::string m_CurMusicName;
};
inline kxAudioSystem g_Audio;

}  // namespace kx
