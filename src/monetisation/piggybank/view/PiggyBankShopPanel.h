#pragma once
#include "monetisation/piggybank/view/PiggyBankView.h"

class Tweens;

// The piggy bank in the shop.
class PiggyBankShopPanel : public PiggyBankView {
public:
    using Super = PiggyBankView;
    Ref<Object> _timerRect; // jumps now and then

    void Enable() override;

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(PiggyBankShopPanel, (PiggyBankView), (_timerRect))
