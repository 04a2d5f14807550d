/*
 * Teaches a window either at the player's own visit or, when none came before a good moment,
 * through the queue.
 */
#include "tutorials/WindowTutorial.h"

#include "engine/scene/Scene.h"
#include "tutorials/TutorialSystem.h"
#include "ui/base/Window.h"

void WindowTutorial::TeachWhoComes(Window& window) {
    _window = window;
    _visits.Clear();
    _visits.Add(window.BaseOpened.Subscribe([this](Window*) { OnOpened(); }));
}

void WindowTutorial::OnOpened() {
    _wasThere = true;
    if (!CanTeachNow()) return; // next time
    // Dropped before teaching, so that opening the window again doesn't start the lesson twice;
    // Leave subscribes anew.
    _visits.Clear();
    TeachThere();
}

void WindowTutorial::Leave() {
    QueuedTutorial::Leave();
    TeachWhoComes(*_window);
}

void WindowTutorial::LeadThere(QueuedEventType type) {
    Scene& scene = _mainTutorial.In();
    scene.tasks.Start("lead to a window", scene.life.Token(), LeadInGoodTime(type));
}

Task<> WindowTutorial::LeadInGoodTime(QueuedEventType type) {
    co_await _mainTutorial.GoodMoment();
    if (_wasThere) co_return;
    _visits.Clear();
    AddEvent(type);
}
