#pragma once
#include "engine/frame/Clock.h"
#include "monetisation/offers/OfferWindow.h"

class Label;

// The offer of the day: another one each day, in turn.
class DailyOfferPopup : public OfferWindow {
public:
    using Super = OfferWindow;
    Ref<Label> _timeLeftText;

    void SetOfferParams(Instant dateTime, float duration); // its start, and seconds; before it opens
    std::vector<std::string> Products() const override {
        const std::string first = "com.vantrell.splashvale.daily_offer";
        return {first, first + "_tickets", first + "_boosters"};
    }
    WindowType _windowType() const override { return {"DailyOfferPopup"}; }
    void Update() override;

private:
    void OnOpened() override;
    void OnClosed() override;

    friend Container;
    struct Needs {
        const Clock& clock;
    };
    Given<Needs> _needs;
    Instant _startTime;
    float _duration = 0;
    bool _received = false; // bought, since it opened
};
BOOST_DESCRIBE_STRUCT(DailyOfferPopup, (OfferWindow), (_timeLeftText))
