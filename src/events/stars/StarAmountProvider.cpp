/*
 * Says from how many stars and from which park on a feature is there. Most star numbers are read
 * from the star levels of the running park, so the same feature can need a different number in
 * another park. Features that are calendar events pass the question on to the overload for
 * CalendarEventsType, which keeps both answers equal. WhenThere joins the park and the stars into
 * one subscription.
 */
#include "events/stars/StarAmountProvider.h"

#include <algorithm>
#include <stdexcept>

#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"

static const ServiceKind<StarAmountProvider> starAmountProviderKind;

// A park of fewer star levels has all it can have at its last.
static int StarStep(const LevelProgression& progression, std::size_t step) {
    const auto& steps = progression._levelStarsDatas;
    // With three star levels, step 3 falls back to index 2, the last. An empty list would make
    // size() - 1 wrap around, so there must be at least one level; StarsOf sees to that for its
    // own calls.
    return steps[std::min(step, steps.size() - 1)].StarsAmount;
}

int StarAmountProvider::GetHybridEventStarsAmount(const LevelProgression& progression) {
    return StarStep(progression, 3);
}
int StarAmountProvider::GetChallengeStartAmount(const LevelProgression& progression) {
    return StarStep(progression, 2);
}

// A park without steps never gets there.
int StarAmountProvider::StarsOf(int (*step)(const LevelProgression&)) const {
    // Far above any real number of stars, and small enough that the 1 or 2 added by
    // GetStartAmountFor can't overflow.
    static constexpr int Never = 1'000'000;
    const LevelProgression* progression = _needs->mGame.LevelNow().LevelProgression();
    return progression && !progression->_levelStarsDatas.empty() ? step(*progression) : Never;
}

// With star levels of 5, 12, 20 and 30, ChallengeEvent starts at 20, TravelBoxTutorial at 21,
// UltimateOffer at 22, HybridEvent at 30 and Assistant at 31. DailyReward stays at 6 whatever the
// park has.
int StarAmountProvider::GetStartAmountFor(StarDependedEventType eventType) const {
    switch (eventType) {
        case StarDependedEventType::DailyReward:
            return 6;
        case StarDependedEventType::UltimateOffer:
            return StarsOf(&GetChallengeStartAmount) + 2;
        case StarDependedEventType::HybridEvent:
            return GetStartAmountFor(CalendarEventsType::ResourceEvent);
        case StarDependedEventType::TravelBoxTutorial:
            return StarsOf(&GetChallengeStartAmount) + 1;
        case StarDependedEventType::Assistant:
            return StarsOf(&GetHybridEventStarsAmount) + 1;
        case StarDependedEventType::ChallengeEvent:
            return GetStartAmountFor(CalendarEventsType::UIEvent);
        case StarDependedEventType::CandyShopEvent:
            return GetStartAmountFor(CalendarEventsType::StoryEvent);
    }
    // Reached only by a value outside the enum, such as a number that was cast to it.
    throw std::invalid_argument("eventType");
}

int StarAmountProvider::GetStartAmountFor(CalendarEventsType eventType) const {
    switch (eventType) {
        case CalendarEventsType::ResourceEvent:
            return StarsOf(&GetHybridEventStarsAmount);
        case CalendarEventsType::UIEvent:
            return StarsOf(&GetChallengeStartAmount);
        case CalendarEventsType::StoryEvent:
            // Stars don't hold this one back; its limit is the park, in GetLevelNumberFor.
            return 0;
    }
    throw std::invalid_argument("eventType");
}

int StarAmountProvider::GetLevelNumberFor(StarDependedEventType eventType) const {
    switch (eventType) {
        case StarDependedEventType::DailyReward:
        case StarDependedEventType::UltimateOffer:
        case StarDependedEventType::HybridEvent:
        case StarDependedEventType::TravelBoxTutorial:
        case StarDependedEventType::Assistant:
        case StarDependedEventType::ChallengeEvent:
            return 0;
        case StarDependedEventType::CandyShopEvent:
            return GetLevelNumberFor(CalendarEventsType::StoryEvent);
    }
    throw std::invalid_argument("eventType");
}

int StarAmountProvider::GetLevelNumberFor(CalendarEventsType eventType) const {
    switch (eventType) {
        case CalendarEventsType::ResourceEvent:
        case CalendarEventsType::UIEvent:
            return 0;
        case CalendarEventsType::StoryEvent:
            // The second park, as they count from 0.
            return 1;
    }
    throw std::invalid_argument("eventType");
}

Subscription StarAmountProvider::WhenThere(int firstPark, int stars, bool wasThereBefore,
                                           std::function<void()> then) const {
    const int park = _needs->gameStats.LevelNumber();
    // This comes before wasThereBefore is looked at, so having known the feature doesn't help in a
    // park that is too early. The subscription is empty and the park isn't checked again, so a
    // later park has to ask anew.
    if (park < firstPark) return {};
    // For a feature from park 0 on with 20 stars, park 0 needs 20 and park 1 needs 0, which the
    // first amount already meets.
    const int needed = park > firstPark || wasThereBefore ? 0 : stars;
    return First(
        _needs->mGame.LevelStarsAmount, [needed](int amount) { return amount >= needed; },
        [then = std::move(then)](int) { then(); });
}
