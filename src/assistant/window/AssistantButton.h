#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class AssistantTimer;
class AssistantUIMediator;
class Image;
class Label;
class PrefsManager;
class ScreenButton;
class Texts;
enum class AssistantState;

// The assistant's place among the extras: whether he waits to be asked, and how long he works or is away.
class AssistantButton : public Component {
public:
    Ref<ScreenButton> _button;
    Ref<Image> _icon;
    Ref<Object> _glow; // he waits
    Ref<Object> _name; // the timer stands in its place
    Ref<Label> _timer;
    Color _lockedColor{1}; // of the picture while he is away

    void Construct();
    static constexpr auto Inject = &AssistantButton::Construct;
    void Wake() override;
    void Update() override;
    void ShowForGood(); // once the player has met him

private:
    void UpdateVisuals(AssistantState state);
    double Order(AssistantState state) const;

    friend Container;
    struct Needs {
        const AssistantTimer& assistantTimer;
        const AssistantUIMediator& assistantUIMediator;
        const PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(AssistantButton, (), (_button, _icon, _glow, _name, _timer, _lockedColor))
