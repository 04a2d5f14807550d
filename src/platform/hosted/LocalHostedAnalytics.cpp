#include "platform/hosted/LocalHostedAnalytics.h"

#include <spdlog/spdlog.h>

#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "platform/OutsideServices.h"

static const ServiceKind<LocalHostedAnalytics, IHostedAnalytics> localHostedAnalyticsKind;

Task<std::string> LocalHostedAnalytics::CheckDependencies() {
    co_return co_await _services.Call("analytics") == ServiceAnswer::Good ? "Available" : "Unavailable";
}

Task<std::string> LocalHostedAnalytics::GetInstanceId() {
    std::string id;
    if (co_await _services.Call("analytics") != ServiceAnswer::Good) co_return id;
    for (int i = 0; i < 32; ++i) id += "0123456789abcdef"[_random.Index("instance id", 16)];
    co_return id;
}

void LocalHostedAnalytics::LogEvent(const std::string& name, const Parameters& parameters) {
    if (!spdlog::should_log(spdlog::level::debug)) return;
    std::string all;
    for (const auto& parameter : parameters)
        std::visit([&](const auto& value) { all += fmt::format(" {}={}", parameter.first, value); }, parameter.second);
    spdlog::debug("[Analytics] {}{}", name, all);
}
