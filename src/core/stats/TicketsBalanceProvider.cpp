#include "core/stats/TicketsBalanceProvider.h"

#include <algorithm>

#include "saves/Codes.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/Reach.h"

static constexpr int MostTickets = 100'000; // each is kept by itself

void TicketsBalanceProvider::LoadData() {
    const int count = std::max(0, WithinReach(PrefKeys::Tickets, _prefs.GetInt(PrefKeys::Tickets), MostTickets));
    const std::vector<std::uint8_t> bytes = FromBase64(_prefs.GetString(PrefKeys::TicketStatuses));
    _ticketTypes.assign(static_cast<std::size_t>(count), true); // a ticket without a flag counts as free
    for (std::size_t i = 0; i < _ticketTypes.size() && i / 8 < bytes.size(); ++i)
        _ticketTypes[i] = bytes[i / 8] >> (i % 8) & 1;
    _ticketsBalance.Set(count);
}

void TicketsBalanceProvider::AddTickets(int amount, bool free) {
    for (int i = 0; i < amount; ++i) _ticketTypes.push_back(free);
    ChangeBy(amount);
}

void TicketsBalanceProvider::UseTicket() {
    if (_ticketTypes.empty()) return;
    _lastTicketType = _ticketTypes.front();
    _ticketTypes.pop_front();
    ChangeBy(-1);
}

void TicketsBalanceProvider::ChangeBy(int amount) {
    std::vector<std::uint8_t> bytes((_ticketTypes.size() + 7) / 8);
    for (std::size_t i = 0; i < _ticketTypes.size(); ++i)
        if (_ticketTypes[i]) bytes[i / 8] = static_cast<std::uint8_t>(bytes[i / 8] | 1 << (i % 8));
    const int count = _ticketsBalance.Get() + amount;
    {
        const PrefsManager::Batch together(_prefs);
        _prefs.SetInt(PrefKeys::Tickets, count);
        _prefs.SetString(PrefKeys::TicketStatuses, ToBase64(bytes));
    }
    _ticketsBalance.Set(count);
}
