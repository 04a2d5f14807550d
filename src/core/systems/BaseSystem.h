#pragma once
#include "core/systems/BaseInfo.h"
#include "core/systems/ParkSession.h"
#include "core/systems/UpdateProvider.h"
#include "engine/reactive/Reactive.h"

// A system that also derives from one of these gets the matching call each step.
struct ISystemWithUpdate {};
struct ISystemWithFixedUpdate {};
struct ISystemWithLateUpdate {};

// The park's rules are systems over infos (an ECS). They use these hooks in place of life-cycle handlers of their own.
class BaseSystemCore : public UpdatableBehaviour {
public:
    static constexpr bool HasNoUpdate = true; // but OnUpdate
    // False until the current enabling finished; hooks and notices wait for it.
    const Reactive<bool>& Initialized() const { return _initialized; }

protected:
    virtual void OnCreate() {}
    virtual Task<> OnSystemEnable() { co_return; }
    virtual void OnSystemDisable() {}
    virtual void OnUpdate(float) {}
    virtual void OnFixedUpdate() {}
    virtual void OnLateUpdate() {}

    // Ends when the running park ends.
    CancelToken GetCancellationToken() const { return _session->Token(); }
    StartedTask StartTask(std::string name, Task<> task);

    Subscriptions LifetimeDisposables; // ends when this system is disabled
    void WhileBothLast(BaseInfoCore& info, const Subscription& subscription) {
        info.LifetimeDisposables.Add(subscription);
        LifetimeDisposables.Add(subscription);
    }

    virtual void FollowInfos(Infos&) {}

private:
    void Wake() final;
    void Enable() final;
    void Disable() final;
    void Start() final {}
    void Update() final {}
    void OnDestroy() final;
    void OnProviderUpdate(float dt) final;
    void OnProviderFixedUpdate() final;
    void OnProviderLateUpdate() final;
    Task<> Initialize();

    Reactive<bool> _initialized;
    ParkSession* _session = nullptr;
    UpdateProvider* _provider = nullptr;
};

template <class Info>
class FollowsInfo {
protected:
    virtual ~FollowsInfo() = default;
    virtual void OnInfoRegistered(Info&) {}
    virtual void OnInfoRemoved(Info&) {}

    template <class Initialized>
    void Follow(InfoList<Info>& list, const Initialized& initialized, Subscriptions& lifetime) {
        const auto tell = [this, &initialized, &lifetime](Info& info) {
            const auto hear = [this, &info] {
                if (info.Owner().IsActive()) OnInfoRegistered(info);
            };
            if (initialized.Get()) return hear();
            const Subscription later = FirstTrue(initialized, hear);
            info.LifetimeDisposables.Add(later);
            lifetime.Add(later); // enabled again, it hears of all anew
        };
        const std::vector<Info*> known(list.begin(), list.end());
        lifetime.Add(list.NewInfoAdded.Subscribe([tell](Info* info) { tell(*info); }));
        lifetime.Add(list.InfoRemoved.Subscribe([this, &initialized](Info* info) {
            if (initialized.Get()) OnInfoRemoved(*info);
        }));
        for (Info* info : known) // to hear of one may bring others or send them away
            if (info->Owner().IsActive()) tell(*info);
    }
};

// `class SQueue : public BaseSystem<QueueInfo, StationInfo>` is told of every such info, those present first, and reads
// all of them with `All<QueueInfo>()`.
template <class... Info>
class BaseSystem : public BaseSystemCore, protected FollowsInfo<Info>... {
protected:
    using FollowsInfo<Info>::OnInfoRegistered...;
    using FollowsInfo<Info>::OnInfoRemoved...;

    template <class T>
    const InfoList<T>& All() const {
        return _infos->template OfType<T>();
    }

private:
    void FollowInfos(Infos& infos) final {
        _infos = &infos;
        (FollowsInfo<Info>::Follow(infos.template OfType<Info>(), Initialized(), LifetimeDisposables), ...);
    }
    Infos* _infos = nullptr;
};
template <>
class BaseSystem<> : public BaseSystemCore {};
