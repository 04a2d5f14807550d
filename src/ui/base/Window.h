#pragma once
#include <functional>
#include <optional>

#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"
#include "engine/reactive/Reactive.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "ui/base/QueuedEventType.h"
#include "ui/base/WindowType.h"

class WindowEvents;

// Base of every window, popup and screen. Its object is active exactly while it is open. A UIPopupAnimator beside it
// says how it comes and goes.
class Window : public Component {
public:
    // Asked before it opens, plainly or with its animation. Who answers false opens it later by ContinueOpen or
    // ContinueOpenByFade.
    std::function<bool(Window&)> InvokeOpening, InvokeFadedOpening;

    Signal<Window*> BaseOpened;
    Signal<Window*> Closed; // while its object is still active
    Reactive<bool> IsOpened{false};
    Signal<> Closing;          // when it fades away, at the beginning and at the end of that
    Signal<> Closed1;          // the very last of a closing: for whoever goes on after it
    Signal<> OpeningDiscarded; // it was open already

    void Open();
    void OpenByFade();
    void ContinueOpen();
    void ContinueOpenByFade();
    void Close();
    void CloseByFade(); // open until its animation ends
    virtual void CloseByButton() { CloseByFade(); }
    bool IsFadingAway() const { return _fadingOut.IsPlaying(); }

    virtual WindowType _windowType() const = 0;
    virtual std::optional<QueuedEventType> QueuedAs() const { return {}; } // one that waits until it has the screen
    virtual bool IsGlobal() const { return false; }                        // and locks buttons for as long as it has it

protected:
    virtual Tween FadeOut(); // it closes when this ends
    virtual void FadeIn();
    virtual void OnClosing() {} // called twice when it fades away
    virtual void OnOpened();    // overriding ones call these two, for the reports
    virtual void OnClosed();
    virtual void UnSubscribeEvents() {}
    virtual void SubscribeEvents() {}
    virtual void SendOpenedEvent();
    virtual void SendClosedEvent();

    Tweens& Moving() const { return _needs->tweens; }

    Subscriptions _openedDisposable; // while it is open

private:
    friend Container;
    struct Needs {
        WindowEvents& windowEvents;
        const Clock& clock;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Instant _openTime{};
    Tween _fadingOut;
};
