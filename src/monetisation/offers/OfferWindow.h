#pragma once
#include <string>
#include <vector>

#include "engine/widgets/CanvasGroup.h"
#include "monetisation/offers/OfferContents.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "ui/base/Window.h"

class BaseUI;
class OfferPause;

// Sells something for money. What one gets and what it costs is there at once, and a tap closes it at any time.
class OfferWindow : public Window {
public:
    using Super = Window;
    Ref<ShopIAPButton> _buyButton;
    Ref<OfferContents> _contents;              // all that it gives
    Ref<CanvasGroup> _bg;                      // comes slower than what stands on it
    std::vector<Ref<Object>> _elementsToScale; // pop in, one after the other

    Signal<> Finished; // it is closed, or what was bought in it begins to leave the screen

    std::string ProductID() const;

protected:
    virtual ShopIAPButton& BuyButton() const { return *_buyButton; }
    void ShowContents() const;
    void OnPurchased(); // by its button, or otherwise

    void OnOpened() override;
    void OnClosing() override;
    void OnClosed() override;
    void FadeIn() override;

private:
    Task<> FinishAfterLoot();

    friend Container;
    struct Needs {
        BaseUI& baseUI;
        MAnalytics& mAnalytics;
        OfferPause& offerPause;
    };
    Given<Needs> _needs;
    bool _isFinished = false; // or will be by what was bought
    Subscriptions _bought;
};
BOOST_DESCRIBE_STRUCT(OfferWindow, (), (_buyButton, _contents, _bg, _elementsToScale))
