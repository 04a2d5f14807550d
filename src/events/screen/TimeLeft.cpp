/*
 * Keeps a label showing the time an event has left, through one subscription to the timer's
 * remaining time. Both forms of FollowTimeLeft share Follow and differ only in how they word the
 * seconds. The label, the timer and the texts are held by reference and must outlive the
 * subscription.
 */
#include "events/screen/TimeLeft.h"

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/widgets/Label.h"
#include "events/periods/IEventTimer.h"

static constexpr Color LastHour(0.88f, 0.2f, 0.28f, 1);

bool BeginsInAMoment(const IEventTimer& timer) {
    static constexpr double Moment = 120; // seconds
    return timer.CurrentEventState().Get() == ChallengeEventState::StartingSoon &&
           timer.RemainingTime().Get() <= Moment;
}

template <class Words>
static Subscription Follow(Label& label, const IEventTimer& timer, ChallengeEventState state, Words words) {
    // Otherwise a red left on a reused label would be captured below as its own colour and never
    // go away.
    if (label._color == LastHour) label._color.reset(); // of the event before
    return timer.RemainingTime().Subscribe([&label, &timer, state, words, own = label._color](double seconds) {
        // The remaining time belongs to the timer's current state, so in another state it would be
        // the wrong countdown.
        const double left = timer.CurrentEventState().Get() == state ? seconds : 0;
        const bool isUrgent = state == ChallengeEventState::Active && left < 3600;
        label._color = isUrgent ? std::optional(LastHour) : own;
        label.SetText(words(static_cast<float>(left)));
    });
}

Subscription FollowTimeLeft(Label& label, const IEventTimer& timer, ChallengeEventState state) {
    return Follow(label, timer, state, FormatTimeEV4Max2);
}

Subscription FollowTimeLeft(Label& label, const IEventTimer& timer, Texts& texts, std::string term, int units) {
    return Follow(label, timer, ChallengeEventState::Active, [&texts, term = std::move(term), units](float left) {
        return texts.Get(term, FormatTimeEVN(left, 4, units));
    });
}
