/*
 * Plays through the speaker's shared voices, where each entry notes the source that started it;
 * stopping and muting search that table for this source.
 */
#include "engine/sound/SoundSource.h"

#include <SDL_mixer.h>

#include "engine/sound/Speaker.h"

void SoundSource::PlayOnce(const SoundClip& clip, float volume) {
    _speaker.Play(clip, false, _isMuted, {this, volume});
}
void SoundSource::PlayLooped(const SoundClip& clip, float volume) {
    Stop();
    _speaker.Play(clip, true, _isMuted, {this, volume});
}

// A voice keeps its source after its sound has ended, until its channel is used again. The
// destructor comes here too, so no entry is left pointing at a dead source.
void SoundSource::Stop() {
    for (int channel = 0; channel < Speaker::Voices; ++channel) {
        const SoundSource*& source = _speaker._voices[static_cast<std::size_t>(channel)].source;
        if (source != this) continue;
        source = nullptr;
        Mix_HaltChannel(channel);
    }
}

void SoundSource::SetMuted(bool on) {
    _isMuted = on;
    for (int channel = 0; channel < Speaker::Voices; ++channel)
        if (_speaker._voices[static_cast<std::size_t>(channel)].source == this) _speaker.ShowVolume(channel, on);
}
