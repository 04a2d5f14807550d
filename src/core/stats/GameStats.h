#pragma once
#include <boost/describe/class.hpp>
#include <limits>

#include "core/stats/HardBalanceProvider.h"
#include "core/stats/TicketsBalanceProvider.h"

// Seconds of play that the stages of the current park took.
struct LevelCompletionData {
    float MinStageCompletionTime = std::numeric_limits<float>::max();
    float LastStageCompletionTime = 0;
    float LastStageCompletionAllGameTime = 0;
};
BOOST_DESCRIBE_STRUCT(LevelCompletionData, (),
                      (MinStageCompletionTime, LastStageCompletionTime, LastStageCompletionAllGameTime))

// The player's wallet (gems, tickets), and what else outlives a park. Each change is saved at once.
class GameStats {
public:
    explicit GameStats(PrefsManager& prefs);

    int LevelNumber() const; // of the current park, 0 for the first
    void SetLevelNumber(int number);
    int SessionNumber() const;
    void SetSessionNumber(int number);
    LevelCompletionData GetLevelCompletionData() const;
    void SetLevelCompletionData(const LevelCompletionData& data);

    Reactive<double> InvestCoins;
    Reactive<int> BusinessBooks;
    Reactive<int> GoldenDust;

    const Reactive<int>& HardBalance() const { return _gems.HardBalance(); }
    Signal<int> HardBalanceTransaction;       // the new balance
    void RegisterHardTransaction(int amount); // of gems, below 0 when they are spent; the spender looks first

    const Reactive<int>& TicketsBalance() const { return _tickets.TicketsBalance(); }
    void AddTickets(int amount, bool free) { _tickets.AddTickets(amount, free); }
    void UseTicket() { _tickets.UseTicket(); }
    bool IsLastTicketFree() const { return _tickets.IsLastTicketFree(); }     // the one spent last
    bool PeekLastTicketFree() const { return _tickets.PeekLastTicketFree(); } // the one spent next

    void Initialize();   // once, before any other manager
    void ReloadValues(); // after the saves were replaced

private:
    PrefsManager& _prefs;
    HardBalanceProvider _gems;
    TicketsBalanceProvider _tickets;
    Subscriptions _saving;
};
