#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class GameStats;
class Label;
class MetaConfig;
class MetaInventory;
class Rect;

// The books that wait over the Think Tank. There while they pay for an idea, and they sway now and then.
class ResearchNotifier : public Component {
public:
    Ref<Label> _booksAmount;
    Ref<Rect> _bookIcon;
    float _speed = 0, _angleChangeSpeed = 0; // radians a second: of the swaying, and of how it comes and goes
    float _maxAngle = 0, _maxShift = 0;      // degrees, units

    void Construct();
    static constexpr auto Inject = &ResearchNotifier::Construct;

    void Enable() override { _time = 0; } // it grows from rest
    void Update() override;

private:
    friend Container;
    struct Needs {
        const GameStats& gameStats;
        const MetaConfig& metaConfig;
        const MetaInventory& metaInventory;
    };
    Given<Needs> _needs;
    float _time = 0;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(ResearchNotifier, (), (_booksAmount, _bookIcon, _speed, _angleChangeSpeed, _maxAngle, _maxShift))
