#pragma once
#include <filesystem>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <stop_token>
#include <string>
#include <vector>

#include "analytics/settings/EventProcessorSettings.h"
#include "engine/frame/Clock.h"

class TimeProvider;
struct EventBatchDto;

// Keeps batches until the server has them: in memory and, for the next start, in a file each. Any thread may call.
class EventBatchCache {
public:
    static constexpr std::size_t MaxSerializedBatchSize = 10'240; // bytes; the server takes no larger ones

    EventBatchCache(const EventProcessorSettings& settings, const TimeProvider& time)
        : _settings(settings), _time(time) {}

    struct StoredBatch {
        std::string name, bytes;
    };
    void Save(const std::vector<EventBatchDto>& batches, const std::stop_token& stop);
    std::optional<StoredBatch> GetNext(); // the oldest; after a start, any
    void MarkSent(const std::string& name);
    void Cleanup(); // removes what is too old from the disk, and the oldest of what is too much

    static std::string FormatFileName(Instant time, const std::string& id); // "2024-03-05-14-07-09_" and the id

private:
    void Write(const std::string& name, const std::string& bytes);
    void Remember(const std::string& name, std::string bytes);
    std::optional<StoredBatch> Read(const std::filesystem::path& file);

    const EventProcessorSettings& _settings;
    const TimeProvider& _time;
    std::mutex _cacheLock;                           // of all below, and of the files
    std::map<std::string, std::string> _memoryCache; // bytes by the path of the file: the oldest comes first
    std::set<std::string> _unremoved;                // sent, but the disk doesn't let go of them
};
