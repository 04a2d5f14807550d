#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class AssistantOfflineChecker;
class Label;
class LockableButton;
class MUI;
class Texts;

// On the main screen while letters wait. The player reads them when he likes.
class LettersButton : public Component {
public:
    Ref<LockableButton> _button;
    Ref<Label> _amount;

    void Construct(const AssistantOfflineChecker& letters);
    static constexpr auto Inject = &LettersButton::Construct;

private:
    friend Container;
    struct Needs {
        MUI& mUI;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LettersButton, (), (_button, _amount))
