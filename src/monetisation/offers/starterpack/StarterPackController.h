#pragma once
#include <optional>

#include "engine/reactive/Reactive.h"
#include "monetisation/offers/GameStartOffer.h"

class Application;
class Clock;
class MUI;
class PurchaseEvents;
class Purchases;
class QueuedEventsController;
class StarterPackWindow;

// The starter pack: once ever, for a week from the moment the player first sees it.
class StarterPackController : public GameStartOffer {
public:
    using Super = GameStartOffer;
    static constexpr double SecondsIn7Days = 604799;
    static constexpr const char* StarterPackProductID = "com.vantrell.splashvale.starter_pack";

    Reactive<double> LeftTime{-1}; // seconds; below 0: it is not there (any more)

    void Construct(const Purchases& purchases, const Application& application);
    static constexpr auto Inject = &StarterPackController::Construct;

    GameStartEventType EventType() const override { return GameStartEventType::StarterPack; }
    std::vector<GameStartEventType> SkipIfShown() const override;
    std::string_view PrefIconShownKey() const override;

    void Initialize() override;
    void Show() override;
    void OpenWindowFromButton();
    void OpenWithAnnounce(); // at once, whatever the player saw today
    void MarkAsStarted();    // the player sees it

private:
    bool IsEnded() const override;
    std::optional<double> TimeLeft() const; // seconds; none before the player has seen it
    void StartOffer();
    Task<> AutoOpen();
    void OpenWindow();
    StarterPackWindow& LoadedWindow();
    void LoadWindowWithAnnounce();
    void CountDown();
    Task<> CountDownEachSecond();
    void DisposeOffer(); // bought, or its time is up
    void SaveShownToday() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        PurchaseEvents& purchaseEvents;
        PrefsManager& prefsManager;
        const Clock& clock;
        QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;
    Ref<StarterPackWindow> _window; // none until it is needed
    Subscriptions _lifetime, _opened;
};
BOOST_DESCRIBE_STRUCT(StarterPackController, (), ())
