#include "platform/hosted/LocalHostedAnalytics.h"

#include <spdlog/spdlog.h>

#include "engine/content/Services.h"
#include "platform/OutsideServices.h"
#include "saves/UniqueId.h"

static const ServiceKind<LocalHostedAnalytics, IHostedAnalytics> localHostedAnalyticsKind;

Task<std::string> LocalHostedAnalytics::CheckDependencies() {
    co_return co_await _services.Call("analytics") == ServiceAnswer::Good ? "Available" : "Unavailable";
}

Task<std::string> LocalHostedAnalytics::GetInstanceId() {
    co_return co_await _services.Call("analytics") == ServiceAnswer::Good ? NewUniqueId() : "";
}

void LocalHostedAnalytics::SetUserId(const std::string& id) { spdlog::debug("[Analytics] {} plays", id); }

void LocalHostedAnalytics::LogEvent(const std::string& name, const Parameters& parameters) {
    if (!spdlog::should_log(spdlog::level::debug)) return;
    std::string all;
    for (const auto& parameter : parameters)
        std::visit([&](const auto& value) { all += fmt::format(" {}={}", parameter.first, value); }, parameter.second);
    spdlog::debug("[Analytics] {}{}", name, all);
}
