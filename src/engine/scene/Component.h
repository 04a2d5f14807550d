#pragma once
#include <string>
#include <utility>

#include "engine/frame/CancelToken.h"
#include "engine/frame/Tasks.h"
#include "engine/scene/Given.h"
#include "engine/scene/Ref.h"

class Object;
class Scene;

// A part of an object. Life cycle: constructed, injected, Wake at its first activation, Enable, Start before its first
// update, Update and LateUpdate each step, Disable, OnDestroy. Others may call one that never woke: it must answer.
class Component : public Referable {
public:
    virtual ~Component() = default;

    virtual void Wake() {}
    virtual void Enable() {}
    virtual void Start() {}
    virtual void Update() {}     // called only where a class has its own
    virtual void LateUpdate() {} // likewise; classes with `static constexpr bool IsCamera = true` go first
    virtual void Disable() {}
    virtual void OnDestroy() {}

    Object& Owner() const { return *_owner; }
    Scene& In() const;

    // Switched off by itself, whatever its object does.
    void SetEnabled(bool on);
    bool IsEnabled() const { return _isOn; }
    bool IsActive() const { return _isActive; } // enabled on an object that is active in the tree

    // Runs at once up to its first wait, then in its own phase of each step; ends when this component is deactivated.
    StartedTask StartRoutine(std::string name, Task<> routine);
    CancelToken WhileActive() const { return _whileActive.Token(); }

    bool TakeInjection() { return !std::exchange(_isInjected, true); } // true once, for whoever is to inject it

private:
    friend class Object;
    friend class Scene;
    void Refresh();

    Object* _owner = nullptr;
    void (*_inject)(Container&, Component&) = nullptr;
    void (*_list)(Scene&, Component&, bool listed) = nullptr;
    bool _isOn = true, _isActive = false, _hasWoken = false, _hasStarted = false, _isInjected = false;
    bool _updates = false, _updatesLate = false, _isCamera = false;
    CancelSource _whileActive;
};
