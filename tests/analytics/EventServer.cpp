/*
 * Runs the event receiver as a child process and reads back what it wrote. Start sends the child's
 * output into one file and polls it until the first line tells the address. The events land in a
 * second file, which Batches, Events and AwaitEvents read anew at each call, so they can still be
 * read after Kill.
 */
#include "analytics/EventServer.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <stdexcept>
#include <thread>

bool WaitFor(const std::function<bool()>& holds, double seconds) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    while (!holds()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    return true;
}

void EventServer::Start(std::vector<std::string> options) {
    const std::string port = _address.empty() ? "0" : _address.substr(_address.rfind(':') + 1);
    options.insert(options.begin(),
                   {SPLASHVALE_SOURCE_TESTS "/../tools/receive-events", "--port", port, "--keep", _kept});
    // execv wants mutable pointers with a null at the end. They point into options, which mustn't
    // change from here on.
    std::vector<char*> arguments;
    for (std::string& option : options) arguments.push_back(option.data());
    arguments.push_back(nullptr);

    // Truncating drops the line of an earlier start, which would otherwise be taken for the new
    // address.
    const int output = open(_said.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    const int started = fork();
    if (started < 0) throw std::runtime_error("no process for tools/receive-events");
    if (started == 0) {
        prctl(PR_SET_PDEATHSIG, SIGKILL); // also when a test crashes
        dup2(output, STDOUT_FILENO);
        dup2(output, STDERR_FILENO);
        execv(arguments[0], arguments.data());
        _exit(1);
    }
    _process = started;
    close(output);
    const auto firstLine = [this] { // "Listening on http://127.0.0.1:43521, keeping in ..."
        std::string line;
        // A line that still lacks its end reads as empty, so half an address is not used.
        return std::getline(std::ifstream(_said), line).eof() ? "" : line;
    };
    if (!WaitFor([&] { return !firstLine().empty(); }) || firstLine().find("http") == std::string::npos)
        throw std::runtime_error("tools/receive-events doesn't start: " + firstLine());
    _address = firstLine().substr(firstLine().find("http"));
    _address.resize(_address.find(','));
}

void EventServer::Kill() {
    if (!_process) return;
    kill(_process, SIGKILL);
    // Waiting leaves no zombie, and the zero makes a second Kill, such as the destructor's, do
    // nothing.
    waitpid(std::exchange(_process, 0), nullptr, 0);
}

void EventServer::Freeze(bool on) const { kill(_process, on ? SIGSTOP : SIGCONT); }

int EventServer::Refusals() const {
    int count = 0;
    std::ifstream said(_said);
    for (std::string line; std::getline(said, line);) count += line.starts_with("Answered");
    return count;
}

std::vector<boost::json::object> EventServer::Batches() const {
    std::vector<boost::json::object> batches;
    std::ifstream file(_kept);
    for (std::string line; std::getline(file, line) && !file.eof();) // one without an end is still being written
        batches.push_back(boost::json::parse(line).as_object());
    return batches;
}

std::vector<boost::json::object> EventServer::Events() const {
    std::vector<boost::json::object> events;
    for (const boost::json::object& batch : Batches())
        for (const boost::json::value& event : batch.at("events").as_array()) events.push_back(event.as_object());
    return events;
}

std::vector<boost::json::object> EventServer::AwaitEvents(std::size_t count) const {
    // A timeout isn't reported: the caller then gets the fewer events that came.
    WaitFor([&] { return Events().size() >= count; });
    return Events();
}
