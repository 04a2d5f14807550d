#include "economy/upgrades/UpgradeThanks.h"

#include <algorithm>

#include "economy/upgrades/LevelUpgrade.h"
#include "engine/content/Services.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/Landmark.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"

static const ServiceKind<UpgradeThanks> upgradeThanksKind;

// Those that stand and got better, in the order in which they are built: the last ones earn most.
std::vector<BuildingComponent*> UpgradeThanks::BestOf(const std::vector<const BaseLevelUpgrade*>& bought) const {
    static constexpr std::size_t Most = 5;
    std::vector<BuildingComponent*> better;
    for (const auto& [type, info] : _needs->mGame.LevelNow().Buildings) {
        const auto isForIt = [station = type](const BaseLevelUpgrade* upgrade) {
            const auto* ofStation = dynamic_cast<const StationUpgrade*>(upgrade);
            return ofStation && ofStation->StationType() == station;
        };
        if (info->IsActive.Get() && std::ranges::any_of(bought, isForIt)) better.push_back(info->BuildingComponent);
    }
    std::ranges::sort(better, {}, &BuildingComponent::StationIndex);
    if (better.size() > Most) better.erase(better.begin(), better.end() - Most);
    return better;
}

void UpgradeThanks::Thank(const BuildingComponent& building) const {
    building.EventImproved.Raise();
    for (Landmark* landmark : building.In().All<Landmark>()) landmark->RejoiceWith(building.StationType());
}

void UpgradeThanks::ThankFor(const std::vector<const BaseLevelUpgrade*>& bought) const {
    static constexpr double First = 0.1, Later = 0.15; // seconds
    const auto isForAll = [](const BaseLevelUpgrade* upgrade) { return !dynamic_cast<const StationUpgrade*>(upgrade); };
    if (std::ranges::any_of(bought, isForAll))
        for (Landmark* landmark : _needs->mGame.LevelNow().In().All<Landmark>()) landmark->Rejoice();
    double after = First;
    for (BuildingComponent* building : BestOf(bought)) {
        _needs->tweens.Wait(after).Then([this, building] { Thank(*building); }).On(*building);
        after += Later;
    }
}
