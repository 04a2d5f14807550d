/*
 * Runs the visits of an assistant to a park: he appears, is chosen in a popup, works for a time,
 * walks back to his place and can be kept once more before he vanishes. The timer holds the state;
 * clicks in the popup only steer it, and UpdateAssistantState turns its changes into what is seen
 * and what is earned. It all waits for a registered park, for the amount of stars and for the star
 * provider's word. Leaving the park clears the body and the buffs, while the saves keep what the
 * next start needs.
 */
#include "assistant/SAssistant.h"

#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/OutfitEvents.h"
#include "assistant/arrival/AssistantAppearAnimator.h"
#include "assistant/candidates/AssistantItemsController.h"
#include "assistant/invites/AssistantInvitesPopup.h"
#include "assistant/invites/AssistantOfflineChecker.h"
#include "assistant/visits/AssistantConfig.h"
#include "assistant/visits/AssistantKeys.h"
#include "assistant/visits/AssistantTimer.h"
#include "assistant/window/AssistantPopup.h"
#include "assistant/window/AssistantUIMediator.h"
#include "config/GameConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "core/script/Answers.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "events/stars/StarAmountProvider.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/Turning.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/EmployeeInfo.h"
#include "park/employees/UnpackingInfo.h"
#include "park/income/SStationIncome.h"
#include "park/levels/MGame.h"
#include "saves/InvariantNumbers.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/MAfkTimer.h"
#include "ui/base/MUI.h"

using enum AssistantState;

static const ServiceKind<SAssistant> sAssistantKind;
// Answers with the name of the state, so a script can wait with `until assistant == Used`. A state
// without a described name gives an empty text.
static const AnswerOf<SAssistant> assistantAnswer("assistant", [](const SAssistant& assistant) {
    return std::string(boost::describe::enum_to_string(assistant.CurrentState().Get(), ""));
});

// Outlives a restart: ShowAssistant reads the sum back and RecordIncome goes on adding to it.
static const PrefKey<double> RecorderIncome{"AssistantRecorderIncome"};

void SAssistant::OnInfoRegistered(AssistantLevelInfo& park) {
    // The first park stays until OnSystemDisable forgets it; another that registers meanwhile is
    // ignored. The remote switch is read just here, so turning it on later doesn't bring him into
    // a park already registered.
    if (_levelInfo || !_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseAssistant)) return;
    _levelInfo = park;
    LifetimeDisposables.Add(FirstTrue(_needs->mGame.StarsAmountInitialized, [this] { CreateAssistantTimer(); }));
}

void SAssistant::CreateAssistantTimer() {
    LifetimeDisposables.Add(_needs->starAmountProvider.WhenThere(StarDependedEventType::Assistant,
                                                                 _needs->gameConfig.SkipTutorial || !_asksForStars,
                                                                 [this] { StartAssistantLogic(); }));
}

const Reactive<AssistantState>& SAssistant::CurrentState() const { return _needs->assistantTimer.State; }

void SAssistant::StartAssistantLogic() {
    // Comes before the subscriptions below, so that UpdateAssistantState begins from the state in
    // the saves.
    _needs->assistantTimer.Restore();
    FollowPlayer(_needs->mUI.GetWindow<AssistantPopup>());
    LifetimeDisposables.Add(_needs->sStationIncome.Paid.Subscribe([this](const Payout& payout) {
        if (payout.assistantShare > 0) RecordIncome(payout.assistantShare);
    }));
    LifetimeDisposables.Add(
        _needs->assistantTimer.State.Subscribe([this](AssistantState state) { UpdateAssistantState(state); }));
    LifetimeDisposables.Add(_needs->mAfkTimer.PauseTimeSkipped.Subscribe([this](float) {
        if (_needs->assistantTimer.UsedTimeLeft() <= 0) EndBuffs(); // or the whole time away would be paid with him
    }));
    // Calls from the time away are dropped until his lesson has been shown. After it, letters come
    // only if there was at least one call.
    if (_needs->prefsManager.GetInt(AssistantKeys::TutorialShown) != 1)
        _needs->assistantOfflineChecker.Drop();
    else if (_needs->assistantOfflineChecker.CheckOfflineCalls().calls > 0)
        StartTask("bring letters for the player's worker", BringLetters());
}

Task<> SAssistant::BringLetters() {
    co_await Seconds{0.5};
    _needs->mUI.ShowWindowByFade<AssistantInvitesPopup>();
}

// None of these clicks touches his body. They change the candidates or the timer, and the timer's
// new state comes back through UpdateAssistantState.
void SAssistant::FollowPlayer(AssistantPopup& window) {
    LifetimeDisposables.Add(window.InviteClicked.Subscribe([this] { OnSelectAssistantClick(false); }));
    LifetimeDisposables.Add(window.NextOfferClicked.Subscribe([this] { OnNextAssistantClick(); }));
    LifetimeDisposables.Add(window.InviteBestClicked.Subscribe([this] {
        // Has to come first, because OnSelectAssistantClick saves whichever index is current.
        _needs->assistantItemsController.SetBestAssistant();
        OnSelectAssistantClick(true);
    }));
    LifetimeDisposables.Add(window.LetGoClicked.Subscribe([this] { _needs->assistantTimer.ForceToNotAvailable(); }));
    LifetimeDisposables.Add(window.ExtendClicked.Subscribe([this] { ExtendAssistant(); }));
}

void SAssistant::OnUpdate(float) {
    // OnSystemDisable sets IsRunning to false, so the timer gets no more steps from here once the
    // park is gone.
    if (_needs->assistantTimer.IsRunning.Get())
        _needs->assistantTimer.Step(_needs->mUI.GetWindow<AssistantPopup>().IsOpened.Get());
}

// Whoever comes back to this park, or into another one, finds him as the saves tell.
void SAssistant::OnSystemDisable() {
    EndBuffs();
    _needs->assistantAppearAnimator.Stop();
    // Dropped before the two pointers below are cleared, since the callbacks in it reach through
    // both.
    _walk.Clear();
    _needs->assistantTimer.IsRunning.Set(false);
    // Lets OnInfoRegistered accept the next park.
    _levelInfo = nullptr;
    // The body belongs to the pool and goes back there; the next ShowAssistant then has to spawn
    // one.
    if (_assistantInfo) _assistantInfo->Owner().Find<PooledEmployeeInfo>()->ReturnToPool();
    _assistantInfo = nullptr;
}

// Called in whatever state he is, also when he never came, so both steps have to bear having
// nothing to end.
void SAssistant::EndBuffs() const {
    _needs->assistantItemsController.RemoveOutfitBuffs();
    _needs->outfitBuffStats.AssistantProfitPercent = 0;
}

void SAssistant::UpdateAssistantState(AssistantState state) {
    // He brings profit in the state Used alone. There LaunchAssistant sets the percentage, and
    // each other state clears it first.
    if (state != Used) _needs->outfitBuffStats.AssistantProfitPercent = 0;
    if (state == Animating || state == ForceSpawn) return ShowAssistant(state == ForceSpawn);
    // Just the two states above may create him. For the others there is nothing to change without
    // a body, as when the saves say that he isn't available.
    if (!_assistantInfo) return;
    switch (state) {
        case NotAvailable:
            return HideAssistant();
        case Used:
            return LaunchAssistant();
        case WalkingBack:
            return WaitAssistantWalkBack();
        case AwaitingRestart:
            _needs->mUI.GetWindow<AssistantPopup>().SetExtendView();
            return SetWaitingLook();
        default:
            return;
    }
}

void SAssistant::SpawnAssistant() {
    Object& place = *_levelInfo->_assistantPoint;
    Object& body = _needs->mPool
                       .Get(_needs->assistantConfig.AssistantTemplate,
                            {.parent = place.Parent(), .position = place.Position(), .rotation = place.Rotation()})
                       .Owner();
    body.name = "Assistant";
    _assistantInfo = *body.Find<AssistantInfo>();
    _assistantInfo->EmployeeInfo->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::PackedUnpackingParams);
    // He can't be pushed yet; SetWaitingLook turns this on when he waits to be extended.
    _assistantInfo->SetColliderStatus(false);
    if (!_needs->gameConfig.SkipTutorial && _needs->prefsManager.GetInt(AssistantKeys::TutorialShown) != 1)
        _needs->assistantUIMediator.SetAllowPopupOpen(false); // his lesson opens it
    LifetimeDisposables.Add(
        _assistantInfo->AssistantPushed.Subscribe([this] { _needs->assistantUIMediator.AssistantClicked(); }));
    LifetimeDisposables.Add(_needs->assistantItemsController.AssistantItemsChanged.Subscribe([this] {
        // The subscription can last longer than his body, which OnSystemDisable gives back.
        if (_assistantInfo) _needs->assistantItemsController.CurrentOutfit().Dress(_assistantInfo->Owner());
    }));
}

void SAssistant::ShowAssistant(bool force) {
    // HideAssistant keeps the body and only switches it off, so later visits to the same park use
    // it again.
    if (!_assistantInfo) SpawnAssistant();
    // A walk left from the last visit would otherwise still call OnBackAtPlace during this one.
    _walk.Clear();
    _recordedIncome = _needs->prefsManager.GetDouble(RecorderIncome);
    _assistantExtended = _needs->prefsManager.GetInt(AssistantKeys::Extended) == 1;
    _needs->assistantItemsController.GenerateAssistantLoots();
    auto& window = _needs->mUI.GetWindow<AssistantPopup>();
    window.SetAssistantViews();
    // Without force he only makes his entrance here, and work begins once he is chosen. With force
    // he was chosen before, so the rest does at once what a click would have done.
    if (!force) return _needs->assistantAppearAnimator.CreateAssistantEvent(*_assistantInfo, *_levelInfo);
    // Puts the saved choice back before LaunchAssistant reads the current outfit; without it he
    // could come back as another candidate.
    _needs->assistantItemsController.SetIndex(_needs->prefsManager.GetInt(AssistantKeys::SelectedIndex));
    _needs->assistantAppearAnimator.ForceSpawnAssistant(*_assistantInfo, *_levelInfo);
    _needs->assistantTimer.StartActiveTimer();
    LaunchAssistant(); // who is only being told of the first state doesn't hear of the next
}

void SAssistant::LaunchAssistant() {
    EmployeeInfo& employee = *_assistantInfo->EmployeeInfo;
    AssistantItemsController& candidates = _needs->assistantItemsController;
    _assistantInfo->SetColliderStatus(false);
    candidates.SaveOutfitsToCache();
    candidates.ActivateOutfitBuffs(*employee.OutfitBuffInfluenceInfo);
    // ShowAssistant gets here with the percentage just set to 0, so it has to be worked out anew
    // at each launch.
    _needs->outfitBuffStats.AssistantProfitPercent =
        candidates.CurrentOutfit().GetTotalProfitPercent(_needs->outfitsConfig);
    // This and the next lines undo what walking back left behind. After an extension he would
    // otherwise still count as leaving and sleep quietly.
    employee.EmployeeLeaving.Set(false);
    employee.Busy = false;
    employee.CharacterInfo->SleepsQuietly = false;
    employee.CharacterInfo->State.Set(CharacterState::Sleeping);
    employee.UnpackingInfo->UnpackingParams.Set(UnpackingInfo::UnpackedUnpackingParams);
    _needs->mUI.GetWindow<AssistantPopup>().SetActiveView();
}

// Whom he was called to, he still serves: that guest would wait for ever.
void SAssistant::WaitAssistantWalkBack() {
    EmployeeInfo& employee = *_assistantInfo->EmployeeInfo;
    // Set at once, even while he is busy: only the walk waits for the guest, not the news that he
    // leaves.
    employee.EmployeeLeaving.Set(true);
    const auto walk = [this] { StartTask("the assistant walks back", WalkAssistantBack()); };
    if (!employee.Busy) return walk();
    // Takes `walk` by value, as the local one is gone when the serving ends. Kept in _walk, so
    // that hiding him or showing him anew calls it off.
    _walk.Add(employee.CharacterInfo->OnServingFinished.SubscribeOnce([walk](StationInfo*) { walk(); }));
}

Task<> SAssistant::WalkAssistantBack() {
    co_await Frames{1}; // whoever hears that he is done has sent him to sleep by then
    // The state may have changed during that frame, for instance because he was let go, and then
    // he mustn't set off.
    if (_needs->assistantTimer.State.Get() != WalkingBack) co_return;
    EmployeeInfo& employee = *_assistantInfo->EmployeeInfo;
    CharacterInfo& character = *employee.CharacterInfo;
    employee.Busy = false;
    // Set before he arrives, because OnBackAtPlace puts him to sleep; LaunchAssistant takes it
    // back.
    character.SleepsQuietly = true;
    character.State.Set(CharacterState::Walking);
    character.WalkableComponent->SetTarget.Raise(_levelInfo->_assistantPoint->Position());
    _walk.Add(character.WalkableComponent->OnPointReached.SubscribeOnce([this] { OnBackAtPlace(); }));
}

void SAssistant::OnBackAtPlace() {
    const EmployeeInfo& employee = *_assistantInfo->EmployeeInfo;
    employee.CharacterInfo->State.Set(CharacterState::Sleeping);
    employee.UnpackingInfo->UnpackingParams.Set(UnpackingInfo::PackedUnpackingParams);
    // A visit is extended once at most: after the second turn of work he goes for good, after the
    // first the waiting timer starts.
    if (_assistantExtended)
        _needs->assistantTimer.ForceToNotAvailable();
    else
        _needs->assistantTimer.StartWaitingTimer();
}

void SAssistant::SetWaitingLook() {
    EndBuffs();
    CharacterInfo& character = *_assistantInfo->EmployeeInfo->CharacterInfo;
    character.Animator->SetTrigger("Waving");
    // From now on a push reaches AssistantUIMediator through the subscription made in
    // SpawnAssistant.
    _assistantInfo->SetColliderStatus(true);
    TurnTo(_needs->tweens, *character.WalkableComponent, ForwardOf(_levelInfo->_assistantPoint->Rotation()), 0.3);
}

// Like a soap bubble.
void SAssistant::HideAssistant() {
    static constexpr float Smallest = 0.2f;
    EndBuffs();
    _walk.Clear();
    _needs->assistantAppearAnimator.Stop();
    _assistantInfo->SetColliderStatus(false);
    _assistantInfo->EmployeeInfo->UnpackingInfo->UnpackingParams.Set(UnpackingInfo::PackedUnpackingParams);
    _assistantExtended = false;
    _recordedIncome = 0;
    {
        // Both values are saved as one, so that the saves don't hold a cleared income beside an
        // extension of the visit that is over.
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->prefsManager.SetDouble(RecorderIncome, 0);
        _needs->prefsManager.SetInt(AssistantKeys::Extended, 0);
    }
    _needs->mUI.CloseWindowByFade<AssistantPopup>();
    Object& body = _assistantInfo->Owner();
    _needs->tweens.Scale(body, Vec3(Smallest), 0.27).With(Ease::OutSine).After(0.07).Then([this, &body] {
        body.SetActive(false);
        // The body is used again, so it needs its full size back. It is switched off first, or he
        // would flash up whole for a moment.
        body.SetLocalScale(Vec3(1));
        // Has no parent, since an effect below the body would be switched off with it.
        _assistantInfo->HidingVFX.GetWithoutParent(body, _needs->mPool);
    });
    _needs->mAudio.PlaySound(AudioEvent::InvestorHide);
}

void SAssistant::RecordIncome(double share) {
    _recordedIncome += share;
    // Saves the whole sum and not the share, so a later value simply replaces an earlier one. It
    // rides along with the next write, and payouts don't each cause one.
    _needs->prefsManager.SetStringWithNextWrite(RecorderIncome, ToInvariantText(_recordedIncome));
}

void SAssistant::OnNextAssistantClick() {
    _needs->assistantItemsController.SetNextAssistant();
    // Comes after the controller has moved on, so that the window finds the new index.
    _needs->mUI.GetWindow<AssistantPopup>().ChangeAssistantIndex();
}

void SAssistant::OnSelectAssistantClick(bool bestForAd) {
    // The choice and the start of his time belong together: a restart that finds him at work reads
    // SelectedIndex to bring the same one back.
    const PrefsManager::Batch together(_needs->prefsManager);
    const int index = _needs->assistantItemsController.AssistantIndex();
    _needs->prefsManager.SetInt(AssistantKeys::SelectedIndex, index);
    _needs->assistantTimer.StartActiveTimer();
    _needs->outfitEvents.OnAssistantSelect(index, bestForAd);
}

void SAssistant::ExtendAssistant() {
    // The click can come when the waiting is already over, and then it mustn't start another turn.
    if (_needs->assistantTimer.State.Get() != AwaitingRestart) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    // Set before the timer starts, so that OnBackAtPlace lets him go after this turn. The saved
    // copy does the same after a restart, when ShowAssistant reads it.
    _assistantExtended = true;
    _needs->prefsManager.SetInt(AssistantKeys::Extended, 1);
    _needs->prefsManager.SetInt(AssistantKeys::SelectedIndex, _needs->assistantItemsController.AssistantIndex());
    _needs->assistantTimer.StartActiveTimer();
}
