#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Given.h"

class BaseUI;
class LootBoxOpener;
class MBoosters;
class PrefsManager;
struct RewardEvents;

// Gives another box in place of the one just opened, whose things go back: for an ad one of the same kind, for a
// booster a big one.
class LootBoxReplacer {
public:
    static constexpr bool IsPerScene = true;

    void Construct(const BaseUI& ui);
    static constexpr auto Inject = &LootBoxReplacer::Construct;

    void ReplaceLootBox() const;
    void UpgradeBox() const;

private:
    friend Container;
    struct Needs {
        LootBoxOpener& lootBoxOpener;
        MBoosters& mBoosters;
        PrefsManager& prefsManager;
        RewardEvents& rewardEvents;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
