#include "analytics/ads/MAdsData.h"

#include <string>

#include "analytics/ads/AdViewType.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "engine/content/Services.h"
#include "engine/world/Application.h"
#include "saves/PrefKeysOfEach.h"
#include "saves/PrefsManager.h"

static const ServiceKind<MAdsData> mAdsDataKind;

static const PrefKey<int> ImpressionsKey{"AdImpressionsNumbers"};
static constexpr std::string_view NoType = "None";

static constexpr const char* AdsNumbers = "ADC_AdsNumbers";
static const PrefKeysOfEach<int, AdViewType> adsNumbersKeys{AdsNumbers};

static std::string KeyOf(std::string_view type) { return AdsNumbers + ("_" + std::string(type)); }

void MAdsData::Construct(Application& application, MRemoteConfig& mRemoteConfig) {
    LoadData();
    _lifetime.Add(application.Paused.Subscribe([this](bool) { SaveData(); }));
    _lifetime.Add(application.Quitting.Subscribe([this] { SaveData(); }));
    _lifetime.Add(mRemoteConfig.ValuesChanged.Subscribe(
        [this, remote = &mRemoteConfig] { _abTestNumber = remote->GetIntValue(RemoteKeys::AbTest); }));
}

void MAdsData::LoadData() { _impressions = _needs->prefsManager.GetInt(ImpressionsKey); }

int MAdsData::GetAdNumber(std::string_view type) const {
    return type == NoType ? 0 : _needs->prefsManager.GetInt(KeyOf(type));
}

void MAdsData::IncreaseAdNumber(std::string_view type, bool add) const {
    if (type != NoType) _needs->prefsManager.SetInt(KeyOf(type), GetAdNumber(type) + (add ? 1 : -1));
}

void MAdsData::SaveData() const { _needs->prefsManager.SetInt(ImpressionsKey, _impressions); }
