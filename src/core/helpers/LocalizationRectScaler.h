#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Label;
class Rect;
class WidgetArt;

// Makes a widget as wide as a label needs in each language. In a layout, Label::_fitsText does it.
class LocalizationRectScaler : public Component {
public:
    Ref<Label> _text;
    Ref<Rect> _target;
    float _additional = 0; // units beside the text

    void Wake() override;
    void OnDestroy() override { _lifetime.Clear(); }
    void UpdateTarget() const;

private:
    friend Container;
    struct Needs {
        WidgetArt& widgetArt;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LocalizationRectScaler, (), (_text, _target, _additional))
