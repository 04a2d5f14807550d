#include "settings/cloud/CloudMainPart.h"

#include <spdlog/spdlog.h>

#include <cstdlib>

#include "config/GameConfig.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "engine/content/Services.h"
#include "engine/scene/Scene.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/OrderPromises.h"
#include "monetisation/purchases/Purchases.h"
#include "monetisation/purchases/UnsentPurchases.h"
#include "park/levels/MGame.h"
#include "rewards/RewardEvents.h"
#include "rewards/boxes/opening/LootBoxOpener.h"
#include "saves/InvariantNumbers.h"
#include "saves/PrefKey.h"
#include "saves/PrefKeys.h"
#include "saves/PrefsManager.h"
#include "saves/cloud/ApprovedKeys.h"
#include "saves/cloud/CloudBootstrapPart.h"
#include "saves/cloud/CloudCopy.h"
#include "saves/time/SavedTimes.h"
#include "settings/cloud/CloudSaveSuggestPopup.h"
#include "settings/cloud/CloudSelectPopup.h"
#include "settings/cloud/CloudTroublePopup.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

static const ServiceKind<CloudMainPart> cloudMainPartKind;

namespace {

constexpr QueuedEventType OnScreen{"CloudSavePopup", -1}; // whatever else waits matters more
constexpr const char* AnsweredCopy = "AnsweredCloudCopy"; // the one that the player has taken or left last
const PrefKey<int> SecondLevelShown{"MC_SecondLevelShown"};
constexpr double PushInterval = 60, CompareDelay = 0.5, OfferDelay = 1; // seconds
constexpr double LeastPlayTime = 1;                                     // seconds: whoever played less loses nothing

std::string ValueOf(const CloudRecord& copy, const char* key) {
    const auto value = copy.find(key);
    return value == copy.end() ? "" : value->second;
}

} // namespace

class CloudMainPart::CloudSavePopupEvent : public QueuedEvent<CloudMainPart, bool> {
public:
    explicit CloudSavePopupEvent(CloudMainPart& owner) : QueuedEvent(&owner, false, OnScreen) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        const auto& needs = _eventHolder->_needs;
        if (needs->cloudBootstrapPart.StaysLoggedIn()) return InvokeEnded(); // meanwhile
        if (needs->gameStats.LevelNumber() > 0) needs->prefsManager.SetInt(SecondLevelShown, 1);
        MUI& mUI = needs->mUI;
        _lifetimeDisposables.Add(
            mUI.GetWindow<CloudSaveSuggestPopup>().Finished.SubscribeOnce([this] { InvokeEnded(); }));
        mUI.ShowWindowByFade<CloudSaveSuggestPopup>();
    }
};

class CloudMainPart::CloudSelectPopupEvent : public QueuedEvent<CloudMainPart, CloudSelectEventData> {
public:
    CloudSelectPopupEvent(CloudMainPart& owner, CloudSelectEventData data)
        : QueuedEvent(&owner, std::move(data), OnScreen) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        if (!_eventHolder->CanChoose(_eventData.CloudData)) return InvokeEnded(); // meanwhile
        MUI& mUI = _eventHolder->_needs->mUI;
        auto& popup = mUI.GetWindow<CloudSelectPopup>();
        popup.Init(_eventData.Date, _eventData.LevelNumber);
        _lifetimeDisposables.Add(popup.Finished.SubscribeOnce([this](bool isCloudChosen) {
            _eventHolder->_isAsking = false;
            isCloudChosen ? _eventHolder->TakeCloudKeys(_eventData.CloudData)
                          : _eventHolder->KeepKeys(_eventData.CloudData);
            InvokeEnded();
        }));
        mUI.ShowWindowByFade<CloudSelectPopup>();
    }
};

class CloudMainPart::CloudTroublePopupEvent : public QueuedEvent<CloudMainPart, const char*> {
public:
    CloudTroublePopupEvent(CloudMainPart& owner, const char* term) : QueuedEvent(&owner, term, OnScreen) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        MUI& mUI = _eventHolder->_needs->mUI;
        auto& popup = mUI.GetWindow<CloudTroublePopup>();
        popup.Say(_eventData);
        _lifetimeDisposables.Add(popup.Closed1.SubscribeOnce([this] { InvokeEnded(); }));
        mUI.ShowWindowByFade<CloudTroublePopup>();
    }
};

void CloudMainPart::Wake() {
    _keys = std::make_unique<ApprovedKeys>(_needs->gameConfig, In().Root());
    _needs->prefsManager.SetApprovedKeys(_keys->All());
    if (!_needs->cloudBootstrapPart.IsOffered()) return;
    Follow();
    if (std::exchange(_needs->cloudBootstrapPart.IsTaken, false))
        _lifetime.Add(_needs->mGame.GameLoaded.SubscribeOnce([this] { FlushKeys(); }));
    OfferLoginInSecondPark();
    StartRoutine("push to the cloud", PushNowAndThen());
    _lifetime.Add(_needs->rewardEvents.Of<LootBoxEvents>().BigBoxOpened.Subscribe([this] { Push(); }));
    _lifetime.Add(_needs->purchases.Delivered.Subscribe([this](const StoreProduct&) {
        LaunchPopupEvent(); // what was paid for is worth a copy
        Push();
    }));
}

// Whoever leaves the park without an answer is asked in the next one.
void CloudMainPart::OnDestroy() {
    if (_isAsking) _needs->cloudBootstrapPart.IsCompared = false;
}

void CloudMainPart::Follow() {
    CloudBootstrapPart& cloud = _needs->cloudBootstrapPart;
    const auto compare = [this](const std::optional<CloudRecord>& copy) {
        if (!copy || _needs->cloudBootstrapPart.IsCompared) return;
        In().tasks.Start("compare with the cloud", In().life.Token(), CompareSoon(*copy));
    };
    compare(cloud.CloudData());
    _lifetime.Add(cloud.CloudDataUpdated.Subscribe(compare));
    _lifetime.Add(cloud.StateChanged.Subscribe([this, &cloud](bool isLoggedIn) {
        if (!isLoggedIn) cloud.IsCompared = false;
        TellOfFailedLogin();
    }));
    _lifetime.Add(_needs->mGame.GameLoaded.SubscribeOnce([this] { TellOfFailedLogin(); }));
}

void CloudMainPart::TellOfFailedLogin() {
    if (std::exchange(_needs->cloudBootstrapPart.HasFailed, false))
        _needs->queuedEventsController.AddEvent(std::make_shared<CloudTroublePopupEvent>(*this, "CloudNotReached"));
}

void CloudMainPart::OfferLoginInSecondPark() {
    const bool isDue = !_needs->cloudBootstrapPart.StaysLoggedIn() && !_needs->prefsManager.HasKey(SecondLevelShown) &&
                       _needs->gameStats.LevelNumber() > 0;
    if (!isDue) return;
    _lifetime.Add(_needs->mGame.GameLoaded.SubscribeOnce(
        [this] { In().tasks.Start("offer the cloud", In().life.Token(), OfferLoginSoon()); }));
}

Task<> CloudMainPart::OfferLoginSoon() {
    co_await Seconds{OfferDelay};
    LaunchPopupEvent();
}

void CloudMainPart::LaunchPopupEvent() {
    spdlog::warn("Launch popup event");
    if (!_offer.expired() || _needs->cloudBootstrapPart.StaysLoggedIn()) return;
    const auto offer = std::make_shared<CloudSavePopupEvent>(*this);
    _offer = offer;
    _needs->queuedEventsController.AddEvent(offer);
}

Task<> CloudMainPart::PushNowAndThen() {
    for (;;) {
        co_await Seconds{PushInterval};
        if (!_synced) Push();
        _synced = false;
    }
}

void CloudMainPart::Push() {
    if (!_needs->cloudBootstrapPart.CanWriteToCloud()) return;
    CloudRecord copy = MakeCloudCopy(_needs->prefsManager, *_keys);
    const std::string now = ParseForSaves(_needs->clock, _needs->clock.Now());
    copy[PrefKeys::CloudDeviceID] = _needs->cloudBootstrapPart.DeviceId();
    copy[PrefKeys::CloudAccountID] = _needs->cloudBootstrapPart.UserId();
    copy[PrefKeys::LastCloudTimestamp] = now;
    _needs->saveStore.Set(PrefKeys::LastCloudTimestamp, now);
    spdlog::debug("Constructing save data {}", copy.size());
    _synced = true;
    _needs->cloudBootstrapPart.Sync(copy);
    _needs->unsentPurchases.ForgetSent();
}

void CloudMainPart::ClearIosCloud() {
    _needs->cloudBootstrapPart.Sync({});
    _needs->cloudBootstrapPart.WritingEnabled = false;
}

Task<> CloudMainPart::CompareSoon(CloudRecord copy) {
    co_await Until{[this] { return _needs->mGame.CurrentLevel.Get() != nullptr; }};
    co_await Seconds{CompareDelay};
    OnDataSync(copy);
}

void CloudMainPart::OnDataSync(const CloudRecord& copy) {
    if (!_needs->cloudBootstrapPart.IsLoggedIn()) return; // left meanwhile: the next login may find another copy
    if (std::exchange(_needs->cloudBootstrapPart.IsCompared, true)) return;
    _needs->mNonConsumables.TakeFrom(copy);
    if (!IsFromElsewhere(copy) || ParseInvariant(ValueOf(copy, PrefKeys::TimeInGame)).value_or(0) <= LeastPlayTime)
        return FlushKeys();
    try {
        CheckCloudCopy(*_keys, copy);
    } catch (const std::invalid_argument& fault) {
        return SetAside(copy, fault.what());
    }
    LetChoose(copy);
}

// Who has logged out isn't asked, nor anybody twice.
bool CloudMainPart::CanChoose(const CloudRecord& copy) {
    _isAsking = _needs->cloudBootstrapPart.IsLoggedIn() && !IsAnswered(copy);
    return _isAsking;
}

void CloudMainPart::LetChoose(const CloudRecord& copy) {
    _isAsking = true;
    const std::string date = ValueOf(copy, PrefKeys::LastCloudTimestamp);
    _needs->queuedEventsController.AddEvent(std::make_shared<CloudSelectPopupEvent>(
        *this, CloudSelectEventData{.Date = date.empty() ? ParseForSaves(_needs->clock, _needs->clock.Now()) : date,
                                    .LevelNumber = std::atoi(ValueOf(copy, PrefKeys::LevelNumber).c_str()),
                                    .CloudData = copy}));
}

// One that can't be taken is not offered.
void CloudMainPart::SetAside(const CloudRecord& copy, const char* why) {
    spdlog::error("The copy in the cloud is damaged and set aside, this device's saves take its place: {}", why);
    _needs->saveStore.SetAside("cloud copy", WriteCloudRecord(copy));
    FlushKeys();
    _needs->queuedEventsController.AddEvent(std::make_shared<CloudTroublePopupEvent>(*this, "CloudDamagedWords"));
}

// Whoever goes on where the last copy was made has nothing to choose, nor if later ones never arrived.
bool CloudMainPart::IsFromElsewhere(const CloudRecord& copy) const {
    if (IsAnswered(copy)) return false;
    const auto isOther = [&copy](const char* key, const std::string& own) {
        const std::string its = ValueOf(copy, key);
        return !its.empty() && its != own;
    };
    const auto* stamp = _needs->saveStore.Find<std::string>(PrefKeys::LastCloudTimestamp);
    if (!stamp || isOther(PrefKeys::CloudDeviceID, _needs->cloudBootstrapPart.DeviceId()) ||
        isOther(PrefKeys::CloudAccountID, _needs->cloudBootstrapPart.UserId()))
        return true;
    const Instant local = ParseToTimeAhead(_needs->clock, *stamp);
    const Instant inCloud = ParseToTimeAhead(_needs->clock, ValueOf(copy, PrefKeys::LastCloudTimestamp));
    return inCloud - local >= std::chrono::seconds(1);
}

void CloudMainPart::FlushKeys() {
    _needs->cloudBootstrapPart.WritingEnabled = _needs->cloudBootstrapPart.IsLoggedIn();
    Push();
}

static std::string IdentityOf(const CloudRecord& copy) {
    return ValueOf(copy, PrefKeys::CloudDeviceID) + ' ' + ValueOf(copy, PrefKeys::LastCloudTimestamp);
}

// Also when the cloud still has the same one because nothing has arrived there since.
bool CloudMainPart::IsAnswered(const CloudRecord& copy) const {
    const auto* answered = _needs->saveStore.Find<std::string>(AnsweredCopy);
    return answered && *answered == IdentityOf(copy);
}

void CloudMainPart::SaveAnswer(const CloudRecord& copy) { _needs->saveStore.Set(AnsweredCopy, IdentityOf(copy)); }

void CloudMainPart::KeepKeys(const CloudRecord& copy) {
    SaveAnswer(copy);
    FlushKeys();
}

void CloudMainPart::TakeCloudKeys(CloudRecord copy) {
    _isAsking = _needs->mSceneLoader.IsLeaving(); // then the next park asks again
    if (_isAsking) return;
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->mNonConsumables.KeepIn(copy);
        _needs->orderPromises.KeepIn(copy);
        TakeCloudCopy(_needs->prefsManager, *_keys, copy);
        SaveAnswer(copy);
    }
    ReloadMain();
}

// What the old park still does is saved no more.
void CloudMainPart::ReloadMain() {
    _needs->prefsManager.BlockWriting = _needs->cloudBootstrapPart.IsTaken = true;
    _needs->gameStats.ReloadValues();
    _needs->cloudBootstrapPart.CloudGameReload.Raise();
    _needs->gameStartEventController.LockShow();
    _needs->mSceneLoader.LoadScene(
        SceneIndices::Main,
        {.reloadScene = true, .onTransitionComplete = [&loader = _needs->mSceneLoader] { loader.HideScreen(); }});
}
