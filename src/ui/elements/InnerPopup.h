#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Button;

// Opens within a window, over what that shows. Its object is active exactly while it is open; a UIPopupAnimator beside
// it says how it comes and goes.
class InnerPopup : public Component {
public:
    std::vector<Ref<Button>> _closeButtons;

    Signal<> FinallyOpened; // it stands still
    bool isExitLocked = false;

    void Wake() override;
    void Close();
    void SetExitLocked(bool isLocked);        // by a lesson; the cross, its first close button, isn't there meanwhile
    void LockCloseButtons(bool locked) const; // for tutorials

protected:
    void Open();
    virtual void OnOpened() {}
    virtual void OnClosed() {}

private:
    Tween _closing;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(InnerPopup, (), (_closeButtons))

// While a tutorial points at another button.
void LockForTutorial(Button& button, bool locked);
