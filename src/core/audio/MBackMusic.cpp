/*
 * Keeps one music source playing the clip of the player's scene and fades between clips. A loaded
 * scene or the player's switch leads to PlayMusic, which starts, changes or brings back the music.
 * All fades share one tween, so a new one takes the place of the last.
 */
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

void MBackMusic::Enable() {
    _currentClip = _needs->audioConfig.music;
    // Enable runs again with each park; without this the handlers would pile up.
    _enabled.Clear();
    _enabled.Add(MusicEnabled.SubscribeChanges([this](bool on) {
        if (on) PlayMusic(_currentClip);
    }));
    _enabled.Add(_needs->mSceneLoader.SceneLoaded.Subscribe([this](SceneIndices scene) {
        // Bootstrap has no music of its own: what plays goes on, and the clip is kept.
        if (scene == SceneIndices::Bootstrap) return;
        _currentClip = scene == SceneIndices::Meta    ? _needs->audioConfig.musicMeta
                       : scene == SceneIndices::Event ? _needs->audioConfig.musicEvent
                                                      : _needs->audioConfig.music;
        PlayMusic(_currentClip);
    }));
    _enabled.Add(MusicEnabled.Subscribe([this](bool on) { _musicSource.SetMuted(!on); }));
    _enabled.Add(
        MusicEnabled.SubscribeChanges([this](bool on) { _needs->prefsManager.SetInt(PrefKeys::MusicEnabled, on); }));
    MusicEnabled.Set(_needs->prefsManager.GetInt(PrefKeys::MusicEnabled, 1) == 1);
}

void MBackMusic::PlayMusic(const SoundClip& clip) {
    if (!clip || !MusicEnabled.Get()) return;
    if (!_musicSource.IsPlaying()) {
        // From silence there is nothing to fade out, so the volume rises from 0 to 1 within a
        // second.
        _musicSource.SetVolume(0);
        FadeIn(clip);
    } else if (_musicSource.Clip() != clip) {
        // The new clip starts once the old one has faded, after 0.3 seconds.
        Fade(0, FadeOutTime).Then([this, clip] { FadeIn(clip); });
        // Must come after Fade, which clears the flag.
        _isFadingOut = true;
    } else if (_isFadingOut) { // the player came back before it was gone
        // The source still holds the old clip while it fades out, so a quick way from park to city
        // and back ends here and raises the volume again.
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
    _musicTween = _needs->tweens
                      .To([this] { return _musicSource.Volume(); },
                          [this](float volume) { _musicSource.SetVolume(volume); }, to, seconds)
                      .Unscaled();
    return _musicTween;
}

void MBackMusic::StopCurrentTrack() {
    // Goes first, as a running fade would go on setting the volume.
    _musicTween.Kill();
    _isFadingOut = false;
    _musicSource.SetVolume(0);
    _musicSource.Stop();
}

void MBackMusic::ResumeCurrentTrack() {
    if (_currentClip && !_musicSource.IsPlaying()) FadeIn(_currentClip);
}
