/*
 * Opens the mixer, loads recordings when they are first played and keeps them until the end.
 * Effects share a fixed number of channels, with a voice noted for each, while music has a stream
 * of its own. The whole mix passes through the limiter last.
 */
#include "engine/sound/Speaker.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <spdlog/spdlog.h>

#include "engine/sound/SoundClip.h"

void Speaker::Open() {
    if (_isOpen) return;
    static constexpr int Rate = 44100, Buffer = 1024; // samples; 23 ms until a touch is heard
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) {
        spdlog::warn("No sound: {}. The game plays on in silence.", SDL_GetError());
        return;
    }
    // The final 0 allows no other format, so the limiter can count on pairs of floats.
    if (Mix_OpenAudioDevice(Rate, AUDIO_F32SYS, 2, Buffer, nullptr, 0) != 0) {
        spdlog::warn("No sound: {}. The game plays on in silence.", Mix_GetError());
        // Undoes the start of the subsystem, so a later Open begins afresh.
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return;
    }
    _isOpen = true;
    // As many channels as _voices has entries, so a channel number is also an index there.
    Mix_AllocateChannels(Voices);
    // Called from the audio thread with the finished mix: 8192 bytes, for example, are 2048
    // floats, or 1024 pairs.
    Mix_SetPostMix(
        [](void* limiter, Uint8* samples, int bytes) {
            static_cast<Limiter*>(limiter)->Apply(
                {reinterpret_cast<float*>(samples), static_cast<std::size_t>(bytes) / sizeof(float)});
        },
        &_limiter);
}

Speaker::~Speaker() {
    if (!_isOpen) return;
    // The order matters: the callback lets go of the limiter, playing stops, and the recordings
    // are freed while the mixer is still open. Left to the members' own destructors, they would be
    // freed after it had closed.
    Mix_SetPostMix(nullptr, nullptr);
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    _effects.clear();
    _music.clear();
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Speaker::Pause(bool on) {
    if (!_isOpen) return;
    // Channel -1 means all channels but not the music, which needs its own call.
    on ? Mix_Pause(-1) : Mix_Resume(-1);
    on ? Mix_PauseMusic() : Mix_ResumeMusic();
}

void Speaker::Play(const SoundClip& clip, bool isLooped, bool isMuted, Voice voice) {
    if (!_isOpen) return;
    Mix_Chunk* effect = Effect(clip.name);
    const int channel = Mix_GroupAvailable(-1);
    if (!effect || channel < 0) return; // among so many others nobody misses it
    // ShowVolume reads this entry, and both come before playing so that the sound starts at its
    // own volume.
    _voices[static_cast<std::size_t>(channel)] = voice;
    ShowVolume(channel, isMuted);
    Mix_PlayChannel(channel, effect, isLooped ? -1 : 0);
}

void Speaker::ShowVolume(int channel, bool isMuted) const {
    const float volume = isMuted ? 0 : _voices[static_cast<std::size_t>(channel)].volume;
    Mix_Volume(channel, static_cast<int>(std::lround(volume * MIX_MAX_VOLUME)));
}

template <class Recording>
static Recording* Checked(Recording* loaded, const std::string& name) {
    if (!loaded) spdlog::warn("The sound '{}' can't be played: {}", name, Mix_GetError());
    return loaded;
}
Mix_Chunk* Speaker::Effect(const std::string& name) {
    // A recording that fails to load stays in the map as null, so it is tried and warned about
    // only once.
    const auto [effect, isNew] = _effects.try_emplace(name, nullptr, &Mix_FreeChunk);
    if (isNew) effect->second.reset(Checked(Mix_LoadWAV(FileOf(name).c_str()), name));
    return effect->second.get();
}
void Speaker::PlayMusic(const std::string& name) {
    const auto [music, isNew] = _music.try_emplace(name);
    if (isNew) music->second = {Checked(Mix_LoadMUS(FileOf(name).c_str()), name), &Mix_FreeMusic};
    if (music->second) Mix_PlayMusic(static_cast<Mix_Music*>(music->second.get()), -1);
}
