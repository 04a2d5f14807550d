#include "platform/social/LocalSocialSdk.h"

#include <spdlog/spdlog.h>

#include "engine/content/Services.h"

static const ServiceKind<LocalSocialSdk, ISocialSdk> localSocialSdkKind;

void LocalSocialSdk::Initialize() {
    _isInitialized = true;
    InitializeEnded.Raise();
}

void LocalSocialSdk::ActivateApp() { spdlog::debug("[Social] the app is active"); }
