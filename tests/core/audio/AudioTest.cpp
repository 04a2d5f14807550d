#include <SDL_mixer.h>
#include <gmock/gmock.h>
#include <stdlib.h>

#include <boost/describe/enumerators.hpp>

#include "core/audio/AudioConfig.h"
#include "core/audio/MAudio.h"
#include "core/audio/MBackMusic.h"
#include "core/audio/MVibration.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/content/Services.h"
#include "engine/widgets/Button.h"
#include "render/DriverLeaks.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "support/LogLines.h"
#include "support/SavedGame.h"
#include "support/Showing.h"

using testing::ElementsAre;

namespace {

struct AudioTest : testing::Test {
    SavedGame game;
    AudioConfig& config;
    MBackMusic& music;
    MSceneLoader& scenes;

    AudioTest()
        : config((AddInterface(*game.process), MakeServices(game.process->container, "config/Services"),
                  game.Get<AudioConfig>())),
          music(game.Get<MBackMusic>()),
          scenes(game.Get<MSceneLoader>()) {}

    const std::string& Track() const { return music.Source().Clip().name; }
    float Volume() const { return music.Source().Volume(); }
    MAudio& Audio() { return MakeService<MAudio>(game.process->scenes.Add("Main").container); }
};

// Plays into a device that nobody hears.
struct SoundingTest : AudioTest {
    DriverLeaks driverLeaks;
    SoundingTest() {
        setenv("SDL_AUDIODRIVER", "dummy", true);
        game.process->speaker.Open();
        unsetenv("SDL_AUDIODRIVER");
    }
};

struct FeltHaptics : Haptics {
    std::vector<HapticPreset> felt;
    void Play(HapticPreset preset) override { felt.push_back(preset); }
};

struct VibrationTest : AudioTest {
    FeltHaptics haptics;
    CloudBootstrapPart cloud;
    MVibration vibration{config, haptics, game.Prefs(), game.process->clock, cloud};
    VibrationTest() { Wait(0.1); }
    void Wait(double seconds) {
        game.process->clock.Shift(std::chrono::microseconds(std::lround(seconds * 1'000'000)));
    }
};

} // namespace

TEST_F(AudioTest, EveryKindHasItsSoundAndItsHaptic) {
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<AudioEvent>>([&](auto kind) {
        const auto sound = std::ranges::find(config.sounds, kind.value, &SoundSettings::type);
        EXPECT_TRUE(sound != config.sounds.end() && !sound->clip.empty()) << kind.name;
    });
    boost::mp11::mp_for_each<boost::describe::describe_enumerators<VibroEvent>>([&](auto kind) {
        EXPECT_EQ(std::ranges::count(config.vibro, kind.value, &VibroSettings::type), 1) << kind.name;
    });
}

TEST_F(AudioTest, MusicFollowsThePlayerToTheCity) {
    music.Enable();
    game.Run(1.1);
    ASSERT_EQ(Track(), config.music.name);
    ASSERT_EQ(Volume(), 1);

    scenes.SceneLoaded.Raise(SceneIndices::Meta);
    game.Run(0.2);
    EXPECT_EQ(Track(), config.music.name);
    EXPECT_LT(Volume(), 0.5f);
    game.Run(0.1 + 1. / 60);
    EXPECT_EQ(Track(), config.musicMeta.name);
    EXPECT_LT(Volume(), 0.1f);
    game.Run(0.9);
    EXPECT_LT(Volume(), 1);
    game.Run(0.1 + 1. / 60);
    EXPECT_EQ(Volume(), 1);
}

TEST_F(AudioTest, MusicOfTheSameSceneGoesOn) {
    music.Enable();
    game.Run(1.1);
    scenes.SceneLoaded.Raise(SceneIndices::Main);
    music.Enable();
    game.Run(0.1);
    EXPECT_EQ(Volume(), 1);
}

TEST_F(AudioTest, WhoTurnsBackAtOnceHearsTheSceneThatHeIsIn) {
    music.Enable();
    scenes.SceneLoaded.Raise(SceneIndices::Event); // before a note was heard
    game.Run(0.4);
    EXPECT_EQ(Track(), config.musicEvent.name);
    game.Run(1);
    scenes.SceneLoaded.Raise(SceneIndices::Main);
    game.Run(0.1);
    scenes.SceneLoaded.Raise(SceneIndices::Event);
    game.Run(1.1);
    EXPECT_EQ(Track(), config.musicEvent.name);
    EXPECT_EQ(Volume(), 1);
}

TEST_F(AudioTest, MusicThatWasOffComesBackWithTheSceneOfNow) {
    music.Enable();
    game.Run(1.1);
    music.MusicEnabled.Set(false);
    EXPECT_TRUE(music.Source().IsMuted());
    EXPECT_EQ(game.Prefs().GetInt("MA_MusicEnabled", 1), 0);
    scenes.SceneLoaded.Raise(SceneIndices::Meta);
    music.MusicEnabled.Set(true);
    game.Run(1.5);
    EXPECT_FALSE(music.Source().IsMuted());
    EXPECT_EQ(Track(), config.musicMeta.name);
    EXPECT_EQ(Volume(), 1);
}

TEST_F(AudioTest, WhoSwitchedMusicOffHearsNoneAtTheNextStart) {
    game.Prefs().SetInt("MA_MusicEnabled", 0);
    music.Enable();
    music.ResumeCurrentTrack();
    EXPECT_TRUE(music.Source().IsMuted());
}

TEST_F(AudioTest, StoppedMusicStaysStoppedUntilItIsResumed) {
    music.Enable();
    game.Run(0.5);
    music.StopCurrentTrack();
    game.Run(1);
    EXPECT_FALSE(music.Source().IsPlaying());
    EXPECT_EQ(Volume(), 0);
    music.ResumeCurrentTrack();
    game.Run(1.1);
    EXPECT_EQ(Track(), config.music.name);
    EXPECT_EQ(Volume(), 1);
}

TEST_F(AudioTest, WithoutADeviceTheGamePlaysOn) {
    DriverLeaks driverLeaks;
    const LogLines log;
    setenv("SDL_AUDIODRIVER", "none of these", true);
    game.process->speaker.Open();
    unsetenv("SDL_AUDIODRIVER");
    EXPECT_TRUE(log.Has("The game plays on in silence."));
    music.Enable();
    MAudio& audio = Audio();
    audio.Enable();
    audio.PlaySound(AudioEvent::GetMoney);
    game.Run(1.1);
    EXPECT_TRUE(music.Source().IsPlaying());
}

TEST_F(SoundingTest, EffectsPlayWhileTheSceneAndThePlayerWantThem) {
    MAudio& audio = Audio();
    audio.PlaySound(AudioEvent::BuildingStarUpgrade);
    EXPECT_EQ(Mix_Playing(-1), 0);

    audio.Enable();
    audio.PlaySound(AudioEvent::BuildingStarUpgrade);
    audio.PlaySound(AudioEvent::BuildingStarUpgrade);
    EXPECT_EQ(Mix_Playing(-1), 2);
    audio.Disable();
    EXPECT_EQ(Mix_Playing(-1), 0);

    audio.Enable(); // twice, as when the player comes back from the city
    audio.Enable();
    EXPECT_TRUE(audio.SoundEnabled.Get());
    audio.SoundEnabled.Set(false);
    EXPECT_EQ(game.Prefs().GetInt("MA_SoundEnabled", 1), 0);
    audio.PlaySound(AudioEvent::BuildingStarUpgrade);
    EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST_F(SoundingTest, ASoundPlaysAllOfItsClipsOrOneOfThem) {
    MAudio& audio = Audio();
    audio.Enable();
    SoundSettings sound{AudioEvent::GetGem, {{"Gem"}, {"Star"}, {"Loot"}}, 0.5f, false};
    audio.PlaySound(sound);
    EXPECT_EQ(Mix_Playing(-1), 1);
    EXPECT_EQ(Mix_Volume(0, -1), MIX_MAX_VOLUME / 2);
    sound.playAllSimultaneously = true;
    audio.PlaySound(sound);
    EXPECT_EQ(Mix_Playing(-1), 4);

    audio.Disable();
    audio.Enable();
    audio.PlayLoopedSound(sound);
    audio.PlayLoopedSound(sound);
    EXPECT_EQ(Mix_Playing(-1), 1);
}

TEST_F(SoundingTest, AKindWithoutASoundIsLogged) {
    const LogLines log;
    std::erase_if(config.sounds, [](const SoundSettings& sound) { return sound.type == AudioEvent::GetOrder; });
    MAudio& audio = Audio();
    audio.Enable();
    audio.PlaySound(AudioEvent::GetOrder);
    EXPECT_TRUE(log.Has("No audio fx for type GetOrder"));
}

TEST_F(VibrationTest, HapticsKeepTheirDistance) {
    vibration.PlayVibro(VibroEvent::Tap);
    Wait(0.05);
    vibration.PlayVibro(VibroEvent::Tap);
    EXPECT_EQ(haptics.felt.size(), 1u);
    Wait(0.05);
    vibration.PlayVibro(VibroEvent::Tap);
    EXPECT_EQ(haptics.felt.size(), 2u);
    Wait(0.05);
    vibration.PlayVibro(VibroEvent::Unpacking, true);
    Wait(0.05);
    vibration.PlayVibro(VibroEvent::Tap); // too soon after the forced one
    EXPECT_THAT(haptics.felt,
                ElementsAre(HapticPreset::LightImpact, HapticPreset::LightImpact, HapticPreset::MediumImpact));
    Wait(-3600);
    vibration.PlayVibro(VibroEvent::Tap);
    EXPECT_EQ(haptics.felt.size(), 4u);
}

TEST_F(VibrationTest, TheSwitchHoldsForAllAndComesWithTheSaves) {
    game.Prefs().SetInt("VC_HapticEnabled", 0); // by a copy from the cloud
    cloud.CloudGameReload.Raise();
    vibration.PlayVibro(VibroEvent::Tap, true);
    vibration.VibrateHaptic(HapticPreset::Success);
    EXPECT_TRUE(haptics.felt.empty());
    vibration.SetHapticEnabled(true);
    EXPECT_EQ(game.Prefs().GetInt("VC_HapticEnabled"), 1);
    vibration.VibrateHaptic(HapticPreset::Success);
    vibration.VibrateHaptic(HapticPreset::Success);
    EXPECT_EQ(haptics.felt.size(), 2u);

    const LogLines log;
    config.vibro.clear();
    vibration.PlayVibro(VibroEvent::BossFight);
    EXPECT_TRUE(log.Has("No vibro fx for type BossFight"));
}

TEST(ButtonSoundTest, AButtonAnswersTheFinger) {
    const DriverLeaks driverLeaks;
    const PassingFolder folder;
    Showing shown;
    AddSaves(shown.process, folder.path, false);
    MakeServices(shown.process.container, "config/Services");
    MakeService<MAudio>(shown.scene->container);
    shown.scene->container.Get<MAudio>();
    setenv("SDL_AUDIODRIVER", "dummy", true);
    shown.process.speaker.Open();
    unsetenv("SDL_AUDIODRIVER");
    auto& button = *shown.Put("widgets/Button", {0, 0}).Find<Button>();
    shown.Wait(0.1);

    shown.Touch(TouchPhase::Down, {0, 0});
    EXPECT_EQ(Mix_Playing(-1), 1);
    shown.Touch(TouchPhase::Up, {0, 0});
    button.SetInteractable(false);
    shown.Tap({0, 0});
    EXPECT_EQ(Mix_Playing(-1), 1);
}
