#include "analytics/sending/BackgroundEventSender.h"

#include <algorithm>
#include <cmath>

#include "analytics/batches/EventBatchCache.h"
#include "analytics/log/ConsoleLogger.h"
#include "analytics/settings/TimeProvider.h"

static constexpr ConsoleLogger BackgroundEventSenderLog("BackgroundEventSender");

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
            BackgroundEventSenderLog.LogError("Failed to send cache\n{}", failure.what());
        }
        Wait(_settings.SendInterval, stop);
    }
}

void BackgroundEventSender::SendCache(const std::stop_token& stop) {
    CleanupSometimes();
    std::uniform_int_distribution<std::int64_t> gap(_settings.MinSendDelay.count(), _settings.MaxSendDelay.count() - 1);
    for (auto batch = _cache.GetNext(); batch && !stop.stop_requested();) {
        if (!Send(batch->bytes, stop)) return;
        _cache.MarkSent(batch->name);
        batch = _cache.GetNext();
        if (batch) Wait(std::chrono::milliseconds(gap(_random)), stop);
    }
}

// A server that can't be reached may be there in a moment.
bool BackgroundEventSender::Send(const std::string& batch, const std::stop_token& stop) {
    static constexpr int MaxAttempts = 3;
    static constexpr double FirstBackoff = 500, LongestBackoff = 2'000, BackoffMultiplier = 1.2; // milliseconds
    for (int attempt = 1;; ++attempt) {
        const EventServiceClient::Answer answer = _eventService.ApplyBatch(batch);
        if (answer != EventServiceClient::Answer::Unavailable || attempt == MaxAttempts || stop.stop_requested())
            return answer == EventServiceClient::Answer::Accepted;
        const double longest = std::min(FirstBackoff * std::pow(BackoffMultiplier, attempt - 1), LongestBackoff);
        Wait(std::chrono::milliseconds(std::uniform_int_distribution(0, static_cast<int>(longest))(_random)), stop);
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
