#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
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

    void playMusic(const std::string& path, bool loop = true);  // What plays is faded out first.
    void stopMusic();
    void setMusicVolume(double volume);  // 0 to 1
    void update();                       // lets the next track follow

    // Returns a unique id, or -1: muted, paused, no such file, or started less than 0.125 s ago. Further takes of a
    // sound, such as blow-2.mp3 and blow-3.mp3 beside blow.mp3, are played in turn.
    int playEffect(const std::string& path, bool loop = false);
    void stopEffect(int id);
    void stopEffects();
    void muteEffects(bool mute);  // also ends those that play
    void pause(bool paused);      // music and effects
    void preload(const std::string& path);

    // Called with the path of each track and effect that starts.
    void setListener(std::function<void(const std::string& path)> listener) { m_listener = std::move(listener); }

private:
    struct Track {
        std::string path;
        bool loop = true;
    };
    struct Effect {
        std::vector<std::string> takes;
        std::size_t next = 0;
        double lastStart = -1;
    };
    Effect& effect(const std::string& path);
    Mix_Chunk* chunk(const std::string& path);
    void started(const std::string& path) const {
        if (m_listener) m_listener(path);
    }

    bool m_open = false, m_muted = false, m_paused = false;
    double m_musicVolume = 1;
    std::shared_ptr<void> m_music;  // a Mix_Music, a type that cannot be declared alike for all versions of the mixer
    std::optional<Track> m_next;
    std::map<std::string, Mix_Chunk*> m_chunks;  // null: cannot be played
    std::map<std::string, Effect> m_effects;
    std::vector<int> m_channels;  // the effect that plays on each, or did
    int m_lastId = 0;
    std::function<void(const std::string&)> m_listener;
};

Sound& sound();

}  // namespace kx
