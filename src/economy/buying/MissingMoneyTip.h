#pragma once
#include "engine/motion/Tweens.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "ui/elements/ITipOwner.h"

class SpammedTip;
class Texts;
struct LevelStats;

// Beside what has a price: one that is too high shakes when it is tapped, and says how much is missing.
class MissingMoneyTip : public Component, public ITipOwner {
public:
    Ref<Rect> _below; // where the tip sinks from, if what stands above the price is to stay in sight

    void Wake() override;
    TipAlignment Alignment() const override { // prices stand at the right of windows
        return _below ? TipAlignment::Center : TipAlignment::Right;
    }
    const Rect& SpawnPoint() const override;
    std::string Label() const override;

private:
    void Refuse();
    void Follow();

    friend Container;
    struct Needs {
        const LevelStats& levelStats;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Tween _shaking;
    Ref<SpammedTip> _tip; // shown now
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MissingMoneyTip, (), (_below))
