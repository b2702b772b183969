#pragma once
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

struct Mix_Chunk;

namespace kx {

// One music track and the sound effects. Without a sound card, or before `open`, all functions return what they
// otherwise would, and nothing is heard.
class Sound {
public:
    bool open();
    void close();

    void playMusic(const std::string& path, bool loop = true);
    void stopMusic();
    void setMusicVolume(double volume);  // 0 to 1

    // Returns a unique id, or -1: muted, no such file, or the same path started less than
    // 0.125 s ago.
    int playEffect(const std::string& path, bool loop = false);
    void stopEffect(int id);
    void stopEffects();
    void muteEffects(bool mute);  // also ends those that play
    void preload(const std::string& path);

    // Called with the path of each track and effect that starts.
    void setListener(std::function<void(const std::string& path)> listener) { m_listener = std::move(listener); }

private:
    Mix_Chunk* chunk(const std::string& path);
    void started(const std::string& path) const {
        if (m_listener) m_listener(path);
    }

    bool m_open = false, m_muted = false;
    double m_musicVolume = 1;
    std::shared_ptr<void> m_music;  // a Mix_Music, a type that cannot be declared alike for all versions of the mixer
    std::map<std::string, Mix_Chunk*> m_chunks;  // null: cannot be played
    std::map<std::string, double> m_lastStart;
    std::vector<int> m_channels;  // the effect that plays on each, or did
    int m_lastId = 0;
    std::function<void(const std::string&)> m_listener;
};

Sound& sound();

}  // namespace kx
