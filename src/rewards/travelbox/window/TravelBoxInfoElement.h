#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class BaseUI;
class Button;
class Label;
class Panel;
class Texts;
class TravelBox;
class Tweens;

// While a travel box is opened: its level, and how far the next one is.
class TravelBoxInfoElement : public Component {
public:
    Ref<Label> _levelLabel, _progressLabel;
    Ref<Panel> _progressBar;
    Ref<Button> _infoButton;

    void Construct();
    static constexpr auto Inject = &TravelBoxInfoElement::Construct;
    void Wake() override;

private:
    void Show();

    friend Container;
    struct Needs {
        TravelBox& travelBox;
        BaseUI& baseUI;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(TravelBoxInfoElement, (), (_levelLabel, _progressLabel, _progressBar, _infoButton))
