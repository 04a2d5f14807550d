#pragma once
#include <boost/describe.hpp>
#include <string>
#include <vector>

#include "candyshop/machine/CandyItem.h"
#include "candyshop/machine/MachineStep.h"
#include "candyshop/machine/quests/CandyMachineQuests.h"
#include "candyshop/machine/rewards/CandyMachineRewardsProvider.h"
#include "engine/reactive/Subscription.h"

class CandyMachineBalanceProvider;
class MCandyShopEvent;
class PrefsManager;
class SuperTokenPurchases;

// A visit of the claw machine, without its windows. Each act is one write: whoever is killed goes on where that left
// the player, with nothing lost and nothing given twice.
class CandyMachineVisit {
public:
    static constexpr int MostKeys = 9; // one field of the wheel is always open

    void Construct(MCandyShopEvent& event, SuperTokenPurchases& purchases);
    static constexpr auto Inject = &CandyMachineVisit::Construct;

    void LoadProgress();
    void ClearProgress(); // there is no visit any more

    MachineStep Step() const { return _step; }
    bool IsSuper() const { return _step >= MachineStep::SuperEntry; }
    int KeyAmount() const; // won, and not yet used on the wheel
    int Tokens() const;    // of the game that is played
    bool CanPlay() const { return Tokens() > 0 || HoldsSuperTokens(); }
    bool HoldsSuperTokens() const; // bought too late for the last one
    bool IsSuperBoxPaid() const;   // what lies there was shown before the purchase

    void Enter(MachineStep step);
    std::vector<CandyMachineQuests::QuestSequenceData> Grab(const std::vector<CandyItemType>& items); // for a token
    void AddTokenAndEnter(MachineStep step);                                                          // for an ad
    void WinSuperGame();                                                                              // on the wheel

    CandyMachineRewardsProvider::Rewards Rewards() const; // for all that was grabbed since the last ones
    void TakeAndEnter(const CandyMachineRewardsProvider::Rewards& rewards, MachineStep step);
    // The event is over, and the player back home: all of them but money, which was the bay's.
    CandyMachineRewardsProvider::Rewards GiveLeft();

private:
    struct CycleData {
        std::vector<CandyItemType> CollectedItems;
        std::vector<std::string> CompletedQuests;
        int KeyAmount = 0;
    };
    BOOST_DESCRIBE_CLASS(CycleData, (), (CollectedItems, CompletedQuests, KeyAmount), (), ())

    void EndVisit();
    void SwitchProviders(bool isSuperGame);
    void SaveProgress() const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        CandyMachineBalanceProvider& candyMachineBalanceProvider;
        CandyMachineQuests& candyMachineQuests;
        CandyMachineRewardsProvider& candyMachineRewardsProvider;
    };
    Given<Needs> _needs;
    MachineStep _step = MachineStep::Entrance;
    CycleData _data;
    Subscriptions _lifetime;
};
