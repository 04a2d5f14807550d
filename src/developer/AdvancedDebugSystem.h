#pragma once
#include "core/script/IScriptActions.h"
#include "engine/reactive/Signal.h"
#include "ui/queue/IQueuedEvent.h"

class Container;
class Scenes;
struct DebugAction;

// Runs the actions (cheats) of the developer menu, or debug console, on the park that runs.
class AdvancedDebugSystem : public IScriptActions, public IQueuedEventsHolder {
public:
    Signal<> CloseClicked;

    explicit AdvancedDebugSystem(const Scenes& scenes) : _scenes(scenes) {}

    void Run(const DebugAction& action, const std::string& value) const; // nothing without a park, or a fitting value
    void Do(const std::string& name, const std::string& value) override;
    std::string All() const override;
    Container* Park() const; // nothing until one runs

private:
    const Scenes& _scenes;
};
