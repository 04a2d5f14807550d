#pragma once
#include "engine/motion/Tween.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"
#include "engine/sound/MusicSource.h"

class MSceneLoader;
class PrefsManager;
class Tweens;
struct AudioConfig;

// The background music, which follows the player from scene to scene.
class MBackMusic {
public:
    static constexpr float FadeOutTime = 0.3f, FadeInTime = 1, BaseVolume = 1; // seconds; 0 to 1

    explicit MBackMusic(Speaker& speaker) : _musicSource(speaker) {}

    Reactive<bool> MusicEnabled{false}; // the player's switch; saved once enabled

    void Enable(); // each time that a park begins
    void PlayMusic(const SoundClip& clip);
    void StopCurrentTrack();
    void ResumeCurrentTrack();

    const MusicSource& Source() const { return _musicSource; }

private:
    void FadeIn(const SoundClip& clip);
    Tween Fade(float to, float seconds);

    friend Container;
    struct Needs {
        const AudioConfig& audioConfig;
        const MSceneLoader& mSceneLoader;
        PrefsManager& prefsManager;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    MusicSource _musicSource;
    SoundClip _currentClip; // of the scene that the player is in
    Tween _musicTween;
    bool _isFadingOut = false;
    Subscriptions _enabled;
};
