#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Button;
class DebugSystemWidget;
class Label;

// A tab of the menu, and what is on its page.
class DebugSystemPageButton : public Component {
public:
    Ref<Button> _button; // can't be used while its page shows, and looks so
    Ref<Label> _label;

    Signal<std::string> PageClicked;

    void Initialize(std::string name);
    void Add(DebugSystemWidget& widget) { _widgets.push_back(&widget); }
    void SetPageActive(const std::string& name);

private:
    std::string _name;
    std::vector<DebugSystemWidget*> _widgets;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(DebugSystemPageButton, (), (_button, _label))
