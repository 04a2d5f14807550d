/*
 * Supplies the tickets tip with its two conditions: the saved mark that it was said, and a balance
 * above zero.
 */
#include "economy/tickets/TicketsTip.h"

#include "core/stats/GameStats.h"
#include "engine/content/ContentKind.h"
#include "saves/PrefKey.h"

static const ContentKind<TicketsTip> ticketsTipKind;

namespace PrefKeys {
// The mark is saved under this name, so another name would forget it.
static const PrefKey<int> TicketsExplained{"Tickets_Explained"};
}

const PrefKey<int>& TicketsTip::WasSaid() const { return PrefKeys::TicketsExplained; }
bool TicketsTip::IsNeeded() const { return _needs->gameStats.TicketsBalance().Get() > 0; }
