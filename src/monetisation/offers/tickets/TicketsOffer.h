#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/frame/Clock.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "ui/queue/IQueuedEvent.h"

class MAds;
class MRemoteConfig;
class MUI;
class OfferEvent;
class PrefsManager;
class Purchases;
class TicketsOfferPopup;

// Offers tickets to who watches many ads: after so many of them, and once a day at most.
// Each pack is offered twice, then a larger one, until some are bought.
class TicketsOffer : public Component, public IQueuedEventsHolder {
public:
    int _firstOfferRewards = 3;                 // ads until the first offer
    int _repeatingOfferRewards = 15;            // and from one to the next
    std::vector<int> _adsLevels{0, 0, 1, 1, 2}; // the pack of each offer; the last one stays
    double _offerShowDelay = 1;                 // seconds, once the screen is free

    void Construct(const MAds& ads, const Purchases& purchases, const MRemoteConfig& remotes);
    static constexpr auto Inject = &TicketsOffer::Construct;

    void OfferPack(int number); // from 1; the nearest that there is

private:
    bool ShouldShowOffer(int ads) const;
    void OnAdShown();
    int TakeLevel();
    bool WasOfferedToday() const;
    void CreateOffer(int level);
    void OpenPopup(int level, std::function<void()> onFinished);
    TicketsOfferPopup& Popup();
    void OnOfferTaken();

    friend Container;
    struct Needs {
        MUI& mUI;
        PrefsManager& prefsManager;
        const Clock& clock;
    };
    Given<Needs> _needs;
    bool _isEnabled = false;
    std::weak_ptr<OfferEvent> _offer; // that waits or shows
    Subscriptions _lifetime, _opened;
};
BOOST_DESCRIBE_STRUCT(TicketsOffer, (), (_firstOfferRewards, _repeatingOfferRewards, _adsLevels, _offerShowDelay))
