#pragma once
#include "core/audio/AudioEvent.h"
#include "engine/reactive/Reactive.h"
#include "engine/sound/SoundSource.h"

class PrefsManager;
class Random;
class Scene;
class WidgetTouches;
struct AudioConfig;
struct SoundSettings;

// Audio: the sound effects of one scene. They are heard while it is enabled and the player hasn't muted sounds.
class MAudio {
public:
    static constexpr bool IsPerScene = true;

    MAudio(const AudioConfig& config, PrefsManager& prefs, Speaker& speaker, Random& random);

    void Construct(const Scene& scene, WidgetTouches& touches); // and is enabled
    static constexpr auto Inject = &MAudio::Construct;

    Reactive<bool> SoundEnabled{false}; // the player's switch; saved while enabled

    void Enable();
    void Disable();

    void PlaySound(AudioEvent type);
    void PlaySound(const SoundSettings& sound);
    void PlayLoopedSound(const SoundSettings& sound);

private:
    const AudioConfig& _config;
    PrefsManager& _prefs;
    Random& _random;
    SoundSource _soundSource, _loopedSoundSource;
    bool _isEnabled = false;
    Subscriptions _onEnabledDisposable, _lifetime;
};
