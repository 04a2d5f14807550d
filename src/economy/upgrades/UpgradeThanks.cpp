/*
 * Turns a list of bought upgrades into a staggered show on the buildings they improved. ThankFor
 * first lets the landmarks rejoice if something isn't bound to one station, then takes the
 * buildings from BestOf and delays a call of Thank for each. Thank picks the size of the answer
 * from how many times better the building got.
 */
#include "economy/upgrades/UpgradeThanks.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/pool/PooledParticleSystem.h"
#include "economy/upgrades/LevelUpgrade.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/Landmark.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"

static const ServiceKind<UpgradeThanks> upgradeThanksKind;

void UpgradeThanks::Construct(Templates& templates) {
    _coins.it = &templates.Get("effects/BoostCoins");
    _fountain.it = &templates.Get("effects/CoinFountain");
}

// In the order in which they are built: the last ones earn most.
std::vector<UpgradeThanks::Better> UpgradeThanks::BestOf(const std::vector<const BaseLevelUpgrade*>& bought) const {
    static constexpr std::size_t Most = 5;
    std::vector<Better> all;
    for (const auto& [type, info] : _needs->mGame.LevelNow().Buildings) {
        float times = 0;
        for (const BaseLevelUpgrade* upgrade : bought) {
            const auto* ofStation = dynamic_cast<const StationUpgrade*>(upgrade);
            if (ofStation && ofStation->StationType() == type)
                times = std::max(times, ofStation->VisualProvidedValue());
        }
        if (info->IsActive.Get() && times > 0) all.push_back({info->BuildingComponent, times});
    }
    std::ranges::sort(all, {}, [](const Better& it) { return it.building->StationIndex; });
    if (all.size() > Most) all.erase(all.begin(), all.end() - Most);
    return all;
}

void UpgradeThanks::Thank(const Better& better) const {
    const BuildingComponent& building = *better.building;
    // The names are one step apart: from FloatUpgrade::Big on it is Improvement::Great, from
    // FloatUpgrade::Great on Fabulous. A value equal to a bound belongs to the higher step.
    const Improvement improvement = better.times < FloatUpgrade::Big     ? Improvement::Some
                                    : better.times < FloatUpgrade::Great ? Improvement::Great
                                                                         : Improvement::Fabulous;
    building.EventImproved.Raise(improvement);
    for (Landmark* landmark : building.In().All<Landmark>()) landmark->RejoiceWith(building.StationType());
    // The smallest step gets no coins, only the event and the landmarks' answer.
    if (improvement == Improvement::Some) return;
    const auto coins = improvement == Improvement::Great ? _coins : _fountain;
    _needs->mPool.Get(coins, {.position = OutletOf(building.Owner())});
}

void UpgradeThanks::ThankFor(const std::vector<const BaseLevelUpgrade*>& bought) const {
    static constexpr double First = 0.1, Later = 0.15; // seconds
    const auto isForAll = [](const BaseLevelUpgrade* upgrade) { return !dynamic_cast<const StationUpgrade*>(upgrade); };
    if (std::ranges::any_of(bought, isForAll))
        for (Landmark* landmark : _needs->mGame.LevelNow().In().All<Landmark>()) landmark->Rejoice();
    double after = First;
    for (const Better& better : BestOf(bought)) {
        // The list is gone when the wait ends, so each call keeps its own copy of better. Five
        // buildings answer after 0.1, 0.25, 0.4, 0.55 and 0.7 seconds.
        _needs->tweens.Wait(after).Then([this, better] { Thank(better); }).On(*better.building);
        after += Later;
    }
}
