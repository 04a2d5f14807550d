#pragma once
#include "monetisation/offers/GameStartOffer.h"
#include "monetisation/offers/ultimate/UltimateOfferType.h"
#include "ui/queue/IQueuedEvent.h"

class MGame;
class MNonConsumables;
class MUI;
class QueuedEventsController;
class StarAmountProvider;
class UIClickableZone;
struct LevelStats;

struct UltimateOfferMemory {
    bool shownThisSession = false; // it opened by itself since the game was started
};

// A bundle of all that lasts, in one purchase: there until it is bought.
class UltimateOfferController : public GameStartOffer, public IQueuedIconSource, public IQueuedEventsHolder {
public:
    using Super = GameStartOffer;
    static constexpr double OpenWindowDelay = 1; // seconds

    Signal<bool, int> OnShowOfferButton; // whether it is there, and how much cheaper it is, in percent

    GameStartEventType EventType() const override { return GameStartEventType::UltimateOffer; }
    std::vector<GameStartEventType> SkipIfShown() const override { return {GameStartEventType::DailyOffer}; }
    std::string_view PrefIconShownKey() const override;
    QueuedEventType IconFliesAs() const override { return {"UltimateIcon", 105}; }

    void Initialize() override;
    void Show() override;

    UltimateOfferType GetOfferType() const; // None: the player has it
    int GetOfferPercentage() const;

private:
    bool IsEnded() const override;
    void FollowPurchases();
    void RevealButton();
    void ShowOfferButton(bool active);
    void FollowStars();
    void Queue();
    Task<> OpenSoon(std::function<void()> onFinished);

    friend Container;
    struct Needs {
        MUI& mUI;
        const MGame& mGame;
        const LevelStats& levelStats;
        const GameStats& gameStats;
        const StarAmountProvider& starAmountProvider;
        const MNonConsumables& mNonConsumables;
        UIClickableZone& uIClickableZone;
        const QueuedEventsController& queuedEventsController;
        UltimateOfferMemory& ultimateOfferMemory;
    };
    Given<Needs> _needs;
    bool _hasGreeted = false;
    std::shared_ptr<void> _parkLock; // while it comes by itself, until it is closed
    Subscriptions _lifetime;
    Subscriptions _offerDisposable; // until it is bought, or has greeted the player
    Subscriptions _opened;
};
BOOST_DESCRIBE_STRUCT(UltimateOfferController, (), ())
