#pragma once
#include <boost/json.hpp>
#include <filesystem>
#include <functional>
#include <string>
#include <vector>

// tools/receive-events in a process of its own, as a studio runs it. What it keeps outlives it.
class EventServer {
public:
    explicit EventServer(const std::filesystem::path& folder)
        : _kept(folder / "events.jsonl"), _said(folder / "said") {}
    ~EventServer() { Kill(); }
    EventServer(const EventServer&) = delete;

    void Start(std::vector<std::string> options = {}); // always at the same address
    void Kill();
    void Freeze(bool on) const; // callers are heard and get no answer

    const std::string& Address() const { return _address; }
    int Refusals() const; // since it was started with an "--answer"
    std::vector<boost::json::object> Batches() const;
    std::vector<boost::json::object> Events() const;
    std::vector<boost::json::object> AwaitEvents(std::size_t count) const; // 20 seconds at most

private:
    std::filesystem::path _kept, _said;
    std::string _address;
    int _process = 0;
};

bool WaitFor(const std::function<bool()>& holds, double seconds = 20);
