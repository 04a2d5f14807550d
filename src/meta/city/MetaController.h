#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/scene/Component.h"
#include "ui/queue/IQueuedEvent.h"

class AdBreakCanvas;
class BaseUI;
class BossRunningController;
class MAudio;
class MInterstitials;
class MSceneLoader;
class QueuedEventsController;
class MetaMainScreen;
struct RewardEvents;

// Wakes Wharf Street each time the player comes, and puts it to sleep when he goes back to his park. It stays loaded.
class MetaController : public Component, public IQueuedEventsHolder {
public:
    Ref<Object> _city;      // with its camera: there while the player is neither on the road nor in the office
    Ref<Object> _interface; // of the whole street
    Ref<AdBreakCanvas> _adBreak;

    Signal<> Awaken, Disposed; // the player has come, has gone
    Signal<> MetaEnabled;      // he sees the city
    Signal<> SwitchedToResearch, SwitchedToInventory;

    void Construct(MSceneLoader& loader);
    static constexpr auto Inject = &MetaController::Construct;

    void EnableMeta();
    void DisableMeta() const;
    void OpenInventory();
    BossRunningController& Street() const { return _needs->bossRunningController; }

private:
    class CoreGameEvent;
    void OnAwake();
    void LeaveResearch();
    void Dispose();
    void LoadMainScene();
    MetaMainScreen& Screen() const;

    friend Container;
    struct Needs {
        MSceneLoader& mSceneLoader;
        BaseUI& baseUI;
        MAudio& mAudio;
        QueuedEventsController& queuedEventsController;
        BossRunningController& bossRunningController;
        const RewardEvents& rewardEvents;
        MInterstitials& mInterstitials;
    };
    Given<Needs> _needs;
    std::function<void()> _onEnded; // of the event that lasts while the player is in his park
    Subscriptions _lifetime, _visit;
};
BOOST_DESCRIBE_STRUCT(MetaController, (), (_city, _interface, _adBreak))
