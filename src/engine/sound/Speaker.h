#pragma once
#include <array>
#include <filesystem>
#include <map>
#include <memory>
#include <string>

#include "engine/sound/Limiter.h"

struct Mix_Chunk;
struct SoundClip;
class SoundSource;

// The audio device that sounds come out of, with the mixer of their voices. It stays closed until somebody opens it,
// and where there is none: the game plays on in silence, and whoever plays sounds needn't know.
class Speaker {
public:
    explicit Speaker(std::filesystem::path folder) : _folder(std::move(folder)) {}
    ~Speaker();
    Speaker(const Speaker&) = delete;

    void Open();
    bool IsOpen() const { return _isOpen; }
    void Pause(bool on); // everything, while the player is away

private:
    friend class SoundSource;
    friend class MusicSource;

    // One sound that is being played.
    struct Voice {
        const SoundSource* source = nullptr;
        float volume = 1;
    };
    static constexpr int Voices = 32;

    void Play(const SoundClip& clip, bool isLooped, bool isMuted, Voice voice);
    void ShowVolume(int channel, bool isMuted) const;
    Mix_Chunk* Effect(const std::string& name);
    void PlayMusic(const std::string& name); // again and again
    std::string FileOf(const std::string& name) const { return (_folder / (name + ".ogg")).string(); }

    std::filesystem::path _folder;
    bool _isOpen = false;
    std::array<Voice, Voices> _voices; // by the mixer's channel
    std::map<std::string, std::unique_ptr<Mix_Chunk, void (*)(Mix_Chunk*)>> _effects;
    std::map<std::string, std::shared_ptr<void>> _music; // the mixer changed the name of its type
    Limiter _limiter;
};
