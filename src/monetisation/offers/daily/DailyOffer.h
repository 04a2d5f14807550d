#pragma once
#include <boost/describe.hpp>

#include "engine/frame/Clock.h"
#include "monetisation/offers/GameStartOffer.h"
#include "ui/queue/IQueuedEvent.h"

class DailyOfferPopup;
class Label;
class MUI;
class PurchaseEvents;
class Purchases;
class QueuedEventsController;
class ScreenButton;

// The offer of the day, a limited-time offer: for two hours from its first session on, once a day, and never on the
// first day on which there are boxes. It is its own button on the main screen.
class DailyOffer : public GameStartOffer, public IQueuedIconSource, public IQueuedEventsHolder {
public:
    using Super = GameStartOffer;
    static constexpr float OfferDuration = 7200; // seconds

    Ref<ScreenButton> _button;
    Ref<Label> _timeLeftText;

    void Construct(const Purchases& purchases);
    static constexpr auto Inject = &DailyOffer::Construct;

    GameStartEventType EventType() const override { return GameStartEventType::DailyOffer; }
    std::vector<GameStartEventType> SkipIfShown() const override { return {}; }
    std::string_view PrefIconShownKey() const override;
    QueuedEventType IconFliesAs() const override { return {"DailyIcon", 105}; }

    void Initialize() override;
    void Show() override;
    void Update() override;

    void BeginToday(); // from now on, also when today's was taken

protected:
    struct SavedAs {
        std::string_view iconShown, takenToday, lastSession;
    };
    virtual const SavedAs& Saved() const;
    virtual DailyOfferPopup& Popup() const;

private:
    bool IsEnded() const override;
    void LoadOffer();
    void StartOffer(Instant start);
    void EndForToday();
    void OnOpenButtonClicked();
    void OpenPopup(std::function<void()> onFinished);

    friend Container;
    struct Needs {
        MUI& mUI;
        QueuedEventsController& queuedEventsController;
        PurchaseEvents& purchaseEvents;
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    Instant _timerStartTime;
    bool _isOpening = false; // its turn comes, or has come
    Subscriptions _lifetime, _popupDisposable;
};
BOOST_DESCRIBE_STRUCT(DailyOffer, (), (_button, _timeLeftText))
