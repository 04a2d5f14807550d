#pragma once
#include <cstdint>
#include <map>
#include <ostream>
#include <string>
#include <vector>

#include "app/benchmarks/AimWatch.h"
#include "app/player/SensiblePlayer.h"
#include "engine/frame/Clock.h"

// Plays parks to their ends, with players who mostly buy what pays, and compares each with its plan.
class Pace {
public:
    static constexpr int Parks = 5;
    enum class Player {
        WithoutAds, // without the two boosted minutes, too, that each new player is given; saves all gems
        Typical,    // comes for half an hour four times a day; the boost runs a third of the time
        Carefree,   // as the first, but buys whatever there is money for, and does nothing for a quest
    };
    struct Milestone {
        std::string name;
        double planned;      // minutes
        double tolerance;    // share of that
        double reached = -1; // minutes; below 0: never

        bool IsInTime() const;
    };
    struct Calm {
        double minutes = 0;
        int until = 0; // this minute of the park
    };
    struct Played {
        std::vector<Milestone> milestones;
        std::map<std::string, double> quests;        // minutes since the one before, by what they asked for
        std::vector<Instant> bigFish{};              // when each was won
        double longestCalm = 0;                      // minutes without a new ride, place, zone, guest, helper or speed
        Calm longestEarlyCalm{};                     // the same, until star level 6
        std::map<std::string, double> firstPrices{}; // of each zone as it opens, in minutes of income
        AimWatch::Wait oldestQuest{};                // on the main screen

        double SlowestQuest() const; // minutes
        bool HasSlowQuest() const { return SlowestQuest() > LongestQuest; }
        bool IsDull() const { return longestCalm > LongestCalm; }
        bool BeginsDull() const { return longestEarlyCalm.minutes > LongestEarlyCalm; }
    };
    static constexpr double LongestQuest = 20;                     // minutes, for the typical player in the first park
    static constexpr double LongestCalm = 10;                      // minutes, for everybody in the first park
    static constexpr double LongestEarlyCalm = 5;                  // minutes, for everybody in each park
    static constexpr double OldestQuest = 12;                      // minutes, for who builds and does nothing else
    static constexpr double OldestQuestAtLeaps = 15;               // for who saves, and grows by leaps
    static constexpr double OldestQuestWithIdeas = 20;             // for who has ideas, and dearer upgrades
    static constexpr double LeastToSaveFor = 1, MostToSaveFor = 8; // minutes of income, for the first ride of a zone

    // One park for itself; the player comes there with nothing. Income of some minutes, zones and quests are told where
    // there is somebody to tell.
    static Played Play(Player player, std::uint64_t seed, int park = 0, std::ostream* story = nullptr);

    // The road through all parks. Throws, and says what is left to do, where one doesn't let its player go.
    static std::vector<Played> PlayOn(Player player, std::uint64_t seed, std::ostream* story = nullptr);

    // The same park, drawn several times: boxes and the moment of a break alone move single milestones by some minutes.
    // Of the calm and the oldest quest it is the longest.
    static Played Mean(const std::vector<Played>& draws);

    static SensiblePlayer::Habits TypicalHabits(int park);
    static bool GoOn(Game& game); // to the next park; false: this one doesn't let its player go

    static std::string Describe(const Milestone& milestone); // "Tubes after 3.0 minutes, planned 3.0"
};
