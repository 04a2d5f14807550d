#pragma once
#include "core/systems/Infos.h"
#include "engine/scene/Object.h"

// Data on an object of the park: a visitor, a station, a queue. It holds values and does no work of its own.
class BaseInfoCore : public Component {
public:
    static constexpr bool HasNoUpdate = true; // there are thousands of infos

    // What ends when this info is disabled, whoever subscribed.
    Subscriptions LifetimeDisposables;
};

// `class VisitorInfo : public BaseInfo<VisitorInfo>`. Listed in Infos while enabled. An info uses OnCreate and
// OnInfoEnable in place of life-cycle handlers of its own.
template <class T>
class BaseInfo : public BaseInfoCore {
public:
    virtual void OnCreate() {}
    virtual Task<> OnInfoEnable() { co_return; } // listed once this is done

    void Wake() final {
        _infos = &In().container.template Get<Infos>();
        OnCreate();
    }
    void Enable() final { In().tasks.Start(Owner().name, WhileActive(), Register()); }
    void Disable() final {
        LifetimeDisposables.Clear();
        _infos->RemoveInfo(static_cast<T&>(*this), _place);
    }
    void Start() final {}
    void Update() final {}
    void OnDestroy() final {}

private:
    Task<> Register() {
        co_await OnInfoEnable();
        _infos->AddInfo(static_cast<T&>(*this), _place);
    }

    Infos* _infos = nullptr;
    InfoPlace<T> _place;
};
