#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class Button;
class Clock;
class Image;
class IncomeBoostOfferNotificator;
class Label;
class Tweens;

// A bubble that hangs over the income boost and shows what comes with it now. A tap on it takes the boost.
class IncomeOfferUINotificator : public Component {
public:
    Ref<Label> _rewardText;
    Ref<Image> _rewardIcon; // the reward flies from there
    Ref<Label> _timeLeft;   // until it goes
    Ref<Button> _selfButton, _rewardedButton;

    void Construct(IncomeBoostOfferNotificator& notificator);
    static constexpr auto Inject = &IncomeOfferUINotificator::Construct;
    void Update() override;

private:
    void Show(const std::string& icon, float seconds);
    void Hide();

    friend Container;
    struct Needs {
        Tweens& tweens;
        const Clock& clock;
    };
    Given<Needs> _needs;
    float _duration = 0; // seconds left
    Tween _moving;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(IncomeOfferUINotificator, (), (_rewardText, _rewardIcon, _timeLeft, _selfButton, _rewardedButton))
