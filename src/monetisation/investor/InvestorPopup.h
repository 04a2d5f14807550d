#pragma once
#include "monetisation/investor/InvestorOffer.h"
#include "ui/base/Window.h"

class GemPromise;
class IncomeBoosts;
class Label;
class MNonConsumables;
class MSpeed;
class Texts;
class UIInvestorProgress;
class UIInvestorView;
class UIRewardedButton;

// What the investor offers for an ad, and how far it is to his special visit.
class InvestorPopup : public Window {
public:
    using Super = Window;
    Ref<UIRewardedButton> _rewardedButton;
    Ref<Label> _topLabel, _midLabel;
    Ref<Object> _incomeMultiplierBadge; // boosts are in the amount
    Ref<Label> _incomeMultiplierLabel;
    Ref<Label> _unboosted; // the amount without them
    Ref<UIInvestorProgress> _investorProgress;
    Ref<UIInvestorView> _view;
    Ref<Object> _closeButton;

    Signal<const Object*> Taken; // the ad was watched; what it gives flies from there

    void Init(const InvestorOffer& offer);
    void UpdateProgress(int viewedCount); // and closes a little later

    WindowType _windowType() const override { return {"InvestorPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"InvestorScreen", 35}}; }

private:
    void OnOpened() override;
    void FadeIn() override;
    void ShowMoney();
    void ShowGems(int gems) const;
    void PopUp(Object& part, double after) const;

    friend Container;
    struct Needs {
        Texts& texts;
        const IncomeBoosts& incomeBoosts;
        const GemPromise& gemPromise;
        const MSpeed& mSpeed;
        const MNonConsumables& mNonConsumables;
    };
    Given<Needs> _needs;
    InvestorOffer _offer;
    Subscription _promise;
};
BOOST_DESCRIBE_STRUCT(InvestorPopup, (),
                      (_rewardedButton, _topLabel, _midLabel, _incomeMultiplierBadge, _incomeMultiplierLabel,
                       _unboosted, _investorProgress, _view, _closeButton))
