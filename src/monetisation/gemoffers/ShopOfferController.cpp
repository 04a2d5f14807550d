#include "monetisation/gemoffers/ShopOfferController.h"

#include <fmt/format.h>
#include <spdlog/spdlog.h>

#include <algorithm>

#include "analytics/events/EconomyEvents.h"
#include "core/stats/GameStats.h"
#include "economy/income/MIncome.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "monetisation/gemoffers/ShopGemOffer.h"
#include "park/levels/MGame.h"
#include "saves/ListWrapper.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/SavedTimes.h"

static const ServiceKind<ShopOfferController> shopOfferControllerKind;

namespace PrefKeys {
static const PrefKey<std::string> SavedOffers{"SOC_SavedOffers"};
}

void ShopOfferController::Construct(Scene& scene, MGame& game) {
    Load();
    _lifetime.Add(game.LevelUpped.Subscribe([this] { OnLevelUpped(); }));
    _lifetime.Add(game.GameResumedAgain.Subscribe([this] { Check(); })); // before anybody counts the income
    scene.tasks.Start("gem offers", scene.life.Token(), CheckEachSecond());
}

void ShopOfferController::Load() {
    ListWrapper<OfferSaveData> saved;
    LoadRecord(_needs->prefsManager, PrefKeys::SavedOffers, saved);
    for (const OfferSaveData& data : saved.List) {
        const ShopGemOffer* offer = _needs->gemOffersConfig.Find(data.Multiplier);
        if (offer && !HaveOffer(*offer)) Run(*offer, ParseToTime(_needs->clock, data.SavedTime));
    }
    Check();
}

Task<> ShopOfferController::CheckEachSecond() {
    for (;;) {
        co_await UnscaledSeconds{1}; // also while an ad is watched
        Check();
    }
}

void ShopOfferController::Check() {
    std::vector<const ShopGemOffer*> completed;
    for (Running& running : _savedOffers) {
        const float elapsed = std::chrono::duration<float>(_needs->clock.Now() - running.startTime).count();
        running.remainingTime = elapsed < 0 ? -1 : running.offer->Seconds - elapsed;
        if (running.remainingTime <= 0) completed.push_back(running.offer);
    }
    for (const ShopGemOffer* offer : completed) RemoveOffer(*offer);
}

bool ShopOfferController::CanAdd(const ShopGemOffer& offer) const {
    if (HaveOffer(offer)) spdlog::error("This offer is already activated!");
    return !HaveOffer(offer);
}

void ShopOfferController::AddOffer(const ShopGemOffer& offer) {
    if (!CanAdd(offer)) return;
    if (_needs->gameStats.HardBalance().Get() < offer.Price) return spdlog::error("Not enough gems issue!");
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->gameStats.RegisterHardTransaction(-offer.Price);
        Start(offer);
    }
    _needs->economyEvents.OnGemsPayment("shop", offer.Price, "stations_profit",
                                        fmt::format("stations_profit_x{}", offer.Multiplier), 0);
}

void ShopOfferController::AddReward(const ShopGemOffer& offer) {
    if (CanAdd(offer)) Start(offer);
}

void ShopOfferController::Start(const ShopGemOffer& offer) {
    Run(offer, _needs->clock.Now());
    Save();
}

void ShopOfferController::Run(const ShopGemOffer& offer, Instant startTime) {
    auto source = std::make_shared<IncomeBoostSource>();
    source->Type = IncomeBoostSource::BoostType::ShopBoost;
    source->Icon = offer.Icon.name;
    source->Description = offer.Description;
    source->Multiplier.Set(offer.Multiplier);
    source->Duration = [this, &offer] { return GetOfferRemainingDuration(offer); };
    _savedOffers.push_back({&offer, startTime, offer.Seconds, source});
    _needs->mIncome.SetShopBoost(offer.Multiplier, true);
    _needs->mIncomeBoostSources.BoostSourceRegistered.Raise(source);
}

bool ShopOfferController::HaveOffer(const ShopGemOffer& offer) const {
    return std::ranges::count(_savedOffers, &offer, &Running::offer) > 0;
}

float ShopOfferController::GetOfferRemainingDuration(const ShopGemOffer& offer) const {
    const auto running = std::ranges::find(_savedOffers, &offer, &Running::offer);
    return running == _savedOffers.end() ? 0 : running->remainingTime;
}

void ShopOfferController::RemoveOffer(const ShopGemOffer& offer) {
    const auto running = std::ranges::find(_savedOffers, &offer, &Running::offer);
    if (running == _savedOffers.end()) return;
    const MIncomeBoostSources::Source source = running->source;
    _savedOffers.erase(running);
    _needs->mIncome.SetShopBoost(offer.Multiplier, false);
    _needs->mIncomeBoostSources.BoostSourceDisposed.Raise(source);
    Save();
}

void ShopOfferController::OnLevelUpped() {
    for (const Running& running : std::exchange(_savedOffers, {})) {
        _needs->mIncome.SetShopBoost(running.offer->Multiplier, false);
        _needs->mIncomeBoostSources.BoostSourceDisposed.Raise(running.source);
    }
}

void ShopOfferController::Save() const {
    ListWrapper<OfferSaveData> saved;
    for (const Running& running : _savedOffers)
        saved.List.push_back({running.offer->Multiplier, ParseForSaves(_needs->clock, running.startTime),
                              running.offer->Seconds, running.remainingTime});
    SaveRecord(_needs->prefsManager, PrefKeys::SavedOffers, saved);
}
