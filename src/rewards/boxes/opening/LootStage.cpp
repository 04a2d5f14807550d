#include "rewards/boxes/opening/LootStage.h"

#include "core/scenes/MSceneLoader.h"
#include "engine/content/Services.h"
#include "engine/reactive/Failure.h"
#include "engine/scene/Scene.h"
#include "ui/base/BaseUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<LootStage> lootStageKind;

void LootStage::Show(const Window& window, std::function<void()> open) {
    _turns.push_back({&window, std::move(open)});
    if (_needs->queuedEventsController.IsHeld()) return;
    _needs->queuedEventsController.Hold();
    _needs->scene.tasks.Start("show what was bought", _needs->scene.life.Token(), PlayTurns());
}

Task<> LootStage::PlayTurns() {
    while (!_turns.empty()) {
        while (!IsSeen()) co_await Frames{1};
        const Turn turn = std::move(_turns.front());
        _turns.pop_front();
        try {
            turn.open();
        } catch (const std::exception& failure) {
            LogFailure("what was bought", failure); // the queue must not wait for ever
        }
        while (!IsOver(*turn.window)) co_await Frames{1};
    }
    _needs->queuedEventsController.GoOn();
}

// An ad or a lesson that stops the time has the screen for itself.
bool LootStage::IsSeen() const {
    return _needs->baseUI.Owner().IsActive() && !_needs->mSceneLoader.IsChanging() && _needs->clock.TimeScale > 0;
}

// The next one comes while this one fades away.
bool LootStage::IsOver(const Window& shown) const {
    return !shown.IsOpened.Get() || (shown.IsFadingAway() && !_turns.empty() && _turns.front().window != &shown);
}
