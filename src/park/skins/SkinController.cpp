/*
 * Shows the chosen skin on a building and keeps the choice in the level's saved stats. Construct
 * collects the SkinsInfos below the owner and the skins configured for its station type, and has
 * to run before the rest. SetSkin changes only what is seen, while ApplySkin stores the index and
 * announces it.
 */
#include "park/skins/SkinController.h"

#include <spdlog/spdlog.h>

#include <boost/describe/enum_to_string.hpp>

#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "park/levels/RunningLevel.h"
#include "park/skins/SkinsInfo.h"
#include "park/stations/BuildingInfo.h"

static const DocumentKind looksKind("config/skins", &ReadAs<BuildingSkinsConfig>);

static const ContentKind<ConstSkinController> constSkinControllerKind;

void SkinController::Construct(const RunningLevel& runningLevel) {
    _skinsInfos = Owner().FindAllBelow<SkinsInfo>();
    _skinsConfig = runningLevel.GetBuildingSkinsConfig(Owner().Find<BuildingInfo>()->StationType());
    // A look that a SkinsInfo doesn't know is only logged, and loading goes on.
    for (const SkinData& skin : Skins())
        for (const SkinsInfo* shown : _skinsInfos)
            if (!shown->_skins.contains(skin.Look))
                spdlog::error("the {} can't look like '{}': the SkinsInfo of {} doesn't know it", StationName(),
                              skin.Look, shown->Owner().name);
}

UpgradedStationStat& SkinController::Saved() const {
    return _needs->levelStats.Station(Owner().Find<BuildingInfo>()->StationType());
}

// The save may come from other content.
int SkinController::SkinIndex() const {
    // With three skins, a saved index of 5 or -1 falls back to 0.
    const int index = Saved().SkinIndex.Get();
    return index >= 0 && index < static_cast<int>(Skins().size()) ? index : 0;
}

void SkinController::Activate() {
    SetSkin(SkinIndex(), true);
    // Also writes a corrected index back to the save.
    ApplySkin(SkinIndex());
}

void SkinController::SetSkin(int index, bool immediate) {
    if (index < 0 || index >= std::ssize(Skins())) return;
    for (SkinsInfo* skins : _skinsInfos) skins->SetSkin(Skins()[static_cast<std::size_t>(index)].Look, immediate);
}

void SkinController::ApplySkin(int index) {
    Saved().SkinIndex.Set(index);
    EventSkinApplied.Raise();
}

const SkinData& SkinController::CurrentSkin() const {
    // Static, because a reference to it is returned when there are no skins.
    static const SkinData only;
    return Skins().empty() ? only : Skins()[static_cast<std::size_t>(SkinIndex())];
}

double SkinController::GetIncomeModifier() const {
    const float modifier = CurrentSkin().IncomeModifier;
    // A modifier below 0.1, such as 0, counts as 1 and leaves the income as it is; 0.5 halves it.
    return modifier < 0.1f ? 1 : static_cast<double>(modifier);
}

std::string SkinController::StationName() const {
    return boost::describe::enum_to_string(Owner().Find<BuildingInfo>()->StationType(), "");
}

// Offers no choice: both arguments are ignored, and the selection starts, settles on the first
// skin and ends within one call, so listeners still get the events in order.
void ConstSkinController::StartSkinSelection(bool, float) {
    EventSkinSelectionStarted.Raise();
    SetSkin(0, false);
    ApplySkin(0);
    EventSkinSelectionEnded.Raise();
}
