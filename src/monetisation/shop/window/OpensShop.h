#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class MUI;
class Window;

// Makes the button beside it lead to the shop, as the plus beside the gems does. It comes with the button of the park's
// shop, and rests while a lesson leads elsewhere.
class OpensShop : public Component {
public:
    std::string _section; // to look at first; none: the top
    Ref<Window> _closes;  // the window that would stand before the shop

    void Construct();
    static constexpr auto Inject = &OpensShop::Construct;
    void Wake() override;

private:
    friend Container;
    struct Needs {
        MUI& mUI;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(OpensShop, (), (_section, _closes))
