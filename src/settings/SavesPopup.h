#pragma once
#include "engine/frame/Task.h"
#include "ui/base/Window.h"

class Label;
class MGame;
class MIAPManager;
class SaveStore;

// Says what became of the saved game: that it was damaged, or that the device takes nothing more. Nobody buys anything
// then, see MIAPManager.
class SavesPopup : public Window {
public:
    using Super = Window;
    Ref<Label> _words;

    void Construct(const MGame& game, const MIAPManager& purchases);
    static constexpr auto Inject = &SavesPopup::Construct;

    WindowType _windowType() const override { return {"SavesPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"SavesPopup", 25}}; }

private:
    Task<> Watch();
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        SaveStore& saveStore;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SavesPopup, (), (_words))
