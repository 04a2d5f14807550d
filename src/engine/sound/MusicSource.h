#pragma once
#include "engine/sound/SoundClip.h"

class Speaker;

// Plays one piece of music, round and round. The speaker has room for one of these at a time.
class MusicSource {
public:
    explicit MusicSource(Speaker& speaker) : _speaker(speaker) {}
    ~MusicSource() { Stop(); }
    MusicSource(const MusicSource&) = delete;

    void Play(const SoundClip& clip); // from its beginning
    void Stop();
    void SetVolume(float volume); // kept within 0 to 1
    void SetMuted(bool on);       // goes on unheard

    const SoundClip& Clip() const { return _clip; }
    float Volume() const { return _volume; }
    bool IsPlaying() const { return _isPlaying; } // also unheard
    bool IsMuted() const { return _isMuted; }

private:
    void ShowVolume() const;

    Speaker& _speaker;
    SoundClip _clip;
    float _volume = 1;
    bool _isPlaying = false, _isMuted = false;
};
