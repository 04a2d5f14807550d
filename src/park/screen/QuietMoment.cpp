/*
 * Polls the window list and the event queue to tell when the player is undisturbed, and lets a
 * coroutine wait for a lasting stretch of that.
 */
#include "park/screen/QuietMoment.h"

#include <algorithm>

#include "park/screen/GameScreen.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

bool IsAloneOverPark(const MUI& ui, const Window& window) {
    return std::ranges::all_of(ui.GetOpenedWindows(), [&window](const Window* open) {
        return open == &window || dynamic_cast<const GameScreen*>(open) || dynamic_cast<const EmptyWindow*>(open);
    });
}

bool IsQuiet(const MUI& ui, const QueuedEventsController& queue) {
    const auto& screen = ui.GetWindow<GameScreen>();
    if (queue.HasCurrentEvent() || !screen.IsOpened.Get() || screen.HasOpenList()) return false;
    return IsAloneOverPark(ui, screen);
}

Task<> QuietMoment(const MUI* ui, const QueuedEventsController* queue, double seconds) {
    // A disturbed look starts the count again: for 1 second it takes four quiet looks in a row,
    // while zero seconds returns at once.
    static constexpr double Look = 0.25;
    for (double quiet = 0; quiet < seconds; quiet = IsQuiet(*ui, *queue) ? quiet + Look : 0) co_await Seconds{Look};
}
