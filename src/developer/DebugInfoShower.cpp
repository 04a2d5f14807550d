#include "developer/DebugInfoShower.h"

#include <spdlog/fmt/fmt.h>

#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "core/stats/LevelStats.h"
#include "core/systems/Infos.h"
#include "core/texts/DoubleConverter.h"
#include "developer/AdvancedDebugSystem.h"
#include "economy/income/MIncome.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "meta/running/DashBalance.h"
#include "meta/running/IdleCurrencyBalance.h"
#include "meta/running/IdleCurrencyController.h"
#include "meta/running/IdleRunningProgress.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/RunningLevel.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"

static const ContentKind<DebugInfoShower> debugInfoShowerKind;

// How hard its next level is counts what the station itself earns: its upgrades, but neither boosts nor looks.
static std::string Describe(const BuildingComponent& building, double income, float upgrades) {
    const double price = building.NextUpgradeCost();
    const double own =
        building.CurrentIncome() / building.SkinController->GetIncomeModifier() * static_cast<double>(upgrades);
    return fmt::format("\n{}  price/income = {:.3f}  difficulty = {:.3f}/6",
                       boost::describe::enum_to_string(building.StationType(), ""), price / income,
                       std::log(price / own));
}

static std::string Describe(const OutfitBuffStats& buffs) {
    return fmt::format("\nAll profit - {}\nW: Instant Service - {}\nW: Motion Speed - {}\nW: Service Speed - {}",
                       buffs.AllProfitMultiplier.Get(), buffs.EmployeeInstantServiceProbability.Get(),
                       buffs.EmployeeMotionSpeedMultiplier.Get(), buffs.EmployeeServiceSpeedMultiplier.Get());
}

static std::string DescribeRun(Container& park) {
    const auto& progress = park.Get<IdleRunningProgress>();
    const auto& storage = park.Get<IdleCurrencyController>();
    const auto& income = park.Get<IdleCurrencyBalance>();
    const auto& dashes = park.Get<DashBalance>();
    return fmt::format(
        "\nLevel {}\nStage {}/{}\nSub Stage {}/{}\nNon Idle {:.2f}\nIdle {:.0f}/{}\nIncome per sec {:.3f}\n"
        "Stage reward {:.2f}",
        progress.CurrentLevel().Get() + 1, progress.Stage().Get(), dashes.StageAmount(), progress.SubStage().Get(),
        dashes.GetSubStageAmount(progress.AllStage().Get()), storage.NonIdleCurrency().Get(),
        storage.IdleCurrency().Get(), DoubleConverter::ToPrettyString(income.MaxStorageCapacity().Get()),
        income.IncomePerSecond().Get(), storage.AllStageRewards().Get());
}

void DebugInfoShower::Update() {
    Container* park = _needs->advancedDebugSystem.Park();
    if (!park) return;
    const auto& stats = park->Get<LevelStats>();
    double sum = 0;
    std::string stations;
    for (const BuildingInfo* info : park->Get<Infos>().OfType<BuildingInfo>().items) {
        if (!info->IsActive.Get()) continue;
        const BuildingComponent& building = *info->BuildingComponent;
        const double income = building.CurrentIncome() *
                              static_cast<double>(park->Get<MIncome>().GetIncomeMultiplier(building.StationType()));
        sum += income;
        stations += Describe(building, income, stats.Station(building.StationType()).ProfitMultiplier.Get());
    }
    sum *= stats.VisitorAmount.Get();
    _text->SetText("Income: " + DoubleConverter::ToPrettyString(sum) + Describe(park->Get<OutfitBuffStats>()) +
                   stations + (park->Get<RunningLevel>().UseMeta ? DescribeRun(*park) : ""));
}
