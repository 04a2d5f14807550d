/*
 * Keeps and saves how far a visit has come: its step, the catch, the finished quests and the keys.
 * Enter is the way from step to step, and it also turns the balance, the rewards and the quests to
 * the ordinary or the super game, as the step demands. Acts that change several things open a
 * batch around the smaller ones, which open their own inside it. Signals from the event, the
 * balance and the purchases can also end a visit or reload it.
 */
#include "candyshop/machine/visit/CandyMachineVisit.h"

#include <algorithm>

#include "candyshop/event/MCandyShopEvent.h"
#include "candyshop/machine/CandyMachineBalanceProvider.h"
#include "candyshop/machine/tokens/SuperTokenPurchases.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

namespace PrefKeys {
static const PrefKey<std::string> CandyMachineCycleData{"CandyMachineCycleData"};
}

static const ServiceKind<CandyMachineVisit> candyMachineVisitKind;

void CandyMachineVisit::Construct(MCandyShopEvent& event, SuperTokenPurchases& purchases) {
    event.Follow([this](ChallengeEventState state) {
        if (state == ChallengeEventState::Active) LoadProgress();
    });
    _lifetime.Add(event.StartDateChanged.Subscribe([this] {
        ClearProgress();
        // Must follow ClearProgress: HoldsSuperTokens answers false while the step is still a
        // super one.
        if (HoldsSuperTokens()) Enter(MachineStep::SuperEntry); // paid for, and not used in the last event
    }));
    _lifetime.Add(_needs->candyMachineBalanceProvider.DefaultBalanceRenewed.Subscribe([this] {
        // Entering Entrance also turns the quests back to the ordinary game, before the stage goes
        // up.
        TakeAndEnter(Rewards(), MachineStep::Entrance); // what a visit brought so far isn't lost
        _needs->candyMachineQuests.IncreaseCurrentStage();
    }));
    // Whoever bought late, with no visit under way, finds the super game waiting.
    _lifetime.Add(purchases.Given.Subscribe([this] {
        _needs->candyMachineBalanceProvider.LoadProgress();
        if (_step == MachineStep::Entrance) LoadProgress();
    }));
}

void CandyMachineVisit::LoadProgress() {
    _step = LoadMachineStep(_needs->prefsManager);
    // Emptied first, so that nothing of the former state stays beside what is loaded.
    _data = {};
    LoadRecord(_needs->prefsManager, PrefKeys::CandyMachineCycleData, _data);
    SwitchProviders(IsSuper());
}

// Keys that no wheel has used wait for the next visit's.
void CandyMachineVisit::EndVisit() {
    const PrefsManager::Batch together(_needs->prefsManager);
    // ClearProgress wipes the keys, so they are set aside and written back. If the balance is
    // renewed in mid-game with 2 keys won, the next visit starts with 2.
    const int keys = _data.KeyAmount;
    ClearProgress();
    if (keys == 0) return;
    _data.KeyAmount = keys;
    SaveProgress();
}

void CandyMachineVisit::ClearProgress() {
    const PrefsManager::Batch together(_needs->prefsManager);
    _step = MachineStep::Entrance;
    SaveMachineStep(_needs->prefsManager, _step);
    _needs->prefsManager.DeleteKey(PrefKeys::CandyMachineCycleData);
    _data = {};
    SwitchProviders(false);
}

void CandyMachineVisit::SaveProgress() const {
    const PrefsManager::Batch together(_needs->prefsManager);
    SaveMachineStep(_needs->prefsManager, _step);
    SaveRecord(_needs->prefsManager, PrefKeys::CandyMachineCycleData, _data);
}

// More quests may be finished than the wheel has closed fields: 11 stored keys count as 9.
int CandyMachineVisit::KeyAmount() const { return std::clamp(_data.KeyAmount, 0, MostKeys); }
int CandyMachineVisit::Tokens() const { return _needs->candyMachineBalanceProvider.CurrentBalanceTokenAmount(); }

bool CandyMachineVisit::HoldsSuperTokens() const {
    // Outside the super game Tokens() is the ordinary balance, so any surplus in the total is
    // super tokens. A total of 5 with 2 ordinary ones means 3 are held.
    return !IsSuper() && _needs->candyMachineBalanceProvider.TotalTokenAmount() > Tokens();
}

bool CandyMachineVisit::IsSuperBoxPaid() const {
    return IsSuper() && _needs->candyMachineBalanceProvider.PaidSuperTokens() > 0;
}

// The three must change together, or tokens of one game would be played for the quests and rewards
// of the other.
void CandyMachineVisit::SwitchProviders(bool isSuperGame) {
    if (isSuperGame) {
        _needs->candyMachineBalanceProvider.SwitchToSuper();
        _needs->candyMachineRewardsProvider.SwitchToSuper();
        _needs->candyMachineQuests.SwitchToSuper();
    } else {
        _needs->candyMachineBalanceProvider.SwitchToDefault();
        _needs->candyMachineRewardsProvider.SwitchToDefault();
        _needs->candyMachineQuests.SwitchToDefault();
    }
}

void CandyMachineVisit::Enter(MachineStep step) {
    // Returns before the keys are dropped, so an end of the visit keeps them, even from the Wheel
    // step.
    if (step == MachineStep::Entrance) return EndVisit();
    if (_step == MachineStep::Wheel) _data.KeyAmount = 0; // it has turned
    _step = step;
    SwitchProviders(IsSuper());
    SaveProgress();
}

// Books one use of the claw. Each quest that it completes is noted, and in the ordinary game
// brings one key: two finished at once make two keys. An empty catch costs the token as well.
std::vector<CandyMachineQuests::QuestSequenceData> CandyMachineVisit::Grab(const std::vector<CandyItemType>& items) {
    const PrefsManager::Batch together(_needs->prefsManager);
    CandyMachineQuests& quests = _needs->candyMachineQuests;
    auto updated = quests.UpdateQuests(items);
    for (const auto& sequence : updated)
        for (const std::string& id : sequence.Quests) {
            if (!quests.IsQuestCompleted(id)) continue;
            _data.CompletedQuests.push_back(id);
            if (!IsSuper()) ++_data.KeyAmount;
        }
    _data.CollectedItems.insert(_data.CollectedItems.end(), items.begin(), items.end());
    SaveProgress();
    _needs->candyMachineBalanceProvider.RemoveToken();
    return updated;
}

void CandyMachineVisit::AddTokenAndEnter(MachineStep step) {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->candyMachineBalanceProvider.AddSingleToken();
    Enter(step);
}

void CandyMachineVisit::WinSuperGame() {
    const PrefsManager::Batch together(_needs->prefsManager);
    _needs->candyMachineBalanceProvider.RenewSuperBalance();
    Enter(MachineStep::SuperEntry);
}

CandyMachineRewardsProvider::Rewards CandyMachineVisit::Rewards() const {
    return _needs->candyMachineRewardsProvider.GetRewards(_data.CollectedItems, _data.CompletedQuests);
}

CandyMachineRewardsProvider::Rewards CandyMachineVisit::GiveLeft() {
    // Loads first, as what is in memory may not be what was saved.
    LoadProgress();
    auto left = _needs->candyMachineRewardsProvider.GetLeftRewards(_data.CollectedItems, _data.CompletedQuests);
    TakeAndEnter(left, MachineStep::Entrance);
    // TakeAndEnter has kept unused keys for a next visit; here there is none, so they go too.
    ClearProgress();
    return left;
}

void CandyMachineVisit::TakeAndEnter(const CandyMachineRewardsProvider::Rewards& rewards, MachineStep step) {
    const PrefsManager::Batch together(_needs->prefsManager);
    // The rewards have to be worked out before the call, since the lists they come from are
    // emptied here.
    _data.CollectedItems.clear();
    _data.CompletedQuests.clear();
    Enter(step);
    _needs->candyMachineRewardsProvider.Give(rewards);
}
