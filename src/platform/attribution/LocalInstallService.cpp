#include "platform/attribution/LocalInstallService.h"

#include <spdlog/spdlog.h>

#include "engine/content/Services.h"

static const ServiceKind<LocalInstallService, IInstallService> localInstallServiceKind;

void LocalInstallService::Start(const std::string&, const std::string& applicationId) {
    spdlog::debug("[Installs] started for {}", applicationId);
}
void LocalInstallService::SetUserId(const std::string& userId) { spdlog::debug("[Installs] {} plays", userId); }
void LocalInstallService::SendEvent(const std::string& name) { spdlog::debug("[Installs] {}", name); }
