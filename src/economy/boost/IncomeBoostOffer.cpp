/*
 * Works out how long the income boost still lasts and switches its effect on and off. Nothing is
 * counted down: what is left follows from an instant and the seconds that remained then, a pair
 * that is also saved, so that Wake can go on with it after a restart. Time that is given goes
 * through IncrementOfferTime, which stores a new pair and then starts a boost or reports a longer
 * one. Start and end change the flag, the income and the listed sources before OfferStatusChanged
 * is raised. Construct has to come before Wake, as the cap is read there.
 */
#include "economy/boost/IncomeBoostOffer.h"

#include <algorithm>
#include <cmath>

#include "config/remote/MRemoteConfig.h"
#include "core/script/Answers.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "economy/income/MIncome.h"
#include "engine/content/Services.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "saves/time/MAfkTimer.h"
#include "saves/time/SavedTimes.h"

namespace RemoteKeys {
static const RemoteKey<double> FreeBoosterLength{"free_booster_length"};
static const RemoteKey<std::string> OfferConfig{"offer_config"};
} // namespace RemoteKeys

static const ServiceKind<IncomeBoostOffer> incomeBoostOfferKind;
static const AnswerOf<IncomeBoostOffer> boostAnswer("boostSeconds", [](const IncomeBoostOffer& offer) {
    return std::max(offer.TimeRemaining(), 0.f);
});

namespace PrefKeys {
static const PrefKey<std::string> BoostGetTime{"IBO_OfferGetTime"};
static const PrefKey<float> BoostDuration{"IBO_OfferDuration"};
static const PrefKey<int> BoostWasShown{"IncomeOfferButton_WasShow_Yet"};
static const PrefKey<int> BoostTutorialFinished{"IOB_TutorialFinished"};
} // namespace PrefKeys

static float SecondsBetween(Instant from, Instant to) { return std::chrono::duration<float>(to - from).count(); }

// Held in _pauses, since _lifetime is cleared at the end of a boost and this has to outlast it.
void IncomeBoostOffer::Construct(MAfkTimer& mAfkTimer) {
    // Also during an ad, or all the time away would be paid with it.
    _pauses.Add(mAfkTimer.PauseTimeSkipped.Subscribe([this](float) { EndWhenOver(); }));
    const std::string config = _needs->mRemoteConfig.GetStringValue(RemoteKeys::OfferConfig);
    if (!config.empty()) ReadRecord("offer_config", config, _offerConfig);
}

// Who sets the clock back gains nothing.
void IncomeBoostOffer::Wake() {
    const Instant saved = LoadTime(_needs->prefsManager, _needs->clock, PrefKeys::BoostGetTime);
    // With nothing saved the length is -1, so no boost starts. A clock set back counts as time
    // gone: 300 saved and a clock 100 seconds behind leave 200, not 400.
    const float left = _needs->prefsManager.GetFloat(PrefKeys::BoostDuration, -1) -
                       std::abs(SecondsBetween(saved, _needs->clock.Now()));
    if (left <= 0) return EndOffer();
    RegisterBooster(left);
    StartOffer();
}

void IncomeBoostOffer::Update() {
    static constexpr float StandsStill = 0.01f; // the time of the game, while an ad shows
    if (_needs->clock.TimeScale > StandsStill) EndWhenOver();
}

void IncomeBoostOffer::EndWhenOver() {
    if (_isRunning && TimeRemaining() < 0) EndOffer();
}

// -1 also when the clock now stands before _getTime, so that setting it back during a boost ends
// it at the next check.
float IncomeBoostOffer::TimeRemaining() const {
    const float elapsed = SecondsBetween(_getTime, _needs->clock.Now());
    return !_isRunning || elapsed < 0 ? -1 : _durationLeft - elapsed; // one that ended never shows time again
}

// Of 3000 at most, 2900 left give room for 100. Without a boost the -1 counts as 0, and the room
// is all 3000.
float IncomeBoostOffer::Room() const { return _offerConfig.MaxTime - std::max(TimeRemaining(), 0.f); }

float IncomeBoostOffer::DefaultOfferTime() const {
    return _offerConfig.DefaultOfferTime * _needs->globalBuffStats.AdDurationBuff.Get();
}

float IncomeBoostOffer::TutorialOfferTime() const {
    return _needs->globalBuffStats.AdDurationBuff.Get() *
           static_cast<float>(_needs->mRemoteConfig.GetDoubleValue(RemoteKeys::FreeBoosterLength));
}

bool IncomeBoostOffer::WasShownYet() const { return _needs->prefsManager.HasKey(PrefKeys::BoostWasShown); }
void IncomeBoostOffer::SetShown() { _needs->prefsManager.SetInt(PrefKeys::BoostWasShown, 1); }
bool IncomeBoostOffer::IsTutorialEnded() const { return _needs->prefsManager.HasKey(PrefKeys::BoostTutorialFinished); }
void IncomeBoostOffer::EndTutorial() { _needs->prefsManager.SetInt(PrefKeys::BoostTutorialFinished, 1); }

void IncomeBoostOffer::GetOffer() {
    if (TimeRemaining() <= 0) EndOffer();
    IncrementOfferTime(DefaultOfferTime());
}

void IncomeBoostOffer::IncrementOfferTime(float seconds) {
    const PrefsManager::Batch together(_needs->prefsManager); // with what others give for it
    const float left = TimeRemaining();
    // Takes the old sources off the list first; StartOffer would otherwise add a second pair to
    // them.
    if (_isRunning && left <= 0) EndOffer(); // no step has seen yet that it is over
    RegisterBooster(std::max(left, 0.f) + seconds);
    if (left <= 0)
        StartOffer();
    else
        OfferTimeIncreased.Raise();
}

void IncomeBoostOffer::RegisterBooster(float seconds) {
    const PrefsManager::Batch together(_needs->prefsManager);
    _getTime = _needs->clock.Now();
    // What goes over the cap is lost: 2900 left and 300 more are stored as 3000.
    _durationLeft = std::min(seconds, _offerConfig.MaxTime);
    SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::BoostGetTime, _getTime);
    _needs->prefsManager.SetFloat(PrefKeys::BoostDuration, _durationLeft);
}

void IncomeBoostOffer::StartOffer() {
    // Before the signal, because TimeRemaining gives -1 to its listeners until this is set.
    _isRunning = true;
    _needs->mIncome.SetAdBoost(true);
    RegisterBoostSource();
    OfferStatusChanged.Raise(true);
}

// Also runs when no boost does, from Wake or GetOffer; listeners then hear false once more.
void IncomeBoostOffer::EndOffer() {
    _isRunning = false;
    _needs->mIncome.SetAdBoost(false);
    DisposeBoostSource();
    OfferStatusChanged.Raise(false);
}

void IncomeBoostOffer::RegisterBoostSource() {
    using Type = IncomeBoostSource::BoostType;
    const auto add = [this](Type type, const IconName& icon, const char* term) {
        auto source = std::make_shared<IncomeBoostSource>();
        source->Type = type;
        source->Icon = icon.name;
        source->Description = term;
        // Asked anew each time, so a boost made longer needs no new source.
        source->Duration = [this] { return TimeRemaining(); };
        source->IsStackable = true;
        _sources.push_back(source);
        return source;
    };
    add(Type::AdBoost, _icon, "Ad Boost")->Multiplier.Set(2);
    const auto vault = add(Type::VaultBoost, _vaultIcon, "Ad Vault Boost");
    _lifetime.Add(_needs->globalBuffStats.AdCoefficientBuff.Subscribe(
        [vault](float coefficient) { vault->Multiplier.Set(coefficient); }));
    for (const auto& source : _sources) _needs->mIncomeBoostSources.BoostSourceRegistered.Raise(source);
}

void IncomeBoostOffer::DisposeBoostSource() {
    // Stops the vault's multiplier from following the buff. The list is emptied before the signals
    // go out, so a second call finds nothing to dispose of.
    _lifetime.Clear();
    for (const auto& source : std::exchange(_sources, {}))
        _needs->mIncomeBoostSources.BoostSourceDisposed.Raise(source);
}
