#pragma once
#include "ui/base/Window.h"

class MPiggyBank;
class PurchaseEvents;

// Shows the piggy bank large, and sells it.
class PiggyBankScreen : public Window {
public:
    using Super = Window;

    Ref<Object> _buttonGlow; // while it can be bought

    WindowType _windowType() const override { return {"PiggyScreen"}; }

private:
    void OnOpened() override;

    friend Container;
    struct Needs {
        const MPiggyBank& mPiggyBank;
        PurchaseEvents& purchaseEvents;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(PiggyBankScreen, (), (_buttonGlow))
