/*
 * Follows a star level from its offer to its taking. The offer puts one box on the zone screen,
 * LootBoxRewardSeen notes how many more the multiplier brings, and Taken hands out both lots;
 * _extraBoxes carries the number between them.
 */
#include "rewards/boxes/opening/StarLevelBoxes.h"

#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "progression/stars/ZoneRewards.h"
#include "progression/zones/ZoneUnlockedScreen.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/LootBoxInventory.h"
#include "ui/base/MUI.h"

static const ServiceKind<StarLevelBoxes> starLevelBoxesKind;

int StarLevelBoxes::StartStarsLevelIndex(const GameStats& stats) {
    // While LevelNumber is 0, star level 1 passes without a box.
    return stats.LevelNumber() == 0 ? FirstLevelStartStarsLevelIndex : 1;
}

void StarLevelBoxes::Construct(const ZoneRewards& zoneRewards, const MUI& ui) {
    auto& screen = ui.GetWindow<ZoneUnlockedScreen>();
    _lifetime.Add(zoneRewards.Offered.Subscribe([this, &screen](int level) {
        // A new offer starts without extras, so those of an offer that wasn't taken don't carry
        // over.
        _extraBoxes = 0;
        if (level >= StartStarsLevelIndex(_needs->gameStats)) screen.SetLootBoxesAsReward(1);
    }));
    // The multiplier counts the box that is given anyway: 3 means 2 extra.
    _lifetime.Add(screen.LootBoxRewardSeen.Subscribe(
        [this, &screen] { _extraBoxes = screen.GetRewardMultiplier(NewLevelRewardType::LootBoxes) - 1; }));
    _lifetime.Add(zoneRewards.Taken.Subscribe([this](int level) { Give(level); }));
}

void StarLevelBoxes::Give(int level) {
    if (level < StartStarsLevelIndex(_needs->gameStats)) return;
    const LootBoxData& box = _needs->lootBoxConfig.StarterPackBox();
    // Read and set to zero in one step, so the extras are given once.
    const int extra = std::exchange(_extraBoxes, 0);
    _needs->economyEvents.OnLootBoxInteraction("get", "small", "stars_level");
    _needs->lootBoxInventory.AddNew({&box, LootBoxSource::stars_level, false}, 1, AdditionType::ToTheEnd);
    for (int i = 0; i < extra; ++i) _needs->economyEvents.OnLootBoxInteraction("get", "small", "stars_level_reward");
    _needs->lootBoxInventory.AddNew({&box, LootBoxSource::stars_level_reward, false}, extra, AdditionType::ToTheEnd);
}
