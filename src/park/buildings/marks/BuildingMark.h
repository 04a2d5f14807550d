#pragma once
#include <boost/describe.hpp>
#include <string>

#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "park/marks/MarkPlan.h"

class Label;
class Tweens;

// Hangs over a building: there is enough money for it.
class BuildingMark : public Component, public HasMarks {
public:
    Ref<Label> _cost;         // none: it only points
    Ref<Object> _free;        // shows in place of a price of 0
    float _leastScale = 0.5f; // from afar

    // A finger may hit it in the park, too: as long as it hangs at its place.
    void HangOver(Object& point, bool isHitInPark);
    void SetCost(const std::string& text);
    void Show();
    void Hide();
    Signal<>& Tapped() const;

    void AddTo(MarkPlan& plan) override;

private:
    Tween GrowTo(float size, double seconds);
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    PlacedMark _mark{PlacedMark::Rank::Building, PlacedMark::Side::Above, PlacedMark::WithoutRoom::CoversMarks};
    Ref<Object> _point;
    bool _isHitInPark = false;
    Tween _moving;
    float _grown = 1;
};
BOOST_DESCRIBE_STRUCT(BuildingMark, (), (_cost, _free, _leastScale))
