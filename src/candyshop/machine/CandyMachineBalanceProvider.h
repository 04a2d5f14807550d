#pragma once
#include <string_view>

#include "engine/reactive/Signal.h"

class MCandyShopEvent;
class PrefsManager;

// Tokens for one kind of game.
class CandyMachineBalance {
public:
    CandyMachineBalance(PrefsManager& prefs, std::string_view tokensPrefKey, int defaultAmount)
        : _prefs(prefs), _tokensPrefKey(tokensPrefKey), _defaultAmount(defaultAmount) {}

    int TokenAmount() const { return _tokenAmount; }
    void LoadProgress();
    void ClearProgress();
    void SetTokens(int amount); // and saves it

private:
    PrefsManager& _prefs;
    const std::string_view _tokensPrefKey;
    const int _defaultAmount; // of a new event
    int _tokenAmount = 0;
};

// The tokens of the claw machine: each buys a grab. The super game has tokens of its own; who plays says which count.
class CandyMachineBalanceProvider {
public:
    static constexpr int FullAmount = 3; // what a renewal gives, however many there were

    explicit CandyMachineBalanceProvider(PrefsManager& prefs);
    void Construct(MCandyShopEvent& event);
    static constexpr auto Inject = &CandyMachineBalanceProvider::Construct;

    Signal<> DefaultBalanceRenewed;
    Signal<> TotalTokenAmountChanged;

    void LoadProgress();  // while the event runs
    void ClearProgress(); // once it is over, or another has begun; what was paid for with money stays

    void SwitchToDefault() { _current = &_default; }
    void SwitchToSuper() { _current = &_super; }

    void RenewDefaultBalance();
    void RenewSuperBalance();
    void AddPaidSuperTokens(); // as many, for money
    void AddSingleToken();
    void RemoveToken(); // harmless when there is none

    int TotalTokenAmount() const { return _default.TokenAmount() + _super.TokenAmount(); }
    int CurrentBalanceTokenAmount() const { return _current->TokenAmount(); }
    int PaidSuperTokens() const; // of those: bought

private:
    void SetPaidSuperTokens(int amount);

    PrefsManager& _prefs;
    CandyMachineBalance _default, _super;
    CandyMachineBalance* _current = &_default;
    Subscriptions _lifetime;
};
