#pragma once
#include "monetisation/piggybank/view/PiggyBankView.h"

class Button;
class PiggyCurrencyAnimator;
class Tweens;

// The piggy bank below the upgrades: each one that is bought lets gems fly into it. A tap on the pig looks into it.
class MiniPiggyBankView : public PiggyBankView {
public:
    using Super = PiggyBankView;

    Ref<PiggyCurrencyAnimator> _currencyAnimator;
    Ref<Button> _clickableBack, _openButton;
    Ref<Object> _description; // while there is too little in it to be bought
    std::vector<Ref<Object>> _elementsToScale;

    Signal<> BackClicked;

    void Enable() override;

private:
    const Reactive<int>& ShownAmount() const override;
    bool IsAnimated() const override { return true; }
    void UpdateVisual(bool canPurchase) const;
    void PopIn() const;

    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(MiniPiggyBankView, (PiggyBankView),
                      (_currencyAnimator, _clickableBack, _openButton, _description, _elementsToScale))
