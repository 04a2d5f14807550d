#pragma once
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "progression/zones/ZoneUnlockedScreen.h"
#include "ui/queue/IQueuedEvent.h"

class MCamera;
class MGame;
class MInterstitials;
class MUI;
class ProgressEvents;
class QueuedEventsController;
class Scene;
class Tweens;
class ZoneOpening;
class ZoneRewards;
struct LevelStats;

// Tells the player about each new star level of the park, one at a time, and shows the zone that it opened.
class NewStarLevelEventController : public IQueuedEventsHolder {
public:
    void Construct(const MGame& game);
    static constexpr auto Inject = &NewStarLevelEventController::Construct;

    void Subscribe(); // once the stars that the park has already are counted

private:
    class ZoneUnlockingEvent;
    static constexpr int ZoneUnlockEventFrameDelay = 2;

    Task<> OnStarsLevelUpdated(int level);
    void OfferNext();
    void ShowNewLevelScreen(int level);
    void UpdateCameraBoundaries();
    void EndEvent(int level);
    void CoverUnseenZones() const;
    const BuildingUnlockLevelData* ZoneOf(int level) const; // none: it opened no zone
    ZoneUnlockedScreenData GetZoneScreenData(int level) const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MGame& mGame;
        MInterstitials& mInterstitials;
        ProgressEvents& progressEvents;
        QueuedEventsController& queuedEventsController;
        MCamera& mCamera;
        const LevelStats& levelStats;
        const ZoneRewards& zoneRewards;
        ZoneOpening& zoneOpening;
        Tweens& tweens;
        Scene& scene;
    };
    Given<Needs> _needs;
    std::function<void()> _onEventEnded; // of the event that plays
    bool _coinsFly = false;              // from the last card
    Subscriptions _lifetime, _screenSubscriptions;
};
