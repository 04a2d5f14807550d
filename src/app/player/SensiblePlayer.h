#pragma once
#include <set>
#include <string>
#include <vector>

#include "app/player/SensibleBuyer.h"
#include "app/player/SensibleDresser.h"
#include "app/player/StreetGuide.h"
#include "app/player/WindowGuide.h"
#include "engine/reactive/Subscription.h"

class Game;
class LevelQuestReward;
class MChallengeEvent;
class MLevelQuest;
class Quest;

// A bot that plays a park as its pace is measured: takes as long as a hand does, hurries helpers while it waits for
// money, does the quests, and takes no tips or paid looks.
class SensiblePlayer {
public:
    struct Habits {
        double boostedShare = 0;   // of the time, for ads
        double firstAdAfter = 0;   // seconds
        bool buysPerks = true;     // for gems, the cheapest one first; otherwise only when a quest asks for it
        bool doesQuests = true;    // otherwise it only takes their rewards
        bool reckons = true;       // what pays; otherwise it buys whatever there is money for
        bool goesOn = false;       // to the next park, as soon as it may
        bool holdsButtons = false; // for cheap levels; where there are a thousand, nobody taps for each
    };
    struct Milestone {
        std::string name; // "Tubes", "zone 2", "complete"
        double seconds;   // since the park began
    };

    static Scene* FindPark(const Game& game);                               // none until it has opened
    explicit SensiblePlayer(Game& game) : SensiblePlayer(game, Habits{}) {} // whose park runs
    SensiblePlayer(Game& game, Habits habits);

    void Step(); // with each step of the game
    const std::vector<Milestone>& Milestones() const { return _milestones; }
    const std::vector<Milestone>& QuestsDone() const { return _questsDone; } // by what they asked for
    double SecondsOf(const std::string& milestone) const;                    // -1: not reached yet
    std::vector<std::string> QuestsLeft() const; // with how far each is, and whether the player knows what to do for it
    double IncomePerSecond() const { return _buyer.IncomePerSecond(); }
    int Purchases() const { return _buyer.Purchases(); }

private:
    void LookAround();
    void Act();
    void UnpackHelpers() const;
    void UseBoost();
    bool DoQuests(); // false: there is nothing to take or to tap
    bool HasQuestReward() const;
    bool DoChallenge() const;              // likewise
    bool DoWhatItAsks(const Quest& quest); // false: it took no time
    void TakeFreeBox() const;
    bool PushSomebody() const;  // false: nobody is there
    bool ServeIceCream() const; // false: there is none, or nothing to take for it
    void HurrySomebody();
    void NoteMilestones();
    void Note(const std::string& name);

    Process& _process;
    const Habits _habits;
    Scene& _park;
    const MGame& _mGame;
    MLevelQuest& _mLevelQuest;
    LevelQuestReward& _questTrack;
    MChallengeEvent& _challenge;
    const Level& _level;
    const LevelStats& _stats;
    const WindowGuide _windows;
    SensibleBuyer _buyer;
    const SensibleDresser _dresser;
    StreetGuide _street;
    double _began, _freeAt, _lastLook, _boosted = 0, _nextTap = 0; // seconds
    std::size_t _taps = 0;
    std::vector<Milestone> _milestones, _questsDone;
    std::set<const Quest*> _unknown; // nobody has told it what to do for them
    Subscriptions _watching;
};
