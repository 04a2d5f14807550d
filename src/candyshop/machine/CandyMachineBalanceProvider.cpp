#include "candyshop/machine/CandyMachineBalanceProvider.h"

#include <algorithm>

#include "candyshop/event/MCandyShopEvent.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"

namespace PrefKeys {
static const PrefKey<int> CandyShopTokenAmount{"CandyShopTokenAmount"};
static const PrefKey<int> CandyShopSuperTokenAmount{"CandyShopSuperTokenAmount"};
} // namespace PrefKeys

static const ServiceKind<CandyMachineBalanceProvider> candyMachineBalanceProviderKind;

void CandyMachineBalance::LoadProgress() { _tokenAmount = _prefs.GetInt(_tokensPrefKey, _defaultAmount); }

void CandyMachineBalance::ClearProgress() {
    _tokenAmount = _defaultAmount;
    _prefs.DeleteKey(_tokensPrefKey);
}

void CandyMachineBalance::SetTokens(int amount) {
    _tokenAmount = amount;
    _prefs.SetInt(_tokensPrefKey, amount);
}

CandyMachineBalanceProvider::CandyMachineBalanceProvider(PrefsManager& prefs)
    : _default(prefs, PrefKeys::CandyShopTokenAmount, FullAmount),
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
    _default.ClearProgress();
    _super.ClearProgress();
    TotalTokenAmountChanged.Raise();
}

void CandyMachineBalanceProvider::RenewDefaultBalance() {
    _default.SetTokens(FullAmount);
    DefaultBalanceRenewed.Raise();
    TotalTokenAmountChanged.Raise();
}

void CandyMachineBalanceProvider::RenewSuperBalance() {
    _super.SetTokens(FullAmount);
    TotalTokenAmountChanged.Raise();
}

void CandyMachineBalanceProvider::AddSingleToken() {
    _current->SetTokens(_current->TokenAmount() + 1);
    TotalTokenAmountChanged.Raise();
}

void CandyMachineBalanceProvider::RemoveToken() {
    _current->SetTokens(std::max(0, _current->TokenAmount() - 1));
    TotalTokenAmountChanged.Raise();
}
