#include "economy/tickets/TicketsTip.h"

#include "engine/content/ContentKind.h"
#include "saves/PrefKey.h"

static const ContentKind<TicketsTip> ticketsTipKind;

namespace PrefKeys {
static const PrefKey<int> TicketsExplained{"Tickets_Explained"};
}

const PrefKey<int>& TicketsTip::WasSaid() const { return PrefKeys::TicketsExplained; }
