#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Object.h"

// A toggle: on or off, each with a look of its own. The button beside it switches.
class ToggleUIElement : public Component {
public:
    Ref<Object> _onView, _offView;

    Signal<bool> ValueChanged;

    void Wake() override;
    void SetValue(bool isOn); // it shows at once
    bool IsOn() const { return _isOn; }

protected:
    virtual void Show(bool isOn, bool isTapped);

private:
    void Switch(bool isOn, bool isTapped);
    bool _isOn = true;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ToggleUIElement, (), (_onView, _offView))
