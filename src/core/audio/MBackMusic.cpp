#include "core/audio/MBackMusic.h"

#include "core/audio/AudioConfig.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> MusicEnabled{"MA_MusicEnabled"};
}

static const ServiceKind<MBackMusic> mBackMusicKind;

MBackMusic::MBackMusic(const AudioConfig& config, const MSceneLoader& mSceneLoader, PrefsManager& prefs, Tweens& tweens,
                       Speaker& speaker)
    : _config(config), _mSceneLoader(mSceneLoader), _prefs(prefs), _tweens(tweens), _musicSource(speaker) {}

void MBackMusic::Enable() {
    _currentClip = _config.music;
    _enabled.Clear();
    _enabled.Add(MusicEnabled.SubscribeChanges([this](bool on) {
        if (on) PlayMusic(_currentClip);
    }));
    _enabled.Add(_mSceneLoader.SceneLoaded.Subscribe([this](SceneIndices scene) {
        if (scene == SceneIndices::Bootstrap) return;
        _currentClip = scene == SceneIndices::Meta    ? _config.musicMeta
                       : scene == SceneIndices::Event ? _config.musicEvent
                                                      : _config.music;
        PlayMusic(_currentClip);
    }));
    _enabled.Add(MusicEnabled.Subscribe([this](bool on) { _musicSource.SetMuted(!on); }));
    _enabled.Add(MusicEnabled.SubscribeChanges([this](bool on) { _prefs.SetInt(PrefKeys::MusicEnabled, on); }));
    MusicEnabled.Set(_prefs.GetInt(PrefKeys::MusicEnabled, 1) == 1);
}

void MBackMusic::PlayMusic(const SoundClip& clip) {
    if (!clip || !MusicEnabled.Get()) return;
    if (!_musicSource.IsPlaying()) {
        _musicSource.SetVolume(0);
        FadeIn(clip);
    } else if (_musicSource.Clip() != clip) {
        Fade(0, FadeOutTime).Then([this, clip] { FadeIn(clip); });
        _isFadingOut = true;
    } else if (_isFadingOut) { // the player came back before it was gone
        Fade(BaseVolume, FadeInTime);
    }
}

// Also while the player has music off: it must be there when that changes.
void MBackMusic::FadeIn(const SoundClip& clip) {
    _musicSource.Play(clip);
    Fade(BaseVolume, FadeInTime);
}

Tween MBackMusic::Fade(float to, float seconds) {
    _musicTween.Kill();
    _isFadingOut = false;
    _musicTween = _tweens
                      .To([this] { return _musicSource.Volume(); },
                          [this](float volume) { _musicSource.SetVolume(volume); }, to, seconds)
                      .Unscaled();
    return _musicTween;
}

void MBackMusic::StopCurrentTrack() {
    _musicTween.Kill();
    _isFadingOut = false;
    _musicSource.SetVolume(0);
    _musicSource.Stop();
}

void MBackMusic::ResumeCurrentTrack() {
    if (_currentClip && !_musicSource.IsPlaying()) FadeIn(_currentClip);
}
