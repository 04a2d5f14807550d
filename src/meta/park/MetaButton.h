#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/scene/Component.h"
#include "ui/elements/ITipOwner.h"
#include "ui/queue/IQueuedEvent.h"

class FootButton;
class IdleCurrencyController;
class LockableButton;
class MAudio;
class MCamera;
class MInterstitials;
class MSceneLoader;
class MUI;
class MVibration;
class MetaChecker;
class MetaInventory;
class ParkMarks;
class QueuedEventsController;
class ResearchAttemptController;
class Texts;
struct LevelStats;
struct RewardEvents;

// The way to Wharf Street, for players who have it. While somebody is there his park goes on, unseen and unheard.
class MetaButton : public Component, public IQueuedEventsHolder, public ITipOwner {
public:
    static constexpr int StarLevel = 4; // that brings the first idea, and opens it
    static bool IsStarLevelReached(const LevelStats& levelStats);

    Ref<FootButton> _view;
    Ref<::LockableButton> _lockableButton;
    Ref<Object> _marker; // there is something to do

    Signal<> Clicked;        // the player wants to go, and again when he goes
    Signal<> ReturnedToCore; // the park can be seen again

    void Construct(MSceneLoader& loader);
    static constexpr auto Inject = &MetaButton::Construct;

    void SwitchLockedTo(bool isLocked) const; // by the lesson of the first idea
    ::LockableButton& LockableButton() const { return *_lockableButton; }

    void Enable() override;
    void Disable() override { _openedDisposable.Clear(); }

    TipAlignment Alignment() const override { return TipAlignment::Right; }
    const Rect& SpawnPoint() const override;
    std::string Label() const override;

private:
    class MetaGameEvent;
    void OnClick();
    void GoToMeta();
    void DisableAllCoreLogic();
    void EnableAllCoreLogic();

    friend Container;
    struct Needs {
        const MetaChecker& metaChecker;
        const MetaInventory& metaInventory;
        const IdleCurrencyController& idleCurrencyController;
        const ResearchAttemptController& researchAttemptController;
        MSceneLoader& mSceneLoader;
        MUI& mUI;
        MCamera& mCamera;
        const ParkMarks& parkMarks;
        MAudio& mAudio;
        MVibration& mVibration;
        QueuedEventsController& queuedEventsController;
        const RewardEvents& rewardEvents;
        MInterstitials& mInterstitials;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::function<void()> _onReturned; // ends the event that lasts as long as the visit
    Subscriptions _lifetime, _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(MetaButton, (), (_view, _lockableButton, _marker))
