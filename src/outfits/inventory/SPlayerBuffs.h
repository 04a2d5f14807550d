#pragma once
#include "core/systems/BaseSystem.h"
#include "park/employees/EmployeeInfo.h"

class MInventory;
class OutfitItem;
class OutfitsConfig;

// Gives the player's own worker what its outfit does for who wears it. Each park has a worker of its own.
class SPlayerBuffs : public BaseSystem<PlayerInfo> {
public:
    std::vector<PlayerInfo*> Players; // who has the buffs of what is worn now

private:
    Task<> OnSystemEnable() override;
    void OnSystemDisable() override;
    void OnInfoRegistered(PlayerInfo& player) override;
    void OnInfoRemoved(PlayerInfo& player) override;
    void ApplyItemBuffs(const OutfitItem& item, const PlayerInfo& player, float direction) const;

    friend Container;
    struct Needs {
        const OutfitsConfig& outfitsConfig;
        const MInventory& mInventory;
    };
    Given<Needs> _needs;
};
