/*
 * Plays one music track and many effects at once through SDL_mixer. A new track waits in `m_next`
 * until `update` finds the old one silent, so music changes only while someone keeps calling
 * `update`. An effect's path leads to its takes and these to loaded chunks; both are looked up
 * once and kept. `close` frees the chunks but leaves the takes and whose turn it is.
 */
#include "platform/sys/sound.h"

#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/files.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace kx {

namespace {
constexpr int CHANNELS = 64;
constexpr double EFFECT_VOLUME = 0.75;
constexpr double SAME_EFFECT_PAUSE = 0.125;
constexpr int MUSIC_FADE = 400;  // milliseconds
}  // namespace

Sound& sound() {
    static auto* one = new Sound;  // the mixer's thread may outlive static objects
    return *one;
}

bool Sound::open() {
    if (m_open) return true;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) != 0) {
        echoWarning("no sound: ", SDL_GetError());
        return false;
    }
    m_open = true;
    // Sized by what the mixer granted, so that every channel it returns fits. Ids start at 1,
    // hence 0 marks a channel not used yet.
    m_channels.assign(Mix_AllocateChannels(CHANNELS), 0);
    Mix_Volume(-1, int(MIX_MAX_VOLUME * EFFECT_VOLUME));
    setMusicVolume(m_musicVolume);
    return true;
}

void Sound::close() {
    if (!m_open) return;
    // Music and chunks must be freed while the mixer is still open.
    stopMusic();
    stopEffects();
    for (auto& [path, chunk] : m_chunks) Mix_FreeChunk(chunk);
    m_chunks.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    m_open = false;
}

void Sound::playMusic(const std::string& path, bool loop) {
    if (!fileExists(path)) {
        stopMusic();
        return echoWarning("no music at ", path);
    }
    // The listener hears of the track now, even if it must first wait for a fade.
    started(path);
    m_next = {path, loop};
    update();
}

void Sound::update() {
    if (!m_open || m_paused || !m_next) return;
    if (Mix_PlayingMusic()) {
        // The fade runs on by itself; later calls see it under way and just wait.
        if (Mix_FadingMusic() != MIX_FADING_OUT) Mix_FadeOutMusic(MUSIC_FADE);
        return;
    }
    Track track = *std::exchange(m_next, {});
    Mix_Music* music = Mix_LoadMUS(filePath(track.path).c_str());
    // This also frees the previous track, which has ended by now. The deleter is given here
    // because a void pointer cannot know it.
    m_music.reset(music, Mix_FreeMusic);
    if (!music || Mix_PlayMusic(music, track.loop ? -1 : 1) != 0)
        echoWarning("cannot play ", track.path, ": ", Mix_GetError());
}

void Sound::stopMusic() {
    m_next.reset();
    if (!m_music) return;
    Mix_HaltMusic();
    m_music.reset();
}

void Sound::setMusicVolume(double volume) {
    m_musicVolume = std::clamp(volume, 0.0, 1.0);
    if (m_open) Mix_VolumeMusic(int(MIX_MAX_VOLUME * m_musicVolume));
}

Mix_Chunk* Sound::chunk(const std::string& path) {
    // A failed load stays in the map as null, so it is reported once and not tried again.
    auto [place, added] = m_chunks.try_emplace(path, nullptr);
    if (added) {
        place->second = Mix_LoadWAV(filePath(path).c_str());
        if (!place->second) echoWarning("cannot play ", path, ": ", Mix_GetError());
    }
    return place->second;
}

Sound::Effect& Sound::effect(const std::string& path) {
    auto [place, added] = m_effects.try_emplace(path);
    auto& takes = place->second.takes;
    if (added) {
        // Without a dot, `rfind` gives npos, which becomes the length, and the number goes to the
        // end. The search for takes stops at the first gap: without blow-3.mp3, blow-4.mp3 is not
        // found.
        std::size_t dot = std::min(path.rfind('.'), path.size());
        auto take = [&](std::size_t number) { return str(path.substr(0, dot), '-', number, path.substr(dot)); };
        if (fileExists(path)) takes.push_back(path);
        else echoWarning("no sound at ", path);
        while (!takes.empty() && fileExists(take(takes.size() + 1))) takes.push_back(take(takes.size() + 1));
    }
    return place->second;
}

int Sound::playEffect(const std::string& path, bool loop) {
    if (m_muted || m_paused || path.empty()) return -1;
    double now = stage().frameStart();
    Effect& effect = this->effect(path);
    // Started at 10, the same effect is refused at 10.1 and plays again from 10.125. A negative
    // `lastStart` means there is nothing to wait for.
    if (effect.takes.empty() || (effect.lastStart >= 0 && now < effect.lastStart + SAME_EFFECT_PAUSE)) return -1;
    effect.lastStart = now;
    if (m_open) {
        Mix_Chunk* sound = chunk(effect.takes[effect.next++ % effect.takes.size()]);
        int channel = sound ? Mix_PlayChannel(-1, sound, loop ? -1 : 0) : -1;
        if (channel < 0) return -1;
        // The id is the one returned below; a failed start uses none up.
        m_channels[channel] = m_lastId + 1;
    }
    started(path);
    return ++m_lastId;
}

void Sound::stopEffect(int id) {
    for (std::size_t channel = 0; channel < m_channels.size(); ++channel) {
        // A later effect on the channel has overwritten the id, so an old id cannot stop it.
        if (m_channels[channel] == id && id > 0) Mix_HaltChannel(int(channel));
    }
}

void Sound::stopEffects() {
    // Lets the same effect start again at once.
    for (auto& [path, effect] : m_effects) effect.lastStart = -1;
    if (m_open) Mix_HaltChannel(-1);
}

void Sound::muteEffects(bool mute) {
    m_muted = mute;
    if (mute) stopEffects();
}

void Sound::pause(bool paused) {
    m_paused = paused;
    if (!m_open) return;
    if (paused) Mix_PauseMusic(), Mix_Pause(-1);
    else Mix_ResumeMusic(), Mix_Resume(-1);
}

void Sound::preload(const std::string& path) {
    if (!m_open || m_muted) return;
    for (const std::string& take : effect(path).takes) chunk(take);
}

}  // namespace kx
