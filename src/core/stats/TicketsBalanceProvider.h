#pragma once
#include <deque>

#include "engine/reactive/Reactive.h"

class PrefsManager;

// Tickets stand for watched ads. Each remembers whether it was free or bought; the oldest is spent first.
class TicketsBalanceProvider {
public:
    explicit TicketsBalanceProvider(PrefsManager& prefs) : _prefs(prefs) { LoadData(); }
    const Reactive<int>& TicketsBalance() const { return _ticketsBalance; }
    void AddTickets(int amount, bool free);
    void UseTicket(); // only while there is one
    bool IsLastTicketFree() const { return _lastTicketType; }
    bool PeekLastTicketFree() const { return _ticketTypes.empty() || _ticketTypes.front(); }
    void LoadData();

private:
    void ChangeBy(int amount);
    PrefsManager& _prefs;
    Reactive<int> _ticketsBalance;
    std::deque<bool> _ticketTypes; // oldest first; true: free
    bool _lastTicketType = false;
};
