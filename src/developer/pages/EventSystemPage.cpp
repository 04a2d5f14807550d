#include <spdlog/spdlog.h>

#include <memory>

#include "core/systems/ParkSession.h"
#include "developer/AdvancedDebugSystem.h"
#include "developer/DebugAction.h"
#include "engine/scene/Scene.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

// Takes the screen for a moment, before everything else that waits for it.
class DebugEvent : public QueuedEvent<AdvancedDebugSystem, Scene*> {
public:
    DebugEvent(AdvancedDebugSystem& holder, Scene& park) : QueuedEvent(&holder, &park, {"Debug", 1000}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        spdlog::info("started");
        _eventData->tasks.Start("debug event", _eventData->container.Get<ParkSession>().Token(), Pass());
    }

private:
    Task<> Pass() {
        co_await Seconds{2};
        spdlog::info("ended");
        InvokeEnded();
    }
};

void AddHighPriorityEvent(Container& park) {
    spdlog::info("added");
    park.Get<QueuedEventsController>().AddEvent(
        std::make_shared<DebugEvent>(park.Get<AdvancedDebugSystem>(), park.Get<Scene>()));
}

const DebugPage eventSystemPage("EventSystem", {{"AddHighPriorityEvent", AddHighPriorityEvent}});

} // namespace
