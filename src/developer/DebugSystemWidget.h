#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class AdvancedDebugSystem;
class Button;
class Label;
class TextField;
class ToggleUIElement;
struct DebugAction;

// An action of the menu, with a field or a switch for its value if it takes one.
class DebugSystemWidget : public Component {
public:
    Ref<Button> _button; // runs it
    Ref<Label> _label;
    Ref<TextField> _inputField;
    Ref<ToggleUIElement> _toggle;

    void Initialize(const DebugAction& action, const AdvancedDebugSystem& system);

private:
    std::string Value(const DebugAction& action) const;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(DebugSystemWidget, (), (_button, _label, _inputField, _toggle))
