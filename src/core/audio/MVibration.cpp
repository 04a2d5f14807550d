/*
 * Plays haptics if the player's switch is on. An event is turned into a preset by the config, and
 * the preset then passes a limit on how closely haptics may follow each other. VibrateHaptic skips
 * that limit.
 */
#include "core/audio/MVibration.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "core/audio/AudioConfig.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/CloudBootstrapPart.h"

namespace PrefKeys {
static const PrefKey<int> HapticEnabled{"VC_HapticEnabled"};
}

static const ServiceKind<MVibration> mVibrationKind;

MVibration::MVibration(const AudioConfig& config, Haptics& haptics, PrefsManager& prefs, const Clock& clock,
                       const CloudBootstrapPart& cloud)
    : _config(config), _haptics(haptics), _prefs(prefs), _clock(clock), _lastHapticTime(clock.Now()) {
    LoadData();
    // A game reloaded from the cloud may bring another value of the switch.
    _lifetime.Add(cloud.CloudGameReload.Subscribe([this] { LoadData(); }));
}

void MVibration::LoadData() { _hapticEnabled = _prefs.GetInt(PrefKeys::HapticEnabled, 1) == 1; }

void MVibration::SetHapticEnabled(bool on) {
    _hapticEnabled = on;
    _prefs.SetInt(PrefKeys::HapticEnabled, on);
}

void MVibration::PlayVibro(VibroEvent type, bool force) {
    const auto vibro = std::ranges::find(_config.vibro, type, &VibroSettings::type);
    if (vibro == _config.vibro.end())
        spdlog::warn("No vibro fx for type {}", NameOfTerm(type));
    else
        PlayVibro(vibro->impact, force);
}

void MVibration::PlayVibro(HapticPreset preset, bool force) {
    if (!_hapticEnabled) return;
    const Instant now = _clock.Now();
    const float passed = std::chrono::duration<float>(now - _lastHapticTime).count();
    const bool isClockSetBack = passed < 0;
    // With 0.1 seconds as the limit, a haptic 0.05 after the last is dropped and one 0.2 after it
    // plays. A clock set back gives a negative time, which would otherwise block haptics until the
    // clock had caught up.
    if (passed < _minHapticInterval && !isClockSetBack && !force) return;
    // Dropped haptics don't get here, so a quick series can't put off the next one forever.
    _lastHapticTime = now;
    _haptics.Play(preset);
}

void MVibration::VibrateHaptic(HapticPreset preset) {
    if (_hapticEnabled) _haptics.Play(preset);
}
