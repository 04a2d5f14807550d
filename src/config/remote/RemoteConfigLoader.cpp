/*
 * Runs the start-up of the remote values as tasks that carry the scenes' life token. Begin first
 * asks for the analytics service and, if the answer is good, starts the fetch;
 * ActivateDefaultConfig is a separate step that activates the values and then raises ConfigLoaded.
 */
#include "config/remote/RemoteConfigLoader.h"

#include <spdlog/spdlog.h>

#include "engine/content/Services.h"
#include "engine/scene/Scenes.h"
#include "platform/OutsideServices.h"
#include "platform/remote/IRemoteConfigService.h"

static const ServiceKind<RemoteConfigLoader> remoteConfigLoaderKind;

void RemoteConfigLoader::Begin() {
    _needs->scenes.tasks.Start("start the remote values", _needs->scenes.life.Token(), StartServices());
}

Task<> RemoteConfigLoader::StartServices() {
    if (co_await _needs->outsideServices.Call("analytics") != ServiceAnswer::Good) {
        spdlog::error("The analytics service can't be used: remote values keep their built-in ones");
        co_return;
    }
    // A task of its own, so ServicesReady doesn't wait for the fetch to end.
    _needs->scenes.tasks.Start("fetch remote values", _needs->scenes.life.Token(), Fetch());
    ServicesReady = true;
}

Task<> RemoteConfigLoader::Fetch() {
    co_await _needs->iRemoteConfigService.Fetch();
    Fetched = true;
}

void RemoteConfigLoader::ActivateDefaultConfig() {
    _needs->scenes.tasks.Start("activate remote values", _needs->scenes.life.Token(), Activate());
}

Task<> RemoteConfigLoader::Activate() {
    co_await _needs->iRemoteConfigService.Activate();
    ConfigLoaded.Raise();
}
