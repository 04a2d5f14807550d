#include "analytics/wire/EventSerializer.h"

#include <algorithm>

#include "analytics/wire/Blocks.h"
#include "analytics/wire/EventBatch.h"
#include "analytics/wire/MessagePackReader.h"
#include "analytics/wire/MessagePackWriter.h"
#include "analytics/wire/Utf16.h"

namespace {

void Write(MessagePackWriter& to, const EventParameters& parameters) {
    if (parameters.empty()) return to.Nil();
    to.Array(parameters.size());
    for (const EventParameter& parameter : parameters) {
        to.Array(2);
        to.Text(parameter.name);
        to.Value(parameter.value);
    }
}

void Write(MessagePackWriter& to, const Event& event) {
    to.Array(4);
    to.Time(event.Time);
    to.Text(event.Name);
    Write(to, event.Parameters);
    Write(to, event.UserProperties);
}

void Write(MessagePackWriter& to, const std::optional<DeviceInfo>& device) {
    if (!device) return to.Nil();
    to.Array(8);
    to.Text(TrimLength(device->Category, 8));
    to.Text(TrimLength(device->MobileModelName, 64));
    to.Text(TrimLength(device->OperatingSystem, 64));
    to.Nil(); // the vendor's id: never told
    device->AdvertisingId ? to.Text(TrimLength(*device->AdvertisingId, 64)) : to.Nil();
    to.Text(TrimLength(device->Language, 32));
    to.Integer(device->TimeZoneOffsetSeconds);
    to.Boolean(device->IsLimitedAdTracking);
}

void Write(MessagePackWriter& to, const std::optional<AppInfo>& app) {
    if (!app) return to.Nil();
    to.Array(2);
    to.Text(TrimLength(app->Id, 64));
    to.Text(TrimLength(app->Version, 18));
}

std::string UpperCase(std::string text) {
    std::ranges::transform(text, text.begin(), [](char c) { return c >= 'a' && c <= 'z' ? c - 'a' + 'A' : c; });
    return text;
}

} // namespace

std::string EventSerializer::Serialize(const EventBatchDto& batch) {
    MessagePackWriter to;
    to.Array(9);
    to.Text(batch.BatchId);
    to.Text(batch.UserId);
    to.Text(batch.UserPseudoId);
    to.Time(batch.CreatedDateTime);
    to.Array(batch.Events.size());
    for (const Event& event : batch.Events) Write(to, event);
    to.Text(UpperCase(batch.Platform));
    Write(to, batch.Device);
    Write(to, batch.App);
    to.Time(batch.UserFirstTouch);
    return CompressBlocks(to.bytes);
}

bool EventSerializer::IsWhole(std::string_view batch) { return DecompressBlocks(batch).has_value(); }

std::string EventSerializer::WrapForCall(std::string_view batch) {
    MessagePackWriter to;
    to.Binary(batch);
    return CompressBlocks(to.bytes);
}

// A record that begins with a moment. Servers need not compress it, and newer ones may add to it.
bool EventSerializer::IsResponse(std::string_view message) {
    const std::string plain = DecompressBlocks(message).value_or(std::string(message));
    MessagePackReader from(plain);
    const std::optional<std::size_t> fields = from.Array();
    return fields && (*fields == 0 || from.Time());
}
