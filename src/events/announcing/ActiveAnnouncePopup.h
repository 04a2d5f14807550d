#pragma once
#include "engine/scene/Object.h"
#include "events/announcing/AnnouncePopup.h"
#include "ui/queue/QueuedEventsController.h"

class Button;
class IEventTimer;
class Label;
class Texts;

// Tells that a live event takes place, and leads into it.
class ActiveAnnouncePopup : public AnnouncePopup {
public:
    Ref<Label> _timerLabel;
    Ref<Button> _enterButton;
    Ref<Object> _activeRoot;       // shown while the event can be played
    Ref<Object> _playToUnlockRoot; // in place of that for who came too early, until it is closed

    Signal<> EnterClicked;

    // Its button leads into that window, and it has the screen until the player is back.
    template <class T>
    void Init(const IEventTimer& timer, T& window, std::function<void()> open) {
        _timer = &timer;
        _entered = EnterClicked.Subscribe([this, &window, open = std::move(open)] {
            if (!IsActive()) return CloseByFade();
            CloseVisually();
            _needs->queuedEventsController.Mediator.AddToExceptions<T>(1);
            _left = window.Closed1.SubscribeOnce([this] { Close(); });
            open();
        });
    }
    void SetUnlockMode(bool playToUnlockMode) const;

protected:
    virtual void ShowWords(Label& words) const = 0; // how far the player is
    void OnOpened() override;
    void OnClosed() override;

private:
    void Tell() const;
    bool IsActive() const;
    void CloseVisually();

    friend Container;
    struct Needs {
        QueuedEventsController& queuedEventsController;
        Texts& texts;
    };
    Given<Needs> _needs;
    const IEventTimer* _timer = nullptr;
    Subscription _entered, _left;
};
BOOST_DESCRIBE_STRUCT(ActiveAnnouncePopup, (), (_timerLabel, _enterButton, _activeRoot, _playToUnlockRoot))
