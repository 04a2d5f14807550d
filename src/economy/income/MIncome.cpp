#include "economy/income/MIncome.h"

#include <algorithm>

#include "config/LevelConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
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
#include "monetisation/purchases/MNonConsumables.h"
#include "outfits/buffs/OutfitBuffStats.h"
#include "park/buildings/BuildingComponent.h"
#include "park/stations/BuildingInfo.h"

static const ServiceKind<MIncome> mIncomeKind;
static const AnswerOf<MIncome> incomePerSecondAnswer("incomePerSecond", &MIncome::GetIncomePerSecond);

void MIncome::Construct(ParkSession& session, const MNonConsumables& bought) {
    session.GameDisposable.Add(
        _needs->globalBuffStats.AdCoefficientBuff.SubscribeChanges([this](float) { UpdateAdBoostMultiplier(); }));
    const auto& permanent = bought.GetUnit<PermanentIncomeNonConsumable>();
    session.GameDisposable.Add(permanent.UnitActivated.Subscribe([this] { ActivatePermanentX2Boost(); }));
    if (permanent.Activated()) ActivatePermanentX2Boost();
}

float MIncome::GetIncomeMultiplierForUI(StationType type) const {
    return _needs->levelStats.Station(type).ProfitMultiplier.Get() * _needs->levelStats.AllProfitMultiplier.Get();
}

float MIncome::GetIncomeMultiplier(StationType type) const {
    return GetIncomeMultiplierForUI(type) * _needs->incomeBoosts.IncomeMultiplier().Get() *
           _needs->outfitBuffStats.AllProfitMultiplier.Get() * GetMetaProfitCoefficient();
}

float MIncome::GetMetaProfitCoefficient() const { return _needs->metaBuffStats.CurrentProfitBuff.Get() / 100 + 1; }
bool MIncome::IsDoubled() const { return _needs->incomeBoosts.IncomeMultiplier().Get() >= ShownAsDoubledFrom; }

double MIncome::IncomeOf(const BuildingComponent& building) const {
    return building.CurrentIncome() * static_cast<double>(GetIncomeMultiplier(building.StationType()));
}

double MIncome::GetIncomePerSecond() const {
    static constexpr float Instant = 0.01f, CountsAs = 5; // seconds
    const bool useNewFormula = _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseNewFormula);
    double sum = 0;
    for (const BuildingInfo* info : _needs->infos.OfType<BuildingInfo>()) {
        const BuildingComponent& building = *info->BuildingComponent;
        float duration = useNewFormula ? building.RawProcessingDuration() / _needs->mSpeed.SpeedMultiplier().Get()
                                       : building.ProcessingDuration();
        if (duration < Instant) duration = CountsAs;
        sum += IncomeOf(building) / static_cast<double>(duration);
    }
    if (useNewFormula) return sum;
    const int employees = std::max(_needs->levelStats.EmployeeAmount.Get(), 1);
    return sum * (employees * 0.5 + _needs->levelStats.VisitorAmount.Get()) /
           static_cast<double>(_needs->levelConfig._levelLength * 10);
}

void MIncome::SetAdBoost(bool state) {
    _adBoostActive = state;
    UpdateAdBoostMultiplier();
}

void MIncome::UpdateAdBoostMultiplier() {
    _needs->incomeBoosts.AdBoost.Set(_adBoostActive ? _needs->globalBuffStats.AdCoefficientBuff.Get() * 2 : 1);
}

void MIncome::SetShopBoost(float multiplier, bool active) {
    const float now = _needs->incomeBoosts.ShopBoost.Get();
    _needs->incomeBoosts.ShopBoost.Set(active ? now * multiplier : std::max(now / multiplier, 1.f));
}

void MIncome::ActivatePermanentX2Boost() {
    if (_permanentSource) return;
    _needs->incomeBoosts.PermanentBoost.Set(2);
    _permanentSource = std::make_shared<IncomeBoostSource>();
    _permanentSource->Type = IncomeBoostSource::BoostType::PermanentBoost;
    _permanentSource->Description = "Permanent Boost";
    _permanentSource->Multiplier.Set(2);
    _needs->mIncomeBoostSources.BoostSourceRegistered.Raise(_permanentSource);
}

MIncome::~MIncome() {
    if (_permanentSource) _needs->mIncomeBoostSources.BoostSourceDisposed.Raise(_permanentSource);
}
