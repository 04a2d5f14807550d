/*
 * Offers two checks: one sends a test event through the queue of screen events, the other
 * validates the remote calendar. For the first, the log should read added, started and, two
 * seconds later, ended; a long gap after "added" means that the queue held the event back. The
 * second logs either the fault or that there is none.
 */
#include <spdlog/spdlog.h>

#include <memory>

#include "config/remote/MRemoteConfig.h"
#include "core/systems/ParkSession.h"
#include "developer/AdvancedDebugSystem.h"
#include "developer/DebugAction.h"
#include "engine/scene/Scene.h"
#include "events/periods/CalendarConfig.h"
#include "ui/queue/QueuedEventsController.h"

namespace {

// Takes the screen for a moment, before everything else that waits for it.
class DebugEvent : public QueuedEvent<AdvancedDebugSystem, Scene*> {
public:
    DebugEvent(AdvancedDebugSystem& holder, Scene& park) : QueuedEvent(&holder, &park, {"Debug", 1000}) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        spdlog::info("started");
        // Play returns at once and the waiting is left to the task, which runs under the park
        // session's token.
        _eventData->tasks.Start("debug event", _eventData->container.Get<ParkSession>().Token(), Pass());
    }

private:
    // Uses the event again after the wait, so the event must still exist two seconds on.
    // InvokeEnded comes last, as it reports the end to whoever waits for it.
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

// Of the calendar that the studio has sent: while it has a fault, events live by the built-in one.
void CheckNewConfig(Container& park) {
    static const RemoteKey<std::string> key = RemoteKey<std::string>::Named("calendar_config");
    CalendarConfigJson calendar;
    const bool isRead = ReadRecord(std::string_view(key), park.Get<MRemoteConfig>().GetStringValue(key), calendar);
    // Fault is asked only of a calendar that was read; a failed read gets its own text, so an
    // empty string means that both steps passed.
    const std::string fault = isRead ? calendar.Fault() : "it can't be read";
    if (fault.empty())
        spdlog::info("Config is checked. No error was found");
    else
        spdlog::error(fault);
}

const DebugPage eventSystemPage("EventSystem",
                                {{"AddHighPriorityEvent", AddHighPriorityEvent}, {"CheckCalendar", CheckNewConfig}});

} // namespace
