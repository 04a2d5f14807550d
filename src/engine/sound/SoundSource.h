#pragma once
#include "engine/sound/SoundClip.h"

class Speaker;

// Whoever makes noises: as many at once as it likes.
class SoundSource {
public:
    explicit SoundSource(Speaker& speaker) : _speaker(speaker) {}
    ~SoundSource() { Stop(); }
    SoundSource(const SoundSource&) = delete;

    void PlayOnce(const SoundClip& clip, float volume);   // 0 to 1
    void PlayLooped(const SoundClip& clip, float volume); // in place of all that it played
    void Stop();
    void SetMuted(bool on); // what plays goes on unheard

private:
    Speaker& _speaker;
    bool _isMuted = false;
};
