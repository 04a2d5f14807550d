#pragma once
#include <condition_variable>
#include <mutex>
#include <random>
#include <stop_token>
#include <string>
#include <thread>

#include "analytics/settings/EventProcessorSettings.h"
#include "analytics/transport/EventServiceClient.h"
#include "engine/frame/Clock.h"

class EventBatchCache;
class TimeProvider;

// Brings batches from the cache to the server, one at a time, on a thread of its own. One that the server doesn't take
// stays, and is the first of the next pass.
class BackgroundEventSender {
public:
    BackgroundEventSender(EventBatchCache& cache, const EventProcessorSettings& settings, const TimeProvider& time);
    ~BackgroundEventSender();

private:
    void SendCacheCyclic(const std::stop_token& stop);
    void SendCache(const std::stop_token& stop);
    bool Send(const std::string& batch, const std::stop_token& stop); // whether the server has it now
    void CleanupSometimes();
    void Wait(std::chrono::milliseconds time, const std::stop_token& stop);

    EventBatchCache& _cache;
    const EventProcessorSettings& _settings;
    const TimeProvider& _time;
    EventServiceClient _eventService;
    Instant _lastCacheCleanup{};
    std::minstd_rand _random{std::random_device{}()};
    std::mutex _waitLock;
    std::condition_variable_any _wait;
    std::jthread _sender; // ends before all that it uses
};
