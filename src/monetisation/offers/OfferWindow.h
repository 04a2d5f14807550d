#pragma once
#include <string>
#include <vector>

#include "engine/widgets/CanvasGroup.h"
#include "monetisation/offers/OfferContents.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "ui/base/Window.h"

class ContentCheck;
class PurchaseEvents;
class QueuedEventsController;

// A sale: something for money. What one gets and what it costs is there at once, and a tap closes it at any time.
class OfferWindow : public Window {
public:
    using Super = Window;
    Ref<ShopIAPButton> _buyButton;
    Ref<OfferContents> _contents;              // all that it gives
    Ref<CanvasGroup> _bg;                      // comes slower than what stands on it
    std::vector<Ref<Object>> _elementsToScale; // pop in, one after the other

    Signal<> Finished; // it is closed, or what was bought in it was seen
    bool IsInUse() const { return IsOpened.Get() || _awaitsLoot; }

    const std::string& ProductID() const { return _buyButton->ProductID(); }

    // What it can sell, and what each of these must give: after a purchase the popup queue waits until that was seen.
    enum class Needed { Nothing, Box, BoxAndClothes, Clothes };
    virtual std::vector<std::string> Products() const = 0;
    virtual Needed NeededIn() const { return Needed::Box; }
    void CheckSettings(const ContentCheck& check) const;

protected:
    void OnPurchased(); // by its button, or otherwise

    void OnOpened() override;
    void OnClosing() override;
    void FadeIn() override;

private:
    Task<> FinishAfterLoot();

    friend Container;
    struct Needs {
        PurchaseEvents& purchaseEvents;
        const QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
    bool _isFinished = false; // or will be by what was bought
    bool _awaitsLoot = false;
};
BOOST_DESCRIBE_STRUCT(OfferWindow, (), (_buyButton, _contents, _bg, _elementsToScale))
