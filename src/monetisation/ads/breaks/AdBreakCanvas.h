#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/scene/Component.h"
#include "monetisation/ads/breaks/AdBreakGift.h"

class CanvasGroup;
class GemPromise;
class Image;
class InterstitialRewardCalculator;
class Label;
class MInterstitials;
class QueuedEventsController;
class Tweens;
struct RewardEvents;

// Covers the park for a moment before an ad that nobody asked for, shows what the player gets for it, and gives that
// once the ad is over.
class AdBreakCanvas : public Component {
public:
    Ref<CanvasGroup> _fader;
    Ref<Object> _image; // the panel
    Ref<Object> _gift;  // in it; hidden when there is none
    Ref<Label> _giftAmountText;
    Ref<Image> _giftIcon;      // the gift flies from here
    float _adBreakTimeout = 1; // seconds until the ad comes

    void Construct();
    static constexpr auto Inject = &AdBreakCanvas::Construct;

    QueuedEventsController& Queue() const { return _needs->queuedEventsController; } // where an ad waits for its turn
    AdBreakGift ChooseGift() const;
    void AnimateAdBreakCanvas(std::function<void()> onComplete, AdBreakGift gift);
    void HideAdBreakCanvas(); // harmless when it isn't there

private:
    void ShowGift(int gemTimes);
    void GiveGift();

    friend Container;
    struct Needs {
        MInterstitials& mInterstitials;
        QueuedEventsController& queuedEventsController;
        const InterstitialRewardCalculator& interstitialRewardCalculator;
        RewardEvents& rewardEvents;
        GemPromise& gemPromise;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    AdBreakGift _promised;
    int _gemTimes = 1; // that its gems count, as they were shown last
    Subscription _following;
};
BOOST_DESCRIBE_STRUCT(AdBreakCanvas, (), (_fader, _image, _gift, _giftAmountText, _giftIcon, _adBreakTimeout))
