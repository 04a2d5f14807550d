#pragma once
#include "assistant/arrival/AssistantLevelInfo.h"
#include "assistant/visits/AssistantState.h"
#include "core/systems/BaseSystem.h"

class AssistantAppearAnimator;
class AssistantConfig;
class AssistantInfo;
class AssistantItemsController;
class AssistantOfflineChecker;
class AssistantPopup;
class AssistantTimer;
class AssistantUIMediator;
class GameConfig;
class MAfkTimer;
class MAudio;
class MGame;
class MPool;
class MRemoteConfig;
class MUI;
class OutfitEvents;
class OutfitsConfig;
class PrefsManager;
class SStationIncome;
class StarAmountProvider;
class Tweens;
struct OutfitBuffStats;

// A guest star drops by, waits to be asked, works for a while in what he wears, and goes. What his clothes give counts
// exactly as long as he is at work, whatever becomes of the park meanwhile.
class SAssistant : public BaseSystem<AssistantLevelInfo>, public ISystemWithUpdate {
public:
    bool _asksForStars = true; // in the first park

    AssistantInfo* Assistant() const { return _assistantInfo.Get(); } // none until he came once
    const Reactive<AssistantState>& CurrentState() const;
    AssistantUIMediator& UIMediator() const { return _needs->assistantUIMediator; }

private:
    void OnInfoRegistered(AssistantLevelInfo& park) override;
    void OnUpdate(float) override;
    void OnSystemDisable() override;

    void CreateAssistantTimer();
    void StartAssistantLogic();
    Task<> BringLetters(); // they wait for their turn
    void FollowPlayer(AssistantPopup& window);

    void UpdateAssistantState(AssistantState state);
    void SpawnAssistant();
    void ShowAssistant(bool force);
    void LaunchAssistant();
    void WaitAssistantWalkBack();
    Task<> WalkAssistantBack();
    void OnBackAtPlace();
    void SetWaitingLook();
    void HideAssistant();
    void RecordIncome(double share);
    void EndBuffs() const;

    void OnNextAssistantClick();
    void OnSelectAssistantClick(bool bestForAd);
    void ExtendAssistant();

    friend Container;
    struct Needs {
        AssistantTimer& assistantTimer;
        AssistantItemsController& assistantItemsController;
        AssistantAppearAnimator& assistantAppearAnimator;
        AssistantOfflineChecker& assistantOfflineChecker;
        AssistantUIMediator& assistantUIMediator;
        const AssistantConfig& assistantConfig;
        const GameConfig& gameConfig;
        const MGame& mGame;
        const MRemoteConfig& mRemoteConfig;
        const StarAmountProvider& starAmountProvider;
        const SStationIncome& sStationIncome;
        const OutfitsConfig& outfitsConfig;
        const MAfkTimer& mAfkTimer;
        OutfitBuffStats& outfitBuffStats;
        PrefsManager& prefsManager;
        OutfitEvents& outfitEvents;
        MAudio& mAudio;
        MPool& mPool;
        MUI& mUI;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Ref<AssistantLevelInfo> _levelInfo;
    Ref<AssistantInfo> _assistantInfo;
    bool _assistantExtended = false; // he works for the second time in this visit
    double _recordedIncome = 0;      // that he brought in this visit
    Subscriptions _walk;
};
BOOST_DESCRIBE_STRUCT(SAssistant, (), (_asksForStars))
