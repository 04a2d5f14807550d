#pragma once
#include <chrono>
#include <cstdint>
#include <filesystem>
#include <string>

// How the client works. Only the first three have no values that suit everybody.
struct EventProcessorSettings {
    std::string Address; // of the server
    std::string ApiKey;
    std::filesystem::path CacheDirectory; // of batches that the server doesn't have yet

    std::chrono::milliseconds CacheInterval{5'000}; // from one flush of new events to the next
    std::chrono::milliseconds SendInterval{6'000};
    std::chrono::milliseconds MinSendDelay{100}, MaxSendDelay{1'000}; // between two batches, by chance
    bool CanDiskCache = true;
    std::chrono::minutes DiskCacheCleanupInterval{5};
    std::chrono::hours DiskCacheLifetime{72};
    std::uintmax_t MaxDiskCacheSize = 10 * 1024 * 1024; // bytes
    std::size_t MaxMemoryCacheBatches = 100;
    std::chrono::minutes SessionTimeoutDuration{2}; // whoever was away longer begins a new session
};
