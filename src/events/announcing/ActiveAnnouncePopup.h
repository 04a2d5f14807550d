#pragma once
#include "engine/scene/Object.h"
#include "events/announcing/AnnouncePopup.h"

class Button;
class IEventTimer;
class Label;

// Tells that a live event takes place, and leads into it.
class ActiveAnnouncePopup : public AnnouncePopup {
public:
    Ref<Label> _timerLabel;
    Ref<Button> _enterButton;
    Ref<Object> _activeRoot;       // shown while the event can be played
    Ref<Object> _playToUnlockRoot; // in place of that for who came too early, until it is closed

    Signal<> EnterClicked;

    void Init(const IEventTimer& timer); // each time that the event begins
    void SetUnlockMode(bool playToUnlockMode) const;
    void CloseVisually(); // the player goes on into the event: whoever leads there closes it for good after that

protected:
    void OnOpened() override;
    void OnClosed() override;

private:
    const IEventTimer* _timer = nullptr;
};
BOOST_DESCRIBE_STRUCT(ActiveAnnouncePopup, (), (_timerLabel, _enterButton, _activeRoot, _playToUnlockRoot))
