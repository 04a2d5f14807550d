#pragma once
#include <boost/describe.hpp>
#include <deque>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"

class BaseLevelUpgrade;
class Container;
class LevelUpgradeRecord;
class LevelUpgradeScreen;
class MLevelUpgrades;

// Opens, one after the other, what the player sees in the list of upgrades and now has the power for; and closes again
// what he no longer has it for.
class LevelRecordUnlocker : public Component {
public:
    bool isOn = true; // a lesson waits with it

    void Wake() override;
    void Update() override { CheckAllRecords(); }
    void Disable() override;

    void CheckAllRecords();

private:
    LevelUpgradeRecord* RecordOf(const BaseLevelUpgrade& upgrade) const;
    bool IsVisible(const LevelUpgradeRecord& record) const;
    Task<> AnimateQueue();

    friend Container;
    struct Needs {
        MLevelUpgrades& mLevelUpgrades;
    };
    Given<Needs> _needs;
    LevelUpgradeScreen* _screen = nullptr;
    bool _hasOpened = false, _isAnimating = false;
    std::deque<const BaseLevelUpgrade*> _dataQueue;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LevelRecordUnlocker, (), ())
