#pragma once
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "progression/zones/ZoneUnlockedScreen.h"
#include "ui/queue/IQueuedEvent.h"

class MAnalytics;
class MCamera;
class MGame;
class MUI;
class QueuedEventsController;
class Scene;
class Tweens;
class ZoneRewards;
struct LevelStats;

// Tells the player about each new star level of the park, one at a time, and shows the zone that it opened.
class NewStarLevelEventController : public IQueuedEventsHolder {
public:
    void Construct(MUI& ui, MGame& game, MAnalytics& analytics, QueuedEventsController& queue, MCamera& camera,
                   const LevelStats& levelStats, const ZoneRewards& rewards, Tweens& tweens, Scene& scene);
    static constexpr auto Inject = &NewStarLevelEventController::Construct;

    void Subscribe(); // once the stars that the park has already are counted

private:
    class ZoneUnlockingEvent;
    static constexpr int ZoneUnlockEventFrameDelay = 2;

    Task<> OnStarsLevelUpdated(int level);
    void OfferNext();
    void ShowNewLevelScreen(int level);
    void UpdateCameraBoundaries();
    void EndEvent();
    ZoneUnlockedScreenData GetZoneScreenData(int level) const;

    MUI* _mui = nullptr;
    MGame* _mGame = nullptr;
    MAnalytics* _mAnalytics = nullptr;
    QueuedEventsController* _queuedEventsController = nullptr;
    MCamera* _mCamera = nullptr;
    const LevelStats* _levelStats = nullptr;
    const ZoneRewards* _rewards = nullptr;
    Tweens* _tweens = nullptr;
    Scene* _scene = nullptr;
    std::function<void()> _onEventEnded; // of the event that plays
    Subscriptions _lifetime, _screen;
};
