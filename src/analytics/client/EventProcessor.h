#pragma once
#include <condition_variable>
#include <mutex>
#include <stop_token>
#include <string>
#include <thread>
#include <vector>

#include "analytics/settings/EventProcessorSettings.h"
#include "analytics/wire/EventBatch.h"

class EventBatchCache;

// Gathers events in batches of ten, and hands them to the cache every few seconds on a thread of its own.
class EventProcessor {
public:
    static constexpr std::size_t MaxBatchEventCount = 10;
    static constexpr std::size_t MaxUserIdLength = 64;         // of both ids
    static constexpr std::chrono::seconds MaxSyncFlushWait{1}; // the game stands still meanwhile

    // Where events come from: each batch tells it.
    struct Origin {
        std::string platform;
        DeviceInfo device;
        AppInfo app;
        Instant userFirstTouch;
    };
    EventProcessor(const EventProcessorSettings& settings, EventBatchCache& cache, Origin origin);

    void SetUserId(const std::string& userId, const std::string& userPseudoId); // for the events that follow
    void SetAdvertisingId(const std::string& id, bool isLimitedAdTracking);     // for all that isn't in the cache yet
    void AddEvent(Event event);
    void SyncFlushQueue(); // what there is goes to the cache now; waits a second at most

private:
    EventBatchDto OpenBatch(Instant now) const;
    void FlushCyclic(const std::stop_token& stop);
    void Flush(const std::stop_token& stop);

    const EventProcessorSettings& _settings;
    EventBatchCache& _cache;

    std::mutex _batchLock; // of these
    Origin _origin;
    std::string _userId, _userPseudoId;
    std::vector<EventBatchDto> _activeBatches;

    std::mutex _flushLock; // of the two counts
    int _flushesAsked = 0, _flushesDone = 0;
    std::condition_variable_any _asked, _done;
    std::jthread _flusher; // ends before all that it uses
};
