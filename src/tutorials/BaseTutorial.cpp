/*
 * Holds what lessons share: their subscriptions, their running parts, their arrow and the list of
 * what to give back. Hold adds to that list and puts the lesson under the guard's watch. End stops
 * everything and gives it back, whether the lesson, a closing window, a failed part or the guard
 * calls it; Dispose only forgets.
 */
#include "tutorials/BaseTutorial.h"

#include "engine/reactive/Failure.h"
#include "engine/scene/Scene.h"
#include "tutorials/LessonGuard.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/Window.h"
#include "ui/elements/UIArrow.h"

void BaseTutorial::Dispose() {
    Disposable.Clear();
    _held.clear();
}

void BaseTutorial::End() {
    // Goes first, so that nothing set off by the steps below, such as a window closing, calls End
    // again through EndWith or Run.
    Disposable.Clear();
    if (_parts) _parts->Cancel();
    _parts.reset();
    _mainTutorial.HideArrow(std::exchange(_arrow, nullptr));
    GiveBack();
}

void BaseTutorial::GiveBack() {
    _mainTutorial.Guard().Leave(*this);
    // The list is emptied before the first call, so each entry runs once, even if one of them
    // leads back here.
    for (auto held = std::exchange(_held, {}); !held.empty(); held.pop_back()) {
        // One failure is logged and the rest is still given back.
        try {
            held.back()();
        } catch (const std::exception& failure) {
            LogFailure("what a lesson gives back", failure);
        }
    }
}

bool BaseTutorial::IsPointing() const { return _arrow && _arrow->IsActive() && _arrow->HasTarget(); }

void BaseTutorial::Hold(std::function<void()> giveBack) {
    _held.push_back(std::move(giveBack));
    _mainTutorial.Guard().Watch(*this);
}

bool BaseTutorial::StaysOpen(const Window& window) { return window.IsOpened.Get() && !window.IsFadingAway(); }

void BaseTutorial::EndWith(const Window& window) {
    Disposable.Add(window.Closed1.SubscribeOnce([this] { End(); }));
}

void BaseTutorial::Run(std::string name, Task<> part) {
    Scene& scene = _mainTutorial.In();
    // All parts of a lesson share one source, so End cancels them together; after that the next
    // part gets a new one.
    if (!_parts) _parts.emplace(scene.life.Token());
    const StartedTask started = scene.tasks.Start(std::move(name), _parts->Token(), std::move(part));
    // A part may fail before Start returns, so its outcome is asked for before its end is
    // subscribed to.
    if (started.HowItWent() == TaskOutcome::Failed) return End();
    Disposable.Add(started.Ended().Subscribe([this](TaskOutcome outcome) {
        if (outcome == TaskOutcome::Failed) End();
    }));
}
