#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/content/Names.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Button;
class CanvasGroup;
class Label;
class Object;
class ScreenButton;
class Tweens;

// A place on the main screen. One button in it: the place is that. Several: the others peep out behind the first one,
// and the button beside this component takes the touch for all of them.
class StackButton : public Component {
public:
    Ref<CanvasGroup> _front;
    Ref<Object> _unseenHolder; // of the others
    Ref<Object> _lockedHolder; // of those that lead nowhere yet while others do; without it they aren't seen then
    Ref<Object> _peepingCards;
    Ref<Object> _marker; // one of the others has something to do
    Term _name;          // of several together; without one they are called as the first

    void Wake() override;
    void Refresh(); // features show, hide and order their buttons as they like; an empty place takes no room

    std::vector<ScreenButton*> Buttons() const; // that are there, the first one first
    bool IsShared() const;                      // now

private:
    struct Look { // what the arrangement hangs on, of each button that is there
        const ScreenButton* button = nullptr;
        double order = 0;
        bool isLocked = false;
        int placeInFront = 0;
        bool hasMarker = false;
        bool operator==(const Look&) const = default;
    };
    template <class Act>
    void ForEachThere(const Act& act) const;
    bool HasChanged();
    void Arrange();
    void PutInFront(Object& button) const;
    void PutLockedBeside(const ScreenButton& first) const;
    void ShowName(const ScreenButton& first, bool isShared);
    void PressFirst();
    void ReleaseFirst();

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    std::vector<Look> _arranged;
    bool _isNew = true;
    Ref<Label> _renamed;
    std::string _ownName; // of that
    Ref<Button> _pressed;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(StackButton, (), (_front, _unseenHolder, _lockedHolder, _peepingCards, _marker, _name))
