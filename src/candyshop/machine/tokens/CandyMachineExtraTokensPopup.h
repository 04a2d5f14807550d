#pragma once
#include "engine/motion/Tween.h"
#include "ui/base/Window.h"

class Button;
class CanvasGroup;
class PurchaseEvents;
class ShopIAPButton;
class UIRewardedButton;

// Offers tokens when there are none left. It gives nothing: whoever opened it acts on the answer.
class CandyMachineExtraTokensPopup : public Window {
public:
    using Super = Window;
    Ref<Button> _closeButton;
    Ref<CanvasGroup> _noThanksCG;                      // comes a little after the offer
    float _noThanksDelay = 1.2f, _noThanksDur = 0.4f;  // seconds
    float _rewardButtonDelay = 0.6f, _duration = 0.4f; // until the offer's button has grown, and can be used

    Signal<bool> Answered; // whether the player has earned it

    void Wake() override;

protected:
    void FadeIn() override;
    void OnClosed() override;
    virtual Object& Offer() const = 0; // its button
    virtual void LockOffer() = 0;
    virtual bool IsOfferLocked() const { return false; }
    virtual void PresentOffer() = 0;
    void Answer(bool isEarned) const {
        if (IsOpened.Get()) Answered.Raise(isEarned);
    }

private:
    Tween _growing;
};
BOOST_DESCRIBE_STRUCT(CandyMachineExtraTokensPopup, (),
                      (_closeButton, _noThanksCG, _noThanksDelay, _noThanksDur, _rewardButtonDelay, _duration))

// One more token for an ad.
class CandyMachineRewardTokensPopup : public CandyMachineExtraTokensPopup {
public:
    using Super = CandyMachineExtraTokensPopup;
    Ref<UIRewardedButton> _rewardedButton;

    WindowType _windowType() const override { return {"CandyMachineMoreTokens"}; }

private:
    Object& Offer() const override;
    void LockOffer() override;
    bool IsOfferLocked() const override;
    void PresentOffer() override;
};
BOOST_DESCRIBE_STRUCT(CandyMachineRewardTokensPopup, (CandyMachineExtraTokensPopup), (_rewardedButton))

// The same in the super game.
class CandyMachineRewardSuperTokensPopup : public CandyMachineRewardTokensPopup {
public:
    using Super = CandyMachineRewardTokensPopup;
    WindowType _windowType() const override { return {"CandyMachineIAPTokens"}; }

private:
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}
};
BOOST_DESCRIBE_STRUCT(CandyMachineRewardSuperTokensPopup, (CandyMachineRewardTokensPopup), ())

// All tokens of a super game for money.
class CandyMachineIAPTokensPopup : public CandyMachineExtraTokensPopup {
public:
    using Super = CandyMachineExtraTokensPopup;
    Ref<ShopIAPButton> _iapButton;

    WindowType _windowType() const override { return {"CandyMachineIAPTokens"}; }
    void Wake() override;

private:
    void OnOpened() override;
    Object& Offer() const override;
    void LockOffer() override;
    void PresentOffer() override;
    void SendOpenedEvent() override {}
    void SendClosedEvent() override {}

    friend Container;
    struct Needs {
        PurchaseEvents& purchaseEvents;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(CandyMachineIAPTokensPopup, (CandyMachineExtraTokensPopup), (_iapButton))
