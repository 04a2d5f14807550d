#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"
#include "park/marks/MarkPlan.h"

class Label;
class Rect;
class TipsInfo;
class Tweens;

// Shows at a tip jar what is in it, and hops with each tip. A tap empties it.
class TipMark : public Component, public HasMarks {
public:
    Ref<Rect> _body;
    Ref<Label> _amount;
    float _besideAmount = 0; // units of the body that the picture and the ends take

    void ShowFor(TipsInfo& jar) { _jar = jar; }
    bool IsFor(const TipsInfo& jar) const { return _jar.Get() == &jar; }

    void AddTo(MarkPlan& plan) override;
    void Wake() override;

private:
    void Show(double amount);
    void Hop();

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Ref<TipsInfo> _jar;
    // Below its jar: the building above it stays free for the finger.
    PlacedMark _mark{PlacedMark::Rank::Tips, PlacedMark::Side::Below, PlacedMark::WithoutRoom::CoversMarks};
    double _shown = 0;
    float _stretched = 0; // part of its height, as it hops
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(TipMark, (), (_body, _amount, _besideAmount))
