#pragma once
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/frame/Tasks.h"
#include "engine/scene/Scene.h"

// All living scenes, and the game loop: steps that move all on by 1/60 s.
class Scenes {
public:
    // The phases, the container and the tasks here are the process's own, which outlive every scene.
    Scenes(Clock& clock, PhaseList& phases, Container& process)
        : tasks(clock), _clock(clock), _phases(phases), _process(process) {}
    ~Scenes();
    Tasks tasks;
    CancelSource life;

    void Step();

    // At once: from a task or handler of a scene, change scenes with AtStepEnd. One beside another finds what that has,
    // but for what is IsPerScene, and ends before it.
    Scene& Add(std::string name, Scene* beside = nullptr);
    void Remove(Scene& scene);
    Scene* Find(std::string_view name) const;
    const std::vector<std::unique_ptr<Scene>>& All() const { return _scenes; } // in order of loading

    // Runs once everything else of this step is done, in the order in which it was asked for.
    void AtStepEnd(std::function<void()> change) { _changes.push_back(std::move(change)); }

private:
    template <class Do>
    void Each(Do run);
    void Run(Phase phase);

    Clock& _clock;
    PhaseList& _phases;
    Container& _process;
    std::vector<std::unique_ptr<Scene>> _scenes;
    std::vector<std::function<void()>> _changes;
};
