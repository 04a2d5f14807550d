#include "analytics/sending/BackgroundEventSender.h"

#include "analytics/batches/EventBatchCache.h"
#include "analytics/client/TimeProvider.h"
#include "analytics/log/ConsoleLogger.h"

static constexpr ConsoleLogger Log("BackgroundEventSender");

BackgroundEventSender::BackgroundEventSender(EventBatchCache& cache, const EventProcessorSettings& settings,
                                             const TimeProvider& time)
    : _cache(cache),
      _settings(settings),
      _time(time),
      _eventService(settings.Address, settings.ApiKey),
      _sender([this](const std::stop_token& stop) { SendCacheCyclic(stop); }) {}

BackgroundEventSender::~BackgroundEventSender() {
    _sender.request_stop();
    _eventService.Cancel();
}

void BackgroundEventSender::SendCacheCyclic(const std::stop_token& stop) {
    while (!stop.stop_requested()) {
        try {
            SendCache(stop);
        } catch (const std::exception& failure) {
            Log.LogError("Failed to send cache\n{}", failure.what());
        }
        Wait(_settings.SendInterval, stop);
    }
}

void BackgroundEventSender::SendCache(const std::stop_token& stop) {
    CleanupSometimes();
    std::uniform_int_distribution<std::int64_t> gap(_settings.MinSendDelay.count(), _settings.MaxSendDelay.count() - 1);
    for (auto batch = _cache.GetNext(); batch && !stop.stop_requested();) {
        if (!_eventService.ApplyBatch(batch->bytes)) return;
        _cache.MarkSent(batch->name);
        batch = _cache.GetNext();
        if (batch) Wait(std::chrono::milliseconds(gap(_random)), stop);
    }
}

void BackgroundEventSender::CleanupSometimes() {
    const Instant now = _time.UtcNow();
    if (now - _lastCacheCleanup <= _settings.DiskCacheCleanupInterval) return;
    _cache.Cleanup();
    _lastCacheCleanup = now;
}

void BackgroundEventSender::Wait(std::chrono::milliseconds time, const std::stop_token& stop) {
    std::unique_lock lock(_waitLock);
    _wait.wait_for(lock, stop, time, [] { return false; });
}
