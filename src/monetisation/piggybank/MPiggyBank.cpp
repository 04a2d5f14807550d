#include "monetisation/piggybank/MPiggyBank.h"

#include <spdlog/spdlog.h>

#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "economy/upgrades/MLevelUpgrades.h"
#include "engine/content/Services.h"
#include "monetisation/purchases/OrderPromises.h"
#include "monetisation/purchases/Purchases.h"
#include "rewards/Reward.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"

namespace RemoteKeys {
static const RemoteKey<std::string> PiggyBankConfig{"piggy_bank_config"};
static const RemoteKey<bool> UsePiggyBank{"use_piggy_bank"};
} // namespace RemoteKeys

static const ServiceKind<MPiggyBank> mPiggyBankKind;

void MPiggyBank::Construct(Purchases& purchases) {
    Configure();
    _timer =
        std::make_unique<PiggyBankTimer>(_needs->mGame, _needs->clock, _needs->prefsManager, _config, _eventEndChecker);
    _progress = std::make_unique<PiggyBankProgress>(*_timer, _config, _needs->prefsManager, _needs->liveEvents);
    _lifetimeDisposable.Add(_timer->StatePassedOffline.Subscribe([this](PiggyBankState state) {
        if (state != PiggyBankState::Inactive) OnStatePassedOffline();
    }));
    for (const char* product : {StandardProduct, PremiumProduct})
        purchases.GiveBy(product, [this](const PurchaseOccasion& occasion) { ApplyPurchase(occasion); });
}

void MPiggyBank::Configure() {
    if (!_needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UsePiggyBank)) return;
    const bool isRead = ReadRecord(RemoteKeys::PiggyBankConfig,
                                   _needs->mRemoteConfig.GetStringValue(RemoteKeys::PiggyBankConfig), _config);
    const std::string fault = isRead ? _config.Fault() : "it can't be read";
    if (!fault.empty()) return spdlog::error("there is no piggy bank, since piggy_bank_config is wrong: {}", fault);
    _enabled = _needs->gameStats.LevelNumber() >= _config.StartLevel - 1;
}

void MPiggyBank::Wake() {
    if (!_enabled) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    _progress->Identify();
    RenewOrders();
    _timer->OnAwake();
    _progress->OnAwake();
    _isInvoked = true;
    _lifetimeDisposable.Add(_needs->mLevelUpgrades.LevelUpgradePaid.Subscribe([this] { Collect(); }));
}

void MPiggyBank::OnDestroy() {
    _eventEndChecker.Clear();
    _lifetimeDisposable.Clear();
}

// What was in it is lost, even when the next phase has a piggy bank again.
void MPiggyBank::OnStatePassedOffline() {
    if (_isInvoked)
        _timer->ForceOnlyState(PiggyBankState::Inactive);
    else
        _progress->ClearProgress();
}

void MPiggyBank::ForceState(std::size_t position) {
    if (_isInvoked) _timer->ForceState(position);
}

void MPiggyBank::Collect() {
    if (!_progress->IsAvailable().Get()) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    _progress->AddCurrencyToSaved(_config.CurrencyAmountPerAction);
    RenewOrders();
}

// What it gains until the store answers comes, too, even if another copy of the saves has taken its place by then.
void MPiggyBank::RenewOrders() {
    _needs->orderPromises.Renew([this](const std::string& which) { return _progress->Renewed(which); });
}

const char* MPiggyBank::ProductID() const {
    return _timer->CurrentState().Get() == PiggyBankState::Premium ? PremiumProduct : StandardProduct;
}

void MPiggyBank::ApplyPurchase(const PurchaseOccasion& occasion) {
    const PrefsManager::Batch together(_needs->prefsManager);
    GemsReward(_progress->TakePaid(occasion.which), GemRewardSource::piggy_bank_IAP)
        .Give(_needs->rewardEvents, occasion.from.Get(), {.sourceType = occasion.SourceType()});
}
