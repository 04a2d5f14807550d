#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"
#include "ui/elements/ITipOwner.h"

class Object;
class Texts;
class Tweens;

// A place to go, in the foot of the main screen. As long as it leads nowhere it is small, pale and nameless.
class FootButton : public Component, public ITipOwner {
public:
    Ref<Object> _open, _locked;
    bool _isOpen = false;       // at first
    Vec2 _lockedSize{128, 128}; // units
    std::string _tipTerm;       // what a tap says while it is locked; without one its feature answers

    void SetOpen(bool isOpen);
    void Open(); // before the player's eyes: it grows to its size with a bounce
    bool IsOpen() const { return _isOpen; }

    const Rect& SpawnPoint() const override;
    std::string Label() const override;
    void Wake() override;

private:
    void SayWhatOpensIt() const;

    friend Container;
    struct Needs {
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Vec2 _openSize{0};
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(FootButton, (), (_open, _locked, _isOpen, _lockedSize, _tipTerm))
