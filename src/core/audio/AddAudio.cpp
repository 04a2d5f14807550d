/*
 * Sets up audio in two steps: once for the process, with config, music and vibration, and once for
 * each scene, with its own MAudio. Both share the one AudioConfig in the process's container, so
 * AddAudio must run before AddSceneAudio asks for it.
 */
#include "core/audio/AddAudio.h"

#include "core/Process.h"
#include "core/audio/AudioConfig.h"
#include "core/audio/MAudio.h"
#include "core/audio/MBackMusic.h"
#include "core/audio/MVibration.h"
#include "core/scenes/MSceneLoader.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/WidgetTouches.h"
#include "saves/PrefsManager.h"

static const DocumentKind audioKind("config/Audio", &ReadAs<AudioConfig>);

// Each button answers the finger, whatever sound its feature adds.
static void ClickUnderTheFinger(TouchTarget* pressed) {
    // Gives null for a target that isn't a button, and for none at all.
    const auto* button = dynamic_cast<Button*>(pressed);
    if (!button || !button->IsUsable()) return;
    Container& scene = button->In().container;
    // A scene without an MAudio stays silent.
    if (scene.Has<MAudio>()) scene.Get<MAudio>().PlaySound(AudioEvent::ClickUI);
}

void AddAudio(Process& process) {
    Container& container = process.container;
    PrefsManager& prefs = container.Get<PrefsManager>();
    auto& config = container.Make<AudioConfig>();
    // Fills the object in place, before the managers that are handed it are made.
    process.templates.ReadInto(config, "config/Audio");
    container.Make<MBackMusic>(config, container.Get<MSceneLoader>(), prefs, process.tweens, process.speaker);
    container.Make<MVibration>(config, process.haptics, prefs, process.clock);
    process.application.Paused.Subscribe([&speaker = process.speaker](bool on) { speaker.Pause(on); });
    if (container.Has<WidgetTouches>()) container.Get<WidgetTouches>().Pressed.Subscribe(&ClickUnderTheFinger);
}

// The MAudio lives in the scene's container, while the config, the saves and the speaker that it
// uses outlive it.
MAudio& AddSceneAudio(Process& process, Scene& scene) {
    Container& container = process.container;
    return scene.container.Make<MAudio>(container.Get<AudioConfig>(), container.Get<PrefsManager>(), process.speaker,
                                        process.random);
}
