#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class Rect;
class ScriptedIapButton;

// Tells whether an offer can be seen in its list, or has been scrolled out of it.
class ShopOfferMaskableEventSender : public Component {
public:
    Ref<Rect> _graphic; // below a Mask
    Ref<ScriptedIapButton> _iapButton;

    const Reactive<bool>& IsVisible() const { return _isVisible; }

    void Enable() override { CullStateChanged(_lastCullState); }
    void Update() override;
    void CullStateChanged(bool culled);

private:
    Reactive<bool> _isVisible{true};
    bool _lastCullState = false;
};
BOOST_DESCRIBE_STRUCT(ShopOfferMaskableEventSender, (), (_graphic, _iapButton))
