#include "analytics/batches/EventBatchCache.h"

#include <fstream>
#include <system_error>

#include "analytics/log/ConsoleLogger.h"
#include "analytics/settings/TimeProvider.h"
#include "analytics/wire/EventBatch.h"
#include "analytics/wire/EventSerializer.h"

namespace fs = std::filesystem;

static constexpr ConsoleLogger EventBatchCacheLog("EventBatchCache");

std::string EventBatchCache::FormatFileName(Instant time, const std::string& id) {
    const auto day = std::chrono::floor<std::chrono::days>(time);
    const std::chrono::year_month_day date(day);
    const std::chrono::hh_mm_ss hour(std::chrono::floor<std::chrono::seconds>(time - day));
    return fmt::format("{:04}-{:02}-{:02}-{:02}-{:02}-{:02}_{}", static_cast<int>(date.year()),
                       static_cast<unsigned>(date.month()), static_cast<unsigned>(date.day()), hour.hours().count(),
                       hour.minutes().count(), hour.seconds().count(), id);
}

void EventBatchCache::Save(const std::vector<EventBatchDto>& batches, const std::stop_token& stop) {
    for (const EventBatchDto& batch : batches) {
        if (batch.Events.empty()) continue;
        if (stop.stop_requested()) return;
        const std::string bytes = EventSerializer::Serialize(batch);
        if (bytes.size() > MaxSerializedBatchSize) {
            EventBatchCacheLog.LogError("Event data exceeds max length: {} > {}", bytes.size(), MaxSerializedBatchSize);
            continue;
        }
        const std::lock_guard lock(_cacheLock);
        const std::string name = _settings.CacheDirectory / FormatFileName(batch.CreatedDateTime, batch.BatchId);
        Remember(name, bytes);
        if (_settings.CanDiskCache) Write(name, bytes);
    }
}

void EventBatchCache::Remember(const std::string& name, std::string bytes) {
    if (_memoryCache.size() + 1 >= _settings.MaxMemoryCacheBatches) _memoryCache.erase(_memoryCache.begin());
    _memoryCache[name] = std::move(bytes);
}

// Beside the folder first: whoever is killed meanwhile leaves no half of a batch in it. When the disk takes nothing,
// only the file is discarded: the batch is sent from memory.
void EventBatchCache::Write(const std::string& name, const std::string& bytes) {
    const fs::path part = _settings.CacheDirectory.string() + ".part";
    try {
        fs::create_directories(_settings.CacheDirectory);
        std::ofstream file(part, std::ios::binary);
        file.exceptions(std::ios::failbit | std::ios::badbit);
        file << bytes;
        file.close();
        fs::rename(part, name);
    } catch (const std::system_error& failure) {
        std::error_code isMissing;
        fs::remove(part, isMissing); // it would take room where there is none
        EventBatchCacheLog.LogError("Failed to serialize and save events for batch, discarded\n{}", failure.what());
    }
}

std::optional<EventBatchCache::StoredBatch> EventBatchCache::GetNext() {
    const std::lock_guard lock(_cacheLock);
    if (!_memoryCache.empty()) return StoredBatch{_memoryCache.begin()->first, _memoryCache.begin()->second};
    if (!_settings.CanDiskCache) return {};
    std::error_code isMissing;
    for (const fs::directory_entry& file : fs::directory_iterator(_settings.CacheDirectory, isMissing))
        if (!_unremoved.contains(file.path()))
            if (auto batch = Read(file.path())) return batch;
    return {};
}

// A damaged file would be refused for days and hold up all others. The cleanup takes it away some day.
std::optional<EventBatchCache::StoredBatch> EventBatchCache::Read(const fs::path& file) {
    std::ifstream from(file, std::ios::binary);
    std::string bytes(std::istreambuf_iterator<char>(from), {});
    if (!EventSerializer::IsWhole(bytes)) return {};
    Remember(file, bytes);
    return StoredBatch{file, std::move(bytes)};
}

void EventBatchCache::MarkSent(const std::string& name) {
    const std::lock_guard lock(_cacheLock);
    _memoryCache.erase(name);
    std::error_code failure;
    if (_settings.CanDiskCache) fs::remove(name, failure);
    if (!failure) return;
    EventBatchCacheLog.LogError("Failed to remove: {}\n{}", name, failure.message());
    _unremoved.insert(name);
}

void EventBatchCache::Cleanup() {
    if (!_settings.CanDiskCache || !fs::exists(_settings.CacheDirectory)) return;
    try {
        const std::string cutoff = FormatFileName(_time.UtcNow() - _settings.DiskCacheLifetime, "any");
        std::map<std::string, std::uintmax_t> kept; // sizes by name: the oldest comes first
        std::uintmax_t total = 0;
        for (const fs::directory_entry& file : fs::directory_iterator(_settings.CacheDirectory)) {
            const std::string name = file.path().filename();
            if (name < cutoff)
                MarkSent(file.path());
            else
                total += kept[name] = file.file_size();
        }
        if (total < _settings.MaxDiskCacheSize) return;
        for (const auto& [name, size] : kept) {
            if (total < _settings.MaxDiskCacheSize * 9 / 10) return;
            MarkSent(_settings.CacheDirectory / name);
            total -= size;
        }
    } catch (const std::system_error& failure) {
        EventBatchCacheLog.LogError("Disk cache cleanup failed\n{}", failure.what());
    }
}
