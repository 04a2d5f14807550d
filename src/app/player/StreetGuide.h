#pragma once

#include "engine/frame/Clock.h"

class MUI;
class Process;
class Scene;
class SensibleBuyer;

// Visits Wharf Street now and then, as somebody who has it does: looks for ideas, lets them grow, runs, pitches before
// one Big Fish, and goes home. Who watches ads does so for a research a day.
class StreetGuide {
public:
    StreetGuide(Process& process, Scene& park, const SensibleBuyer& buyer, bool watchesAds)
        : _process(process), _park(park), _buyer(buyer), _watchesAds(watchesAds) {}

    void Step(); // with each look round

private:
    void Go();
    void LookAround(Scene& street);
    void Spend() const; // sand dollars and copies
    void PutBestToWork() const;
    void LookForBetterIdeas(Scene& street); // for an ad; who has lost takes gems, too
    bool CanDash() const;
    bool NeedsGems() const; // a quest asks for perks
    void UseCity(Scene& street);
    static void UseDeck(const MUI& ui);
    void Pitch(const MUI& ui);

    Process& _process;
    Scene& _park;
    const SensibleBuyer& _buyer; // knows what the park earns
    const bool _watchesAds;
    double _nextVisit = 0;     // game time
    Instant _nextAd{};         // for an idea
    int _runsBefore = 0;       // this visit
    bool _hasLost = false;     // in it
    bool _hasPaidGems = false; // likewise
};
