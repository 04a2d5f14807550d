#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class AssistantItemsController;
class AssistantTimer;
class AssistantUIMediator;
class Image;
class PrefsManager;
class ScreenButton;
enum class AssistantState;

// The assistant's place on the main screen: who waits to be asked or works, and for how long; or when the next one
// comes.
class AssistantButton : public Component {
public:
    Ref<ScreenButton> _button;
    Ref<Image> _icon;      // while he is away
    Ref<Object> _portrait; // in its place while he is here
    Ref<Image> _face;
    Ref<Object> _glow; // he waits

    void Construct();
    static constexpr auto Inject = &AssistantButton::Construct;
    void Wake() override;
    void Update() override;
    void ShowForGood(); // once the player has met him

private:
    void UpdateVisuals(AssistantState state) const;
    void ShowFace() const;

    friend Container;
    struct Needs {
        const AssistantTimer& assistantTimer;
        const AssistantItemsController& assistantItemsController;
        const AssistantUIMediator& assistantUIMediator;
        const PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(AssistantButton, (), (_button, _icon, _portrait, _face, _glow))
