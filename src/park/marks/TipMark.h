#pragma once
#include <boost/describe.hpp>
#include <optional>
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
class PrefsManager;
class QuietMoment;
class Rect;
class TipsInfo;
struct LevelStats;

// Shows over a building what is in all its tip jars. A tap empties them: once, for a while, it says so.
class TipMark : public Component {
public:
    using ListedAs = TipMark;
    Ref<Rect> _body;
    Ref<Label> _amount;
    Ref<Rect> _hint;
    Ref<Rect> _hintTail;
    float _besideAmount = 0; // units of the body that the picture and the ends take

    void Add(TipsInfo& jar);
    bool IsFor(const TipsInfo& jar) const; // it stands at the same building

    void OnSight(); // of the marks of the park
    void Wake() override;

private:
    void Collect() const;
    void Show(double amount);
    Vec2 PlaceOf(const TipsInfo& jar) const; // on the canvas
    bool Follow(const TipsInfo& jar);        // false: there is no room for all that it shows
    bool MustExplain(double amount, Vec2 place) const;
    void Explain();
    std::optional<Vec2> WayOff(Vec2 anchor, float scale) const; // to where nothing covers it

    friend Container;
    struct Needs {
        const Clock& clock;
        const MUI& mUI;
        const MCamera& mCamera;
        const ParkMarks& parkMarks;
        const QuietMoment& quietMoment;
        const LevelStats& levelStats;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    std::vector<Ref<TipsInfo>> _jars;
    Sidestep _aside;
    double _shown = 0;
    double _explainedFor = 0; // seconds
    double _seenAt = 0;       // unscaled time
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(TipMark, (), (_body, _amount, _hint, _hintTail, _besideAmount))
