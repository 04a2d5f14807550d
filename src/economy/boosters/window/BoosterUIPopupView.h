#pragma once
#include <boost/describe.hpp>
#include <map>

#include "economy/boosters/BoosterType.h"
#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class BoosterBase;
class Button;
class Image;
class Label;
class Object;
class Texts;

// A booster: what it does, for how long, and how many there are. Who shows it decides what its button does.
class BoosterUIPopupView : public Component {
public:
    Ref<Image> _icon;
    Ref<Label> _title, _description, _givenDuration;
    Ref<Label> _amountLeft;
    Ref<Image> _amountIcon;
    Ref<Button> _activateButton;
    Ref<Label> _useText;       // on it; while one works it says by how much another prolongs that
    Ref<Label> _activatedView; // in its place when none is left, or none has a use
    Ref<Object> _running;      // there while one works:
    Ref<Label> _timeLeft;
    std::map<BoosterType, Ref<Object>> _boosterSpecificStars; // a decoration for one kind of booster, hidden for others

    Signal<BoosterBase*> OnClick;

    void Initialize(BoosterBase& booster);
    const Object& Icon() const;
    void Wake() override;
    void Update() override;

private:
    void UpdateView() const;

    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
    BoosterBase* _boosterBase = nullptr;
    Subscriptions _disposable; // of this booster
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(BoosterUIPopupView, (),
                      (_icon, _title, _description, _givenDuration, _amountLeft, _amountIcon, _activateButton, _useText,
                       _activatedView, _running, _timeLeft, _boosterSpecificStars))
