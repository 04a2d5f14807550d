#pragma once
#include "core/audio/VibroEvent.h"
#include "engine/frame/Clock.h"
#include "platform/haptics/Haptics.h"

class CloudBootstrapPart;
class PrefsManager;
struct AudioConfig;

// Vibration, which the player feels. Haptics that come too soon after another are dropped, unless forced.
class MVibration {
public:
    MVibration(const AudioConfig& config, Haptics& haptics, PrefsManager& prefs, const Clock& clock,
               const CloudBootstrapPart& cloud);

    bool HapticEnabled() const { return _hapticEnabled; } // the player's switch, saved
    void SetHapticEnabled(bool on);

    void SetMinHapticInterval(float seconds) { _minHapticInterval = seconds; }
    void PlayVibro(VibroEvent type, bool force = false);
    void PlayVibro(HapticPreset preset, bool force);
    void VibrateHaptic(HapticPreset preset); // at once, however soon

private:
    void LoadData();

    const AudioConfig& _config;
    Haptics& _haptics;
    PrefsManager& _prefs;
    const Clock& _clock;
    bool _hapticEnabled = true;
    Instant _lastHapticTime;
    float _minHapticInterval = 0.1f; // seconds
    Subscriptions _lifetime;
};
