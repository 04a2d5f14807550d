#include "core/systems/BaseSystem.h"

#include "engine/content/Services.h"

static const ServiceKind<Infos> infosKind; // of a scene beside the park

void BaseSystemCore::Wake() {
    _session = &In().container.Get<ParkSession>();
    _provider = &In().container.Get<UpdateProvider>();
    if (dynamic_cast<ISystemWithUpdate*>(this)) _provider->SubscribeUpdate(*this);
    if (dynamic_cast<ISystemWithFixedUpdate*>(this)) _provider->SubscribeFixedUpdate(*this);
    if (dynamic_cast<ISystemWithLateUpdate*>(this)) _provider->SubscribeLateUpdate(*this);
    OnCreate();
}

void BaseSystemCore::Enable() {
    _initialized.Set(false);
    In().tasks.Start(Owner().name, GetCancellationToken(), Initialize());
    FollowInfos(In().container.Get<Infos>());
}

Task<> BaseSystemCore::Initialize() {
    co_await OnSystemEnable();
    _initialized.Set(true);
}

void BaseSystemCore::Disable() {
    OnSystemDisable();
    LifetimeDisposables.Clear();
}

void BaseSystemCore::OnDestroy() { _provider->UnSubscribe(*this); }

void BaseSystemCore::OnProviderUpdate(float dt) {
    if (_initialized.Get()) OnUpdate(dt);
}
void BaseSystemCore::OnProviderFixedUpdate() {
    if (_initialized.Get()) OnFixedUpdate();
}
void BaseSystemCore::OnProviderLateUpdate() {
    if (_initialized.Get()) OnLateUpdate();
}

StartedTask BaseSystemCore::StartTask(std::string name, Task<> task) {
    return In().tasks.Start(std::move(name), GetCancellationToken(), std::move(task));
}
