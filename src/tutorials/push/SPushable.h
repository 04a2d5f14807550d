#pragma once
#include "core/systems/BaseSystem.h"
#include "park/employees/PushableCharacterInfo.h"
#include "ui/queue/QueuedEventsController.h"

class BuildingInfo;
class Clock;
class FadeScreen;
class GameStats;
class MCamera;
class MGame;
class MUI;
class OutfitBuffInfluenceInfo;
class PrefsManager;
class Random;
class Texts;
class Tweens;
struct MetaBuffStats;

// Employees hurry by themselves now and then, by their outfits and by the player's cards. And a new player learns to
// tap them: as the first one sets off for the slide, the park stands still until it is tapped.
class SPushable : public BaseSystem<PushableCharacterInfo>, public IQueuedEventsHolder {
public:
    Signal<> TutorialAccelerated; // the player's tap ended the tutorial

    void Construct(const GameStats& gameStats);
    static constexpr auto Inject = &SPushable::Construct;

private:
    class PushTutorialEvent;

    void OnInfoRegistered(PushableCharacterInfo& character) override;
    void OnSystemDisable() override;
    void TryToAutoPush(PushableCharacterInfo& character, const OutfitBuffInfluenceInfo* outfits) const;

    Task<> ShowTutorial(Ref<PushableCharacterInfo> character);
    bool IsParkInSight() const;
    bool IsBehindSign(const Object& employee) const;
    void LookAtPlayer(const PushableCharacterInfo& character) const;
    static void GoOnWalking(const PushableCharacterInfo& character);
    void Accelerate();
    void SwitchBuildingsTo(bool canBeTapped) const;

    FadeScreen* _fader = nullptr;
    friend Container;
    struct Needs {
        MUI& mUI;
        MCamera& mCamera;
        MGame& mGame;
        QueuedEventsController& queuedEventsController;
        PrefsManager& prefsManager;
        const MetaBuffStats& metaBuffStats;
        Random& random;
        Texts& texts;
        Clock& clock;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    bool _isSubscribed = false; // the tutorial waits for its moment
    bool _isPaused = false;
};
