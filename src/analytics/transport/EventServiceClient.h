#pragma once
#include <memory>
#include <string>
#include <string_view>

// Calls the studio's server: gRPC over HTTP/2, encrypted unless the address begins with http://. Nothing is connected
// before the first call.
class EventServiceClient {
public:
    EventServiceClient(std::string address, std::string apiKey);
    ~EventServiceClient();

    enum class Answer { Accepted, Refused, Unavailable };
    Answer ApplyBatch(std::string_view batch); // takes 15 seconds at most
    void Cancel();                             // from another thread: this call, and all that follow

private:
    struct Calls;
    std::unique_ptr<Calls> _calls;
};
