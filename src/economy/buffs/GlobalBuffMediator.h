#pragma once
#include <memory>
#include <vector>

#include "economy/buffs/GlobalBuffList.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Given.h"

class EconomyEvents;
class GameStats;
class MRemoteConfig;
class Templates;

// Knows what perks (skills, lasting buffs) the player has, and sells them for gems.
class GlobalBuffMediator {
public:
    Signal<GlobalBuffList*> OneMoreLevelOffered; // of the perk just bought, for an ad
    Signal<int> GemsMissing;                     // somebody wants what they can't pay: its price

    void Construct(Templates& templates);
    static constexpr auto Inject = &GlobalBuffMediator::Construct;

    const std::vector<std::unique_ptr<GlobalBuffList>>& Lists() const { return _lists; } // as the window has them
    bool AreUnlocked() const; // the player has come far enough for them, be it in an earlier park
    void Unlock();
    bool CanPayAny(int gems) const;
    int LevelsLeft() const; // of all that can still be bought

    bool Buy(GlobalBuffList& buff);         // false: nothing was bought, nothing paid
    void GiveOneMore(GlobalBuffList& buff); // what was offered

private:
    void AddLevel(GlobalBuffList& buff);
    void OfferOneMore(GlobalBuffList& buff);

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        GameStats& gameStats;
        GlobalBuffStats& globalBuffStats;
        EconomyEvents& economyEvents;
        const MRemoteConfig& mRemoteConfig;
    };
    Given<Needs> _needs;
    std::vector<std::unique_ptr<GlobalBuffList>> _lists;
    int _oneMoreLevelTimer = 0; // purchases since the last such offer was taken
};
