#pragma once
#include <boost/describe.hpp>

#include "engine/scene/Given.h"

class Container;
class LevelProgression;
class MGame;

enum class StarDependedEventType {
    DailyReward = 0,
    UltimateOffer = 1,
    HybridEvent = 2,
    TravelBoxTutorial = 3,
    Assistant = 4,
    ChallengeEvent = 5,
    CandyShopEvent = 6,
};
BOOST_DESCRIBE_ENUM(StarDependedEventType, DailyReward, UltimateOffer, HybridEvent, TravelBoxTutorial, Assistant,
                    ChallengeEvent, CandyShopEvent)

enum class CalendarEventsType { ResourceEvent = 0, UIEvent = 1, StoryEvent = 2 };
BOOST_DESCRIBE_ENUM(CalendarEventsType, ResourceEvent, UIEvent, StoryEvent)

// From how many stars of the running park, and from which park on, a feature is there. Stars can be asked for once the
// park has its level, as from MGame::StarsAmountInitialized on.
class StarAmountProvider {
public:
    int GetStartAmountFor(StarDependedEventType eventType) const;
    int GetStartAmountFor(CalendarEventsType eventType) const;

    // The first park is 0. Whoever asks compares.
    int GetLevelNumberFor(StarDependedEventType eventType) const;
    int GetLevelNumberFor(CalendarEventsType eventType) const;

    static int GetHybridEventStarsAmount(const LevelProgression& progression);
    static int GetChallengeStartAmount(const LevelProgression& progression);

private:
    const LevelProgression& Progression() const;

    friend Container;
    struct Needs {
        const MGame& mGame;
    };
    Given<Needs> _needs;
};
