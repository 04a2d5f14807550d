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
#include "park/buildings/buying/BuildingFeast.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"

static const ServiceKind<UpgradeThanks> upgradeThanksKind;

void UpgradeThanks::Construct(Templates& templates) {
    _coins.it = &templates.Get("effects/BoostCoins");
    _fountain.it = &templates.Get("effects/CoinFountain");
    _evening.it = &templates.Get("effects/ThanksEvening");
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
    static constexpr double Leaps = 0.22; // seconds
    const BuildingComponent& building = *better.building;
    building.EventImproved.Raise();
    for (Landmark* landmark : building.In().All<Landmark>()) landmark->RejoiceWith(building.StationType());
    if (better.times < FloatUpgrade::Big) return;
    const auto coins = better.times < FloatUpgrade::Great ? _coins : _fountain;
    _needs->mPool.Get(coins, {.position = OutletOf(building.Owner())});
    BuildingFeast& feast = *building.Owner().Find<BuildingFeast>();
    _needs->tweens.Wait(Leaps).Then([&feast] { feast.ThrowUp(); }).On(feast);
}

void UpgradeThanks::ThankFor(const std::vector<const BaseLevelUpgrade*>& bought) const {
    static constexpr double First = 0.1, Later = 0.15; // seconds
    const auto isForAll = [](const BaseLevelUpgrade* upgrade) { return !dynamic_cast<const StationUpgrade*>(upgrade); };
    if (std::ranges::any_of(bought, isForAll))
        for (Landmark* landmark : _needs->mGame.LevelNow().In().All<Landmark>()) landmark->Rejoice();
    const std::vector<Better> all = BestOf(bought);
    const auto best = std::ranges::max_element(all, {}, &Better::times);
    if (best != all.end() && best->times >= FloatUpgrade::Great)
        best->building->Owner().Find<BuildingFeast>()->StandInLight(_evening);
    double after = First;
    for (const Better& better : all) {
        _needs->tweens.Wait(after).Then([this, better] { Thank(better); }).On(*better.building);
        after += Later;
    }
}
