/*
 * Remembers the clip, volume and mute whether or not there is a device, and hands them to the
 * mixer only while the speaker is open.
 */
#include "engine/sound/MusicSource.h"

#include <SDL_mixer.h>

#include <algorithm>
#include <cmath>

#include "engine/sound/Speaker.h"

void MusicSource::Play(const SoundClip& clip) {
    _clip = clip;
    _isPlaying = true;
    if (!_speaker.IsOpen()) return;
    // Set before the music starts, so that its first moment isn't heard at an old volume.
    ShowVolume();
    _speaker.PlayMusic(clip.name);
}

void MusicSource::Stop() {
    // Only a source that was playing halts the mixer, so a second Stop does nothing.
    if (std::exchange(_isPlaying, false) && _speaker.IsOpen()) Mix_HaltMusic();
}

void MusicSource::SetVolume(float volume) {
    _volume = std::clamp(volume, 0.f, 1.f);
    ShowVolume();
}

void MusicSource::SetMuted(bool on) {
    _isMuted = on;
    ShowVolume();
}

void MusicSource::ShowVolume() const {
    if (_speaker.IsOpen()) Mix_VolumeMusic(_isMuted ? 0 : static_cast<int>(std::lround(_volume * MIX_MAX_VOLUME)));
}
