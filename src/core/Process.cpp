/*
 * Builds what lives as long as the game and binds it into one container, from which scenes and
 * managers get it by type. The members are made in the order of the class, not of the list below.
 */
#include "core/Process.h"

#include "core/GameVersion.h"

Process::Process(const std::filesystem::path& assets)
    : speaker(assets / "sounds"),
      templates(assets, kinds),
      recipes(templates),
      animations(templates),
      animators(clock),
      texts(templates),
      tweens(clock),
      updates(clock, phases),
      scenes(clock, phases, container) {
    application.Version = GameVersion;
    container.Bind(clock);
    container.Bind(random);
    container.Bind(application);
    container.Bind(screen);
    container.Bind(touches);
    container.Bind(sights);
    container.Bind(speaker);
    // Bound twice, so that who asks for Haptics gets the device's.
    container.BindAs<Haptics>(container.Bind(haptics));
    container.Bind(services);
    container.Bind(templates);
    container.Bind(recipes);
    container.Bind(animations);
    container.Bind(animators);
    container.Bind(texts);
    container.Bind(tweens);
    container.Bind(infos);
    container.Bind(park);
    container.Bind(phases);
    container.Bind(scenes);
    container.Bind(updates);
    // Touches begin their step in the Events phase of each frame.
    phases.Add(Phase::Events, [this] { touches.BeginStep(); });
    container.Get<Tweens>(); // they move from now on
    container.Get<Animators>();
    // No handle is kept: speaker and application belong to the same Process.
    application.Paused.Subscribe([this](bool on) { speaker.Pause(on); }).ForGood();
}
