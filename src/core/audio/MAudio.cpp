/*
 * Plays the sounds of one scene through two sources, one for single sounds and one for loops. A
 * press or a feature names an event, the config gives its clips and volume, and the player's
 * switch decides whether they are heard. Enable ties that switch to the sources and the saves, and
 * Disable unties it.
 */
#include "core/audio/MAudio.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "core/audio/AudioConfig.h"
#include "core/audio/ClickSound.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/WidgetTouches.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> SoundEnabled{"MA_SoundEnabled"};
}

static const ServiceKind<MAudio> mAudioKind;

MAudio::MAudio(const AudioConfig& config, PrefsManager& prefs, Speaker& speaker, Random& random)
    : _config(config), _prefs(prefs), _random(random), _soundSource(speaker), _loopedSoundSource(speaker) {}

// Each button answers the finger, whatever sound its feature adds.
void MAudio::Construct(const Scene& scene, WidgetTouches& touches) {
    // Presses may come from other scenes too, so the button's scene is compared; otherwise the
    // MAudio of each scene would answer the same press.
    _lifetime.Add(touches.Pressed.Subscribe([this, &scene](TouchTarget* pressed) {
        const auto* button = dynamic_cast<Button*>(pressed);
        if (!button || !button->IsUsable() || &button->In() != &scene) return;
        const auto* own = button->Owner().Find<ClickSound>();
        PlaySound(own ? own->_type : AudioEvent::ClickUI);
    }));
    Enable();
}

void MAudio::Enable() {
    _onEnabledDisposable.Clear(); // before the switch goes off, which nobody must take for the player's wish
    _isEnabled = true;
    // Starts from off, so that the saved value set at the end arrives as a change: with 1 saved,
    // or nothing, false turns to true and both sources are unmuted.
    SoundEnabled.Set(false);
    _onEnabledDisposable.Add(SoundEnabled.SubscribeChanges([this](bool on) {
        _soundSource.SetMuted(!on);
        _loopedSoundSource.SetMuted(!on);
    }));
    _onEnabledDisposable.Add(
        SoundEnabled.SubscribeChanges([this](bool on) { _prefs.SetInt(PrefKeys::SoundEnabled, on); }));
    SoundEnabled.Set(_prefs.GetInt(PrefKeys::SoundEnabled, 1) == 1);
}

void MAudio::Disable() {
    _isEnabled = false;
    _soundSource.Stop();
    _loopedSoundSource.Stop();
    // From here on a change of the switch is no longer saved.
    _onEnabledDisposable.Clear();
}

void MAudio::PlaySound(AudioEvent type) {
    if (!_isEnabled) return;
    // The first entry of the type wins; a second one with the same type is not reached.
    const auto sound = std::ranges::find(_config.sounds, type, &SoundSettings::type);
    if (sound == _config.sounds.end())
        spdlog::warn("No audio fx for type {}", NameOfTerm(type));
    else
        PlaySound(*sound);
}

void MAudio::PlaySound(const SoundSettings& sound) {
    if (sound.clip.empty() || !SoundEnabled.Get()) return;
    // With three clips and a volume of 0.5, either all three play at 0.5 each, or one of them
    // does.
    if (sound.playAllSimultaneously)
        for (const SoundClip& clip : sound.clip) _soundSource.PlayOnce(clip, sound.volume);
    else
        _soundSource.PlayOnce(_random.Pick("Sound", sound.clip), sound.volume);
}

void MAudio::PlayLoopedSound(const SoundSettings& sound) {
    if (sound.clip.empty() || !SoundEnabled.Get()) return;
    // A loop takes the first clip, whatever playAllSimultaneously says.
    _loopedSoundSource.PlayLooped(sound.clip.front(), sound.volume);
}
