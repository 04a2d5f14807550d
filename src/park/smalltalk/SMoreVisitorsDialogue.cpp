/*
 * Lets a resting employee remark that more visitors would be welcome while the player can pay for
 * a locked upgrade that adds them. Changes of state choose _availableWorker after a short wait,
 * and OnUpdate starts the speech from there. _dialogueDelay and _isSpeaking keep the remarks
 * apart.
 */
#include "park/smalltalk/SMoreVisitorsDialogue.h"

#include <algorithm>

#include "core/stats/LevelStats.h"
#include "core/texts/DoubleConverter.h"
#include "core/texts/Texts.h"
#include "economy/upgrades/LevelUpgradeScreen.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "economy/upgrades/UpgradeLocks.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "park/characters/CharacterInfo.h"
#include "park/speech/DialogueBubbleController.h"
#include "ui/base/MUI.h"

static const ContentKind<SMoreVisitorsDialogue> sMoreVisitorsDialogueKind;

static bool IsWithoutWork(const EmployeeInfo& employee) {
    const CharacterState state = employee.CharacterInfo->State.Get();
    return state == CharacterState::Sleeping || state == CharacterState::SleepWalking;
}

void SMoreVisitorsDialogue::OnInfoRegistered(EmployeeInfo& info) {
    WhileBothLast(info, info.CharacterInfo->State.Subscribe([this, &info](CharacterState) {
        if (IsWithoutWork(info)) StartTask("an employee rests", OnEmployeeStateChanged(info));
    }));
}

Task<> SMoreVisitorsDialogue::OnEmployeeStateChanged(Ref<EmployeeInfo> info) {
    static constexpr double Rests = 2; // seconds, until it isn't only between two tasks
    co_await Seconds{Rests};
    // The Ref is checked again because the employee may have gone during the wait.
    if (!info) co_return;
    // The last one found resting takes the place. One who is at work again gives it up only if it
    // is their own, so another's stays.
    if (IsWithoutWork(*info))
        _availableWorker = info;
    else if (_availableWorker == info)
        _availableWorker = {};
}

void SMoreVisitorsDialogue::OnUpdate(float dt) {
    // Without upgrades to speak of no delay is set, so this asks again at the next update.
    if (_dialogueDelay <= 0 && !_isSpeaking && _availableWorker) TryShowDialogue();
    if (_dialogueDelay > 0) _dialogueDelay -= static_cast<double>(dt);
}

// The more there is to win, the sooner it is said again.
void SMoreVisitorsDialogue::TryShowDialogue() {
    static constexpr double Minute = 60;
    const int upgrades = CountLockedUpgrades();
    if (upgrades == 0) return;
    // One upgrade gives 4 minutes, two give 3, and three or more give 2. The time runs from the
    // start of the speech, not its end.
    _dialogueDelay = (5 - std::min(upgrades, 3)) * Minute;
    StartTask("more guests would be welcome", Speak(_availableWorker));
}

int SMoreVisitorsDialogue::CountLockedUpgrades() const {
    const UpgradeLocks& locks = _needs->mLevelUpgrades.Locks();
    // Returns before the window is fetched and its upgrades are counted.
    if (locks.Targets().empty()) return 0; // a park without Wharf Street; this is asked at each step
    return static_cast<int>(std::ranges::count_if(
        _needs->mUI.GetWindow<LevelUpgradeScreen>().DisplayedUpgrades(), [&](const BaseLevelUpgrade* upgrade) {
            // An upgrade counts when it is locked, the money covers its cost and it is one that
            // adds customers; other kinds don't shorten the delay.
            return locks.IsLocked(*upgrade) &&
                   DoubleConverter::Covers(_needs->levelStats.Money.Get(), upgrade->Cost()) &&
                   dynamic_cast<const AddCustomerUpgrade*>(upgrade);
        }));
}

Task<> SMoreVisitorsDialogue::Speak(Ref<EmployeeInfo> worker) {
    static constexpr int Lines = 5;
    static constexpr double ReadingTime = 4; // seconds
    // Holds OnUpdate back from a second speech until Say has finished, even if the delay is over
    // by then.
    _isSpeaking = true;
    // The index counts from 0 but the terms from 1: index 0 gives "more_visitors_1".
    const std::string term = "more_visitors_" + std::to_string(_needs->random.Index("MoreVisitors", Lines) + 1);
    co_await _needs->dialogueBubbleController.Say(
        *worker->CharacterInfo->DialogueInfo,
        {.text = _needs->texts.Get(term), .type = DialogueBubbleType::MetaDialogue, .priority = 1, .showIcon = true},
        ReadingTime);
    _isSpeaking = false;
}
