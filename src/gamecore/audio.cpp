/*
 * Links the game to the sound device. The game part starts g_Audio, which restores the mute
 * settings and hooks into the buttons, and then drives the preload queue and the device on each
 * update. Sounds enter the queue by path or through the hero tables, and update() loads them one
 * by one with pauses between.
 */
#include "gamecore/audio.h"

#include "gamecore/config_keys.h"
#include "gamecore/game_part.h"
#include "gamecore/tables/hero_art.h"
#include "gamecore/tables/resources.h"
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/store.h"
#include "platform/ui/button.h"

#include <algorithm>

namespace kx {
namespace {

const GamePart kAudio({.name = "g_Audio",
                       .start = [] { g_Audio.start(); },
                       .update =
                           [](double) {
                               g_Audio.preLoadMgr.update();
                               sound().update();
                           }});

// The empty path is how a button stays silent: playSound() returns -1 for it without playing.
std::string_view clickSound(int tag) {
    switch (tag) {
        case SOUNDTAG_NOSOUND: return "";
        case SOUNDTAG_GUIDE: return "audio/sound/ui_click_guide.mp3";
        case SOUNDTAG_FORMATION: return "audio/sound/ui_click_formation.mp3";
        case SOUNDTAG_ENTERGAME:
        case SOUNDTAG_STARTFIGHT: return "audio/sound/ui_fight.mp3";
        default: return AudioDefine::UI_CLICK;
    }
}

void click(ButtonEvent event, const Button& button) {
    if (event == ButtonEvent::ReleaseInside || event == ButtonEvent::DragEnter)
        g_Audio.playSound(clickSound(button.soundTag));
}

}  // namespace

void kxAudioSystem::start() {
    // The setters bring the stored value to the device and write it back, so anything but "1" is
    // stored as "0".
    setMusicMute(store().get(CONFIG_KEY_SETTING_MUSICMUTE) == "1");
    setSoundMute(store().get(CONFIG_KEY_SETTING_SOUNDMUTE) == "1");
    Button::setHook(click);
}

void kxAudioSystem::setMusicMute(bool mute) {
    m_bMusicMute = mute;
    sound().setMusicVolume(mute ? 0 : 1);
    store().set(CONFIG_KEY_SETTING_MUSICMUTE, mute ? "1" : "0");
}

void kxAudioSystem::setSoundMute(bool mute) {
    m_bSoundMute = mute;
    sound().muteEffects(mute);
    store().set(CONFIG_KEY_SETTING_SOUNDMUTE, mute ? "1" : "0");
}

void kxAudioSystem::playMusic(std::string_view path) {
    using namespace AudioDefine;
    if (path == m_CurMusicName) return;
    m_CurMusicName = path;
    // These four tracks play once, all others loop.
    bool once = path == BGM_FIGHT_CHEER_WIN || path == BGM_FIGHT_CHEER_LOSE || path == BGM_FIGHT_BALANCE_WIN ||
                path == BGM_FIGHT_BALANCE_LOSE;
    sound().playMusic(m_CurMusicName, !once);
}

int kxAudioSystem::playSound(std::string_view path, bool loop) {
    return path.empty() ? -1 : sound().playEffect(std::string(path), loop);
}

void kxAudioPreLoad::addTask(std::string_view path) {
    // Loaded tasks stay in the list, so a sound is queued only once.
    if (path.empty() || g_Audio.isSoundMute() || std::ranges::find(m_tasks, path, &Task::path) != m_tasks.end()) return;
    m_tasks.push_back({std::string(path)});
    m_working = true;
    // Each new task restarts both clocks and also revives a stopped queue with what was left in
    // it.
    m_startTime = m_lastTaskTime = stage().frameStart();
}

void kxAudioPreLoad::preAvatar(int avatarId) {
    static constexpr std::string_view heard[] = {"run", "behit", "die", "skill0", "skill1", "skill2"};
    for (const HeroAvatarSound& row : kxHeroAvatarSoundTable.getSoundList(avatarId))
        if (std::ranges::find(heard, row.sequenceName) != std::end(heard)) addTask(row.sound);
}

void kxAudioPreLoad::preHero(int templateId) {
    if (const Hero* hero = kxHeroTable.getRecord(templateId)) preAvatar(hero->avatarId);
}

void kxAudioPreLoad::update() {
    constexpr double kPause = 0.25, kGiveUpAfter = 5;  // seconds
    double now = stage().frameStart();
    if (!m_working || now - m_lastTaskTime <= kPause) return;
    // Loads are more than 0.25 seconds apart, so fewer than 20 fit into the five seconds. The rest
    // wait until addTask() queues a new sound.
    if (now - m_startTime > kGiveUpAfter) return stop();
    m_lastTaskTime = now;
    // The first task not yet loaded is the oldest, so sounds load in the order they were queued.
    auto task = std::ranges::find(m_tasks, false, &Task::loaded);
    if (task == m_tasks.end()) return;
    sound().preload(task->path);
    task->loaded = true;
    echo("preload task ok: ", task->path);
}

}  // namespace kx
