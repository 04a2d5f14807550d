#include "economy/income/MIncome.h"

#include <algorithm>

#include "config/LevelConfig.h"
#include "config/MRemoteConfig.h"
#include "core/script/Answers.h"
#include "core/stats/LevelStats.h"
#include "core/systems/Infos.h"
#include "core/systems/ParkSession.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/IncomeBoostSource.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/speed/MSpeed.h"
#include "engine/content/Services.h"
#include "meta/cards/MetaBuffStats.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingInfo.h"

static const ServiceKind<MIncome> mIncomeKind;
static const AnswerOf<MIncome> incomePerSecondAnswer("incomePerSecond", &MIncome::GetIncomePerSecond);

void MIncome::Construct(const MRemoteConfig& remotes, const LevelConfig& levelConfig, Infos& infos,
                        const LevelStats& levelStats, IncomeBoosts& boosts, const MSpeed& speed,
                        const GlobalBuffStats& globalBuffs, const OutfitBuffStats& outfitBuffs,
                        const MetaBuffStats& metaBuffs, MIncomeBoostSources& sources, ParkSession& session) {
    _remotes = &remotes;
    _levelConfig = &levelConfig;
    _infos = &infos;
    _levelStats = &levelStats;
    _boosts = &boosts;
    _speed = &speed;
    _globalBuffs = &globalBuffs;
    _outfitBuffs = &outfitBuffs;
    _metaBuffs = &metaBuffs;
    _sources = &sources;
    session.GameDisposable.Add(
        globalBuffs.AdCoefficientBuff.SubscribeChanges([this](float) { UpdateAdBoostMultiplier(); }));
}

float MIncome::GetIncomeMultiplierForUI(StationType type) const {
    return _levelStats->Station(type).ProfitMultiplier.Get() * _levelStats->AllProfitMultiplier.Get();
}

float MIncome::GetIncomeMultiplier(StationType type) const {
    return GetIncomeMultiplierForUI(type) * _boosts->IncomeMultiplier().Get() *
           _outfitBuffs->AllProfitMultiplier.Get() * GetMetaProfitCoefficient();
}

float MIncome::GetMetaProfitCoefficient() const { return _metaBuffs->CurrentProfitBuff.Get() / 100 + 1; }
bool MIncome::IsDoubled() const { return _boosts->IncomeMultiplier().Get() >= ShownAsDoubledFrom; }

double MIncome::IncomeOf(const BuildingComponent& building) const {
    return building.CurrentIncome() * static_cast<double>(GetIncomeMultiplier(building.StationType()));
}

double MIncome::GetIncomePerSecond() const {
    static constexpr float Instant = 0.01f, CountsAs = 5; // seconds
    const bool useNewFormula = _remotes->GetBooleanValue("use_new_formula");
    double sum = 0;
    for (const BuildingInfo* info : _infos->OfType<BuildingInfo>()) {
        const BuildingComponent& building = *info->BuildingComponent;
        float duration = useNewFormula ? building.RawProcessingDuration() / _speed->SpeedMultiplier().Get()
                                       : building.ProcessingDuration();
        if (duration < Instant) duration = CountsAs;
        sum += IncomeOf(building) / static_cast<double>(duration);
    }
    if (useNewFormula) return sum;
    const int employees = std::max(_levelStats->EmployeeAmount.Get(), 1);
    return sum * (employees * 0.5 + _levelStats->VisitorAmount.Get()) /
           static_cast<double>(_levelConfig->_levelLength * 10);
}

void MIncome::SetAdBoost(bool state) {
    _adBoostActive = state;
    UpdateAdBoostMultiplier();
}

void MIncome::UpdateAdBoostMultiplier() {
    _boosts->AdBoost.Set(_adBoostActive ? _globalBuffs->AdCoefficientBuff.Get() * 2 : 1);
}

void MIncome::SetShopBoost(float multiplier, bool active) {
    const float now = _boosts->ShopBoost.Get();
    _boosts->ShopBoost.Set(active ? now * multiplier : std::max(now / multiplier, 1.f));
}

void MIncome::ActivatePermanentX2Boost() {
    _boosts->PermanentBoost.Set(2);
    _permanentSource = std::make_shared<IncomeBoostSource>();
    _permanentSource->Type = IncomeBoostSource::BoostType::PermanentBoost;
    _permanentSource->Description = "Permanent Boost";
    _permanentSource->Multiplier.Set(2);
    _sources->BoostSourceRegistered.Raise(_permanentSource);
}

MIncome::~MIncome() {
    if (_permanentSource) _sources->BoostSourceDisposed.Raise(_permanentSource);
}
