#include "analytics/events/ProgressEvents.h"

#include <spdlog/fmt/fmt.h>

#include "analytics/attribution/AttributionWrapper.h"
#include "analytics/attribution/InstallReports.h"
#include "engine/frame/Clock.h"

ProgressEvents::ProgressEvents(EventQueue& queue) : EventGroup(queue) {}

void ProgressEvents::ReportLoading(const char* event) const {
    if (!_queue.surroundings) return;
    const Clock& clock = _queue.surroundings->clock;
    const auto unscaled = static_cast<float>(clock.UnscaledTime()); // begins with the process
    _queue.QueueEvent(event, {{"in_game_time", static_cast<float>(clock.GameTime())},
                              {"in_game_time_unscaled", unscaled},
                              {"realtime_since", unscaled}});
}

void ProgressEvents::OnLevelStart(int globalLevel) {
    _queue.QueueEvent("level_started", {{"id", globalLevel}});
    if (!_queue.surroundings) return;
    const std::string name = fmt::format("level_{}_start", globalLevel);
    _queue.surroundings->installReports.SendAttributionEvent(name);
    _queue.surroundings->attributionWrapper.TrackEvent(name);
    if (globalLevel != 0) return;
    _queue.surroundings->installReports.SendAttributionEvent("tutorial start");
    _queue.surroundings->attributionWrapper.TrackEvent("tutorial_start");
}

void ProgressEvents::OnLevelFinish(int globalLevel) {
    _queue.QueueEvent("level_finished", {{"id", globalLevel}});
    if (!_queue.surroundings) return;
    const std::string name = fmt::format("level_{}_complete", globalLevel);
    _queue.surroundings->installReports.SendAttributionEvent(name);
    _queue.surroundings->attributionWrapper.TrackEvent(name);
    if (globalLevel == 0) _queue.surroundings->attributionWrapper.TrackEvent("tutorial_complete");
}

void ProgressEvents::LogTutorialStep(int number, EventText stepName, float timeFromLastStep) {
    _queue.QueueEvent(
        "tutorial_step",
        {{"step_name", std::string(stepName)}, {"step_number", number}, {"time_from_last_step", timeFromLastStep}});
}

void ProgressEvents::LogTutorialCompletion() const {
    if (_queue.surroundings) _queue.surroundings->installReports.SendAttributionEvent("tutorial completed");
}
