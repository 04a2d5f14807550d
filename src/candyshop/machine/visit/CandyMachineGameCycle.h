#pragma once
#include <boost/describe.hpp>
#include <functional>

#include "candyshop/machine/MachineStep.h"
#include "engine/frame/Task.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "ui/queue/IQueuedEvent.h"

class CandyMachineLevelInfo;
class CandyMachineQuests;
class CandyMachineQuestsConfig;
class CandyMachineRewardsProvider;
class CandyMachineUI;
class CandyMachineVisit;
class CandyShopEvents;
class MGame;
class MUI;
class PrefsManager;
class QueuedEventsController;
class Random;

// Leads the player through a visit of the claw machine, window by window: from a tap on it in the bay, or from where a
// visit was broken off, to the way back.
class CandyMachineGameCycle : public Component, public IQueuedEventsHolder {
public:
    bool UseEventCreating = true; // else a visit begins at once: somebody who holds the queue has led the player here

    Signal<> Quitted; // the player is back in the bay

    bool IsUnderWay() const { return _isUnderWay; }

    void Construct();
    static constexpr auto Inject = &CandyMachineGameCycle::Construct;
    void OnDestroy() override { _lifetime.Clear(); }

private:
    class MachineCycleEvent;
    void OnMachineTapped();
    void OnAnswered(bool plays);
    void CreateEvent();
    void StartMachine(std::function<void()> onEnd);
    Task<> Visit();
    Task<> Play(MachineStep step);

    Task<> PlayEntrance();
    Task<> PlayGame(bool isSuper);
    Task<> PlayRewards(bool isSuper);
    Task<> PlayWheel();
    Task<> PlaySuperEntry();
    Task<> Grab(); // until there are no tokens

    void OpenMachine() const;
    void CloseMachine() const;
    void FillBox(bool isSuper) const;
    void UpdateScreen() const;
    CandyMachineUI& MachineUI() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MGame& mGame;
        QueuedEventsController& queuedEventsController;
        CandyShopEvents& candyShopEvents;
        PrefsManager& prefsManager;
        Random& random;
        const CandyMachineQuestsConfig& candyMachineQuestsConfig;
        CandyMachineQuests& candyMachineQuests;
        const CandyMachineRewardsProvider& candyMachineRewardsProvider;
        CandyMachineVisit& candyMachineVisit;
    };
    Given<Needs> _needs;
    bool _isUnderWay = false;
    std::function<void()> _onEnd;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CandyMachineGameCycle, (), ())
