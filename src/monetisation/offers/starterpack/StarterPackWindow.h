#pragma once
#include "monetisation/offers/OfferWindow.h"

class Label;
class StarterPackController;

class StarterPackWindow : public OfferWindow {
public:
    using Super = OfferWindow;
    Ref<Label> _timer;

    std::vector<std::string> Products() const override { return {"com.vantrell.splashvale.starter_pack"}; }
    Needed NeededIn() const override { return Needed::BoxAndClothes; }
    WindowType _windowType() const override { return {"StarterPackWindow"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"StarterPackOpening", 30}}; }

private:
    void OnOpened() override;
    void FadeIn() override;

    friend Container;
    struct Needs {
        StarterPackController& starterPackController;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(StarterPackWindow, (OfferWindow), (_timer))
