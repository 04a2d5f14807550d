/*
 * Shows the ticket balance and makes its icon jump when the amount is updated. Construct decides
 * when the counter appears, and Enable and Disable then start and stop following the balance.
 */
#include "economy/tickets/TicketsUI.h"

#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<TicketsUI> ticketsUIKind;

void TicketsUI::Construct(const MRemoteConfig& remotes, const LevelStats& levelStats) {
    // Without this remote switch nothing here ever activates the counter.
    if (!remotes.GetBooleanValue(RemoteKeys::UseTickets)) return;
    const bool areKnown = _needs->gameStats.LevelNumber() > 0;
    // From the second park on the condition accepts any level. In the first one a building at 34
    // is not enough, 35 is.
    _activation.Add(First(
        levelStats.MaxAchievedBuildingLevel, [areKnown](int level) { return areKnown || level >= KnownFromLevel; },
        [this](int) { Owner().SetActive(true); }));
}

void TicketsUI::Enable() { Follow(_needs->gameStats.TicketsBalance()); }

void TicketsUI::Disable() {
    StopFollowing();
    // Ends a jump that would otherwise go on scaling the icon.
    _needs->tweens.Kill(_icon->Owner());
}

void TicketsUI::UpdateAmount(int amount) {
    _ticketAmount->SetText(std::to_string(amount));
    _needs->tweens.Kill(_icon->Owner()); // a ticket that lands there makes it jump, too
    _needs->tweens.PunchScale(_icon->Owner(), Vec3(0.4f), 0.4, 1, 1);
}
