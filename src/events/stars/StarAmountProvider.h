#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class Container;
class GameStats;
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

    // Calls once the running park has the stars: at once in later parks, and for who has known the feature before;
    // never in a park that comes too early. The stars have been counted.
    template <class Type>
    Subscription WhenThere(Type eventType, bool wasThereBefore, std::function<void()> then) const {
        return WhenThere(GetLevelNumberFor(eventType), GetStartAmountFor(eventType), wasThereBefore, std::move(then));
    }

    static int GetHybridEventStarsAmount(const LevelProgression& progression);
    static int GetChallengeStartAmount(const LevelProgression& progression);

private:
    int StarsOf(int (*step)(const LevelProgression&)) const;
    Subscription WhenThere(int firstPark, int stars, bool wasThereBefore, std::function<void()> then) const;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
};
