#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"
#include "ui/elements/CoversPark.h"

class Clock;
class Label;
class MCamera;
class MUI;
class ParkMarks;
class Rect;
class TipsInfo;

// Shows over a building what is in all its tip jars. A tap empties them.
class TipMark : public Component {
public:
    using ListedAs = TipMark;
    Ref<Rect> _body;
    Ref<Label> _amount;
    float _besideAmount = 0; // units of the body that the picture and the ends take

    void Add(TipsInfo& jar);
    bool IsFor(const TipsInfo& jar) const; // it stands at the same building

    void OnSight(); // of the marks of the park
    void Wake() override;

private:
    void Collect() const;
    void Show(double amount);
    Vec2 PlaceOf(const TipsInfo& jar) const; // on the canvas
    void Follow(const TipsInfo& jar);

    friend Container;
    struct Needs {
        const Clock& clock;
        const MUI& mUI;
        const MCamera& mCamera;
        const ParkMarks& parkMarks;
    };
    Given<Needs> _needs;
    std::vector<Ref<TipsInfo>> _jars;
    Sidestep _aside;
    double _shown = 0;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(TipMark, (), (_body, _amount, _besideAmount))
