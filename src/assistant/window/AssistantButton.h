#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class AssistantItemsController;
class AssistantTimer;
class AssistantUIMediator;
class Graphic;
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
    Ref<Graphic> _glow;                        // he waits:
    Color _availableColor{1}, _extendColor{1}; // to be asked, or whether he may stay

    void Construct();
    static constexpr auto Inject = &AssistantButton::Construct;
    void Wake() override;
    void Enable() override;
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
BOOST_DESCRIBE_STRUCT(AssistantButton, (), (_button, _icon, _portrait, _face, _glow, _availableColor, _extendColor))
