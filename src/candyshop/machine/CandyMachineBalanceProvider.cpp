/*
 * Keeps an ordinary and a super balance of tokens in memory and in the prefs, with a separate
 * count of how many super tokens were bought. An active event loads them; one that is about to
 * start, is inactive or gets a new start date resets them. Single tokens are added to and taken
 * from whichever balance was switched to last. Changes to a balance end with
 * TotalTokenAmountChanged, raised after the new amounts are stored.
 */
#include "candyshop/machine/CandyMachineBalanceProvider.h"

#include <algorithm>

#include "candyshop/event/MCandyShopEvent.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> CandyShopTokenAmount{"CandyShopTokenAmount"};
static const PrefKey<int> CandyShopSuperTokenAmount{"CandyShopSuperTokenAmount"};
static const PrefKey<int> CandyShopPaidSuperTokenAmount{"CandyShopPaidSuperTokenAmount"}; // of those: bought
} // namespace PrefKeys

static const ServiceKind<CandyMachineBalanceProvider> candyMachineBalanceProviderKind;

void CandyMachineBalance::LoadProgress() { _tokenAmount = _prefs.GetInt(_tokensPrefKey, _defaultAmount); }

// Deletes the key instead of storing the default, so a later load falls back to _defaultAmount.
void CandyMachineBalance::ClearProgress() {
    _tokenAmount = _defaultAmount;
    _prefs.DeleteKey(_tokensPrefKey);
}

void CandyMachineBalance::SetTokens(int amount) {
    _tokenAmount = amount;
    _prefs.SetInt(_tokensPrefKey, amount);
}

CandyMachineBalanceProvider::CandyMachineBalanceProvider(PrefsManager& prefs)
    : _prefs(prefs),
      _default(prefs, PrefKeys::CandyShopTokenAmount, FullAmount),
      _super(prefs, PrefKeys::CandyShopSuperTokenAmount, 0) {}

void CandyMachineBalanceProvider::Construct(MCandyShopEvent& event) {
    event.Follow([this](ChallengeEventState state) {
        if (state == ChallengeEventState::Active) LoadProgress();
        if (state == ChallengeEventState::StartingSoon || state == ChallengeEventState::Inactive) ClearProgress();
    });
    _lifetime.Add(event.StartDateChanged.Subscribe([this] { ClearProgress(); }));
}

void CandyMachineBalanceProvider::LoadProgress() {
    _default.LoadProgress();
    _super.LoadProgress();
    TotalTokenAmountChanged.Raise();
}

void CandyMachineBalanceProvider::ClearProgress() {
    const PrefsManager::Batch together(_prefs);
    _default.ClearProgress();
    _super.ClearProgress();
    // The super balance has just dropped to 0, so the bought tokens are put back: of 5 with 3
    // bought, 3 stay.
    if (const int paid = PaidSuperTokens()) _super.SetTokens(paid);
    TotalTokenAmountChanged.Raise();
}

void CandyMachineBalanceProvider::RenewDefaultBalance() {
    _default.SetTokens(FullAmount);
    DefaultBalanceRenewed.Raise();
    TotalTokenAmountChanged.Raise();
}

void CandyMachineBalanceProvider::RenewSuperBalance() {
    // Replaces what is left of the won tokens and keeps the bought ones: 2 bought and 1 won become
    // 5, not 6.
    _super.SetTokens(PaidSuperTokens() + FullAmount);
    TotalTokenAmountChanged.Raise();
}

void CandyMachineBalanceProvider::AddPaidSuperTokens() {
    const PrefsManager::Batch together(_prefs);
    // Before a load the amount in memory is 0, and adding to that would overwrite the tokens saved
    // earlier.
    _super.LoadProgress(); // the shop may be the first to ask
    _super.SetTokens(_super.TokenAmount() + FullAmount);
    SetPaidSuperTokens(PaidSuperTokens() + FullAmount);
    TotalTokenAmountChanged.Raise();
}

int CandyMachineBalanceProvider::PaidSuperTokens() const {
    return _prefs.GetInt(PrefKeys::CandyShopPaidSuperTokenAmount);
}

void CandyMachineBalanceProvider::SetPaidSuperTokens(int amount) {
    if (amount > 0)
        _prefs.SetInt(PrefKeys::CandyShopPaidSuperTokenAmount, amount);
    else
        _prefs.DeleteKey(PrefKeys::CandyShopPaidSuperTokenAmount);
}

void CandyMachineBalanceProvider::AddSingleToken() {
    _current->SetTokens(_current->TokenAmount() + 1);
    TotalTokenAmountChanged.Raise();
}

// What was won is spent first.
void CandyMachineBalanceProvider::RemoveToken() {
    const PrefsManager::Batch together(_prefs);
    _current->SetTokens(std::max(0, _current->TokenAmount() - 1));
    // The bought count may not exceed the super balance. From 4 tokens with 3 bought, the first
    // grab leaves 3 and 3, the next 2 and 2. A grab from the ordinary balance leaves the count as
    // it is.
    if (PaidSuperTokens() > _super.TokenAmount()) SetPaidSuperTokens(_super.TokenAmount());
    TotalTokenAmountChanged.Raise();
}
