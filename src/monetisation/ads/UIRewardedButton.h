#pragma once
#include <functional>
#include <string>

#include "analytics/ads/AdViewType.h"
#include "core/pool/PooledBehaviour.h"
#include "engine/content/Names.h"
#include "engine/content/Templates.h"
#include "engine/reactive/Signal.h"
#include "engine/widgets/UpdatedOnSight.h"
#include "engine/widgets/drawing/Icon.h"

class AdEvents;
class BaseUI;
class Button;
class FlyingWorldTicket;
class GameStats;
class GemPromise;
class Image;
class Label;
class MAds;
class MAudio;
class MNonConsumables;
class MPool;
class MRemoteConfig;
class MSceneLoader;
class Panel;
class Texts;

enum class RewardedButtonState { None, Waiting, Ready, Ticket, Free };

struct RewardedButtonLook {
    Tone tone = Tone::Violet;
    IconName icon; // none if empty
    Term text;
};
BOOST_DESCRIBE_STRUCT(RewardedButtonLook, (), (tone, icon, text))

// The one button that gives something for a rewarded ad. It shows by itself whether it is free, takes a ticket or an
// ad, or has to wait for one. Its window tells it what to do then:
//
//     _button->Initialize([this, day = _today] { GiveDouble(day); });
//
// What it was told when it was tapped is done, whatever it has been told since: midnight may pass during an ad.
class UIRewardedButton : public Component, public UpdatedOnSight {
public:
    Ref<::Button> _button;
    Ref<::Button> _skipAdButton; // that declines the offer; may be left out
    std::string _placement;      // as reports name it
    AdViewType _adViewType = AdViewType::None;
    Ref<Image> _adIcon;
    Ref<Label> _buttonText;
    Ref<Panel> _buttonImage;
    RewardedButtonLook _waiting{Tone::Grey, {"Clock"}, "AdSoon"}, _ready{Tone::Violet, {"Film"}, "AdGet"},
        _ticket{Tone::Violet, {"Ticket"}, "AdGet"}, _freeLook{Tone::Green, {}, "AdFree"};
    TemplateOf<FlyingWorldTicket> _flyingTicket;
    bool _isFreeWithUltimateOffer = false; // for who has bought that

    Signal<float> TicketFlies; // into it, for so many seconds

    void Enable() override;
    void OnSight() override { CheckState(WantedState()); }
    void Disable() override { _enabled.Clear(); }

    ::Button& Button() const { return *_button; }
    RewardedButtonState State() const { return WantedState(); }

    // Each time that it is presented.
    void Initialize(std::function<void()> onAdSuccess, std::function<void()> onAdUnSuccess = {});
    void SetFree(bool free);
    void PingAdViewInteraction(bool isFree) const; // reports that the offer was seen
    void LockButtons() const { SetInteractable(false); }
    void UnlockButton() const;
    bool IsLocked() const; // as while the player pays: the window gives nothing else then
    void CheckState(RewardedButtonState state);

protected:
    void ShowAnew(); // what it says has changed
    virtual void SwitchOutlookTo(RewardedButtonState state) const;
    virtual void ShowText(Label& label, const std::string& term) const;

private:
    void OnClick();
    RewardedButtonState WantedState() const;
    bool IsFree() const;
    bool HoldsTicket() const;
    void SetInteractable(bool on) const;
    void PayWithTicket();
    void OnTicketLanded();
    void ReactToRewardedResult(bool isEarned);

    friend Container;
    struct Needs {
        MAds& mAds;
        AdEvents& adEvents;
        const GameStats& gameStats;
        const MRemoteConfig& mRemoteConfig;
        MPool& mPool;
        MAudio& mAudio;
        BaseUI& baseUI;
        const MNonConsumables& mNonConsumables;
        MSceneLoader& mSceneLoader;
        GemPromise& gemPromise;
    };
    Given<Needs> _needs;
    std::function<void()> _onAdSuccess, _onAdUnSuccess;
    std::function<void()> _successAtTap; // the former, as it was tapped
    RewardedButtonState _currentState = RewardedButtonState::None;
    bool _free = false;
    int _gemTimes = 1; // that gems counted as it was tapped
    Subscriptions _enabled;
};
BOOST_DESCRIBE_STRUCT(UIRewardedButton, (),
                      (_button, _skipAdButton, _placement, _adViewType, _adIcon, _buttonText, _buttonImage, _waiting,
                       _ready, _ticket, _freeLook, _flyingTicket, _isFreeWithUltimateOffer))

// Says how many times as much the ad gives: {0} in its texts.
class UIRewardedButtonWithCustomText : public UIRewardedButton {
public:
    using Super = UIRewardedButton;

    void SetMultiplier(float multiplier);

private:
    void ShowText(Label& label, const std::string& term) const override;
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
    std::string _multiplier;
};
BOOST_DESCRIBE_STRUCT(UIRewardedButtonWithCustomText, (UIRewardedButton), ())
