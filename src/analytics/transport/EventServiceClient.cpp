#include "analytics/transport/EventServiceClient.h"

#include <grpc/support/log.h>
#include <grpcpp/generic/generic_stub.h>
#include <grpcpp/grpcpp.h>

#include <mutex>

#include "analytics/wire/EventSerializer.h"

namespace {

constexpr const char* Method = "/IEventService/ApplyBatchAsync";
constexpr const char* Version = "0.2.1";                      // of what is said on this line
constexpr int ConnectTimeout = 10'000, IdleTimeout = 300'000; // milliseconds
constexpr std::chrono::seconds RequestTimeout{15};

std::shared_ptr<grpc::Channel> Connect(std::string_view address) {
    gpr_set_log_function([](gpr_log_func_args*) {}); // it would tell the player's terminal of each failure
    grpc::ChannelArguments arguments;
    arguments.SetInt(GRPC_ARG_ENABLE_RETRIES, 0); // its own ones read memory that went with the connection
    arguments.SetInt(GRPC_ARG_MIN_RECONNECT_BACKOFF_MS, ConnectTimeout);
    arguments.SetInt(GRPC_ARG_USE_LOCAL_SUBCHANNEL_POOL, 1); // connections end with their channel
    arguments.SetInt(GRPC_ARG_CLIENT_IDLE_TIMEOUT_MS, IdleTimeout);
    const bool isPlain = address.starts_with("http://");
    const std::string server(address.substr(address.find("://") == address.npos ? 0 : address.find("://") + 3));
    return grpc::CreateCustomChannel(server, isPlain ? grpc::InsecureChannelCredentials() : grpc::SslCredentials({}),
                                     arguments);
}

std::string BytesOf(const grpc::ByteBuffer& buffer) {
    std::vector<grpc::Slice> slices;
    std::string bytes;
    if (buffer.Valid() && buffer.Dump(&slices).ok())
        for (const grpc::Slice& slice : slices)
            bytes.append(reinterpret_cast<const char*>(slice.begin()), slice.size());
    return bytes;
}

} // namespace

struct EventServiceClient::Calls {
    std::string address, apiKey;
    std::shared_ptr<grpc::Channel> channel;

    std::mutex lock; // of these two
    grpc::ClientContext* running = nullptr;
    bool isCancelled = false;

    bool Begin(grpc::ClientContext& call) {
        const std::lock_guard here(lock);
        if (!isCancelled) running = &call;
        return !isCancelled;
    }
    void End() {
        const std::lock_guard here(lock);
        running = nullptr;
    }
};

EventServiceClient::EventServiceClient(std::string address, std::string apiKey) : _calls(std::make_unique<Calls>()) {
    _calls->address = std::move(address);
    _calls->apiKey = std::move(apiKey);
}
EventServiceClient::~EventServiceClient() = default;

EventServiceClient::Answer EventServiceClient::ApplyBatch(std::string_view batch) {
    if (!_calls->channel) _calls->channel = Connect(_calls->address);
    grpc::ClientContext context;
    if (!_calls->Begin(context)) return Answer::Refused;
    context.AddMetadata("api-key", _calls->apiKey);
    context.AddMetadata("version", Version);
    context.set_deadline(std::chrono::system_clock::now() + RequestTimeout);

    const grpc::Slice message(EventSerializer::WrapForCall(batch));
    grpc::CompletionQueue queue;
    const auto call =
        grpc::GenericStub(_calls->channel).PrepareUnaryCall(&context, Method, grpc::ByteBuffer(&message, 1), &queue);
    call->StartCall();
    grpc::ByteBuffer answer;
    grpc::Status status;
    call->Finish(&answer, &status, nullptr);
    void* tag = nullptr;
    bool isOver = false;
    queue.Next(&tag, &isOver); // comes at the deadline at the latest
    _calls->End();
    // The connection may be dead without a sign, as after a change of network. Whoever calls again has waited already:
    // a new one connects at once.
    if (!status.ok()) _calls->channel.reset();
    if (status.error_code() == grpc::UNAVAILABLE) return Answer::Unavailable;
    return isOver && status.ok() && EventSerializer::IsResponse(BytesOf(answer)) ? Answer::Accepted : Answer::Refused;
}

void EventServiceClient::Cancel() {
    const std::lock_guard here(_calls->lock);
    _calls->isCancelled = true;
    if (_calls->running) _calls->running->TryCancel();
}
