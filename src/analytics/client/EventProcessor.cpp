#include "analytics/client/EventProcessor.h"

#include <stdexcept>

#include "analytics/batches/EventBatchCache.h"
#include "analytics/log/ConsoleLogger.h"
#include "analytics/wire/Utf16.h"
#include "saves/UniqueId.h"

static constexpr ConsoleLogger EventProcessorLog("EventProcessor");

EventProcessor::EventProcessor(const EventProcessorSettings& settings, EventBatchCache& cache, Origin origin)
    : _settings(settings),
      _cache(cache),
      _origin(std::move(origin)),
      _flusher([this](const std::stop_token& stop) { FlushCyclic(stop); }) {}

static void CheckId(const char* name, const std::string& id) {
    if (id.find_first_not_of(' ') == id.npos) throw std::invalid_argument(fmt::format("{} is null or empty", name));
    if (const std::size_t length = Utf16Length(id); length > EventProcessor::MaxUserIdLength)
        throw std::invalid_argument(
            fmt::format("{} exceeds max length: {} > {}", name, length, EventProcessor::MaxUserIdLength));
}

void EventProcessor::SetUserId(const std::string& userId, const std::string& userPseudoId) {
    CheckId("userId", userId);
    CheckId("userPseudoId", userPseudoId);
    const std::lock_guard lock(_batchLock);
    _userId = userId;
    _userPseudoId = userPseudoId;
}

void EventProcessor::SetAdvertisingId(const std::string& id, bool isLimitedAdTracking) {
    const std::lock_guard lock(_batchLock);
    _origin.device.AdvertisingId = id;
    _origin.device.IsLimitedAdTracking = isLimitedAdTracking;
}

EventBatchDto EventProcessor::OpenBatch(Instant now) const {
    return {.BatchId = NewUniqueId(),
            .UserId = _userId,
            .UserPseudoId = _userPseudoId,
            .CreatedDateTime = now,
            .Events = {},
            .Platform = _origin.platform,
            .Device = {},
            .App = _origin.app,
            .UserFirstTouch = _origin.userFirstTouch};
}

void EventProcessor::AddEvent(Event event) {
    const std::lock_guard lock(_batchLock);
    const EventBatchDto* last = _activeBatches.empty() ? nullptr : &_activeBatches.back();
    if (!last || last->Events.size() == MaxBatchEventCount || last->UserId != _userId ||
        last->UserPseudoId != _userPseudoId)
        _activeBatches.push_back(OpenBatch(event.Time));
    _activeBatches.back().Events.push_back(std::move(event));
}

void EventProcessor::Flush(const std::stop_token& stop) {
    std::vector<EventBatchDto> batches;
    {
        const std::lock_guard lock(_batchLock);
        batches = std::exchange(_activeBatches, {});
        for (EventBatchDto& batch : batches) batch.Device = _origin.device;
    }
    try {
        _cache.Save(batches, stop);
    } catch (const std::exception& failure) {
        EventProcessorLog.LogError("Failed to flush queue\n{}", failure.what());
    }
}

void EventProcessor::FlushCyclic(const std::stop_token& stop) {
    std::unique_lock lock(_flushLock);
    while (!stop.stop_requested()) {
        _asked.wait_for(lock, stop, _settings.CacheInterval, [this] { return _flushesAsked > _flushesDone; });
        const int asked = _flushesAsked;
        lock.unlock();
        Flush(stop);
        lock.lock();
        _flushesDone = asked;
        _done.notify_all();
    }
}

void EventProcessor::SyncFlushQueue() {
    std::unique_lock lock(_flushLock);
    const int mine = ++_flushesAsked;
    _asked.notify_one();
    _done.wait_for(lock, MaxSyncFlushWait, [&] { return _flushesDone >= mine; });
}
