/*
 * Runs the game loop over the scenes it owns. A step advances the clock once, then takes each
 * stage through all the scenes before the next stage begins, so no scene gets ahead of another.
 * Changes put off with AtStepEnd run last, when no loop over the scenes is under way.
 */
#include "engine/scene/Scenes.h"

#include <algorithm>

#include "engine/frame/Clock.h"

Scenes::~Scenes() {
    life.Cancel();
    tasks.Sweep();
    while (!_scenes.empty()) Remove(*_scenes.back());
}

// The callee must not add or remove scenes, since that would upset the iterators of this loop.
template <class Do>
void Scenes::Each(Do run) {
    for (const auto& scene : _scenes) run(*scene);
}

void Scenes::Run(Phase phase) {
    _phases.Run(phase);
    Each([&](Scene& s) { s.phases.Run(phase); });
}

// The order is a rule of the game: what begins to wait in a step goes on in the next at the earliest.
void Scenes::Step() {
    _clock.Advance();
    Each([](Scene& s) { s.BeginStep(); });
    Run(Phase::Events);
    Run(Phase::Physics);
    Each([](Scene& s) { s.RunStarts(); });
    Run(Phase::Walking);
    tasks.Step();
    Each([](Scene& s) { s.tasks.Step(); });
    Run(Phase::Updates);
    Each([](Scene& s) { s.RunUpdates(); });
    Each([](Scene& s) { s.routines.Step(); });
    Run(Phase::Motion);
    Each([](Scene& s) { s.RunCameras(); });
    Run(Phase::LateUpdates);
    Each([](Scene& s) { s.RunLateUpdates(); });
    Each([](Scene& s) { s.RunDestroys(); });
    // The list is swapped out first, so a change that asks for another one leaves this loop
    // intact; the new one runs at the end of the next step.
    for (const auto& change : std::exchange(_changes, {})) change();
}

Scene& Scenes::Add(std::string name, Scene* beside) {
    // The vector holds pointers, so the reference stays good when later scenes make it grow.
    return *_scenes.emplace_back(std::make_unique<Scene>(std::move(name), _clock, &_process, beside));
}

void Scenes::Remove(Scene& scene) {
    // Scenes beside this one go first, the latest before the others. Each call may erase several
    // entries, hence the second look at the size before indexing.
    for (std::size_t i = _scenes.size(); i-- > 0;)
        if (i < _scenes.size() && _scenes[i]->beside == &scene) Remove(*_scenes[i]);
    const auto place = std::find_if(_scenes.begin(), _scenes.end(), [&](const auto& s) { return s.get() == &scene; });
    // Taken out before the erase and destroyed on return, so whatever its end sets off finds a
    // list without an empty entry.
    const auto gone = std::move(*place); // ends with its objects still on no list
    _scenes.erase(place);
}

Scene* Scenes::Find(std::string_view name) const {
    for (const auto& scene : _scenes)
        if (scene->name == name) return scene.get();
    return nullptr;
}
