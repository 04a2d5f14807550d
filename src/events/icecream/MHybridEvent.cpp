/*
 * Runs the ice cream event over its progress, soft shop and exchange. Stars and rewards add ice
 * cream, Convert serves it and may raise the level, and Claim or a purchase takes the next step
 * and gives its rewards. Steps are taken in order, by an index that the progress keeps. States of
 * the timer drive the rest: before an old record is cleared for a coming or missing event, its
 * free steps that were reached and not taken are paid out. Prefs that must change together are
 * written in a batch.
 */
#include "events/icecream/MHybridEvent.h"

#include <fmt/format.h>

#include <boost/describe/enum_to_string.hpp>

#include "analytics/events/EconomyEvents.h"
#include "analytics/events/LiveEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "engine/content/Services.h"
#include "events/icecream/HEAnnouncePopups.h"
#include "monetisation/purchases/Purchases.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "rewards/GemPromise.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/Records.h"
#include "ui/base/MUI.h"

namespace RemoteKeys {
static const RemoteKey<std::string> IceCreamEventConfig{"ice_cream_event_config"};
static const RemoteKey<bool> UseIceCreamEvent{"use_ice_cream_event"};
} // namespace RemoteKeys

using enum ChallengeEventState;

static const ServiceKind<MHybridEvent> mHybridEventKind;

namespace PrefKeys {
static const PrefKey<int> IceCreamIconShown{"PrefIconShownKey_HybridEventAnnouncer"},
    IceCreamEndUntold{"ice_cream_end_untold"};
static const PrefKey<std::string> IceCreamPeriod{"ice_cream_hybrid_event_saving_key_since_2_30"},
    IceCreamOldPeriod{"ice_cream_hybrid_event_saving_key"},
    IceCreamPassedStates{"ice_cream_hybrid_event_first_state_passed_key"}, IceCreamLastResult{"ice_cream_last_result"};
} // namespace PrefKeys

void MHybridEvent::Construct(const MRemoteConfig& remotes, Purchases& purchases, const MUI& ui) {
    // Built first, since the soft shop is handed a reference to it.
    _progress = std::make_unique<HybridEventProgress>(Config(), _needs->prefsManager);
    _softShop =
        std::make_unique<HESoftShop>(HESoftShop::Needs{Config(), *_progress, _needs->prefsManager, _needs->rewardEvents,
                                                       _needs->shopOfferController, _needs->gemOffersConfig});
    _exchange = std::make_unique<HEExchange>(HEExchange::Needs{
        Config(), _needs->clock, _needs->prefsManager, _needs->rewardEvents, _needs->gameStats, _needs->economyEvents});
    for (int step = 0; step < Config().MaxEventLevel(); ++step) // also what was paid before the event was switched off
        if (Config().Step(step).IsIAP())
            purchases.GiveBy(Config().Step(step)._productID,
                             [this, step](const PurchaseOccasion& occasion) { GiveBought(step, occasion); });
    // The progress, shop and exchange exist even when the event is switched off, as ice cream may
    // still arrive and has to be kept. Only the timer, the announcer and what follows them are
    // left out.
    if (!remotes.GetBooleanValue(RemoteKeys::UseIceCreamEvent)) return;
    MakeTimer({.keys = {PrefKeys::IceCreamPeriod, PrefKeys::IceCreamPassedStates},
               .first = {},
               .oldKey = PrefKeys::IceCreamOldPeriod},
              remotes.GetRecord<GameEventConfig>(RemoteKeys::IceCreamEventConfig), IsLookedAt);
    MakeAnnouncer({ui.GetWindow<HEActiveAnnouncePopup>(), ui.GetWindow<HEEndAnnouncePopup>(),
                   PrefKeys::IceCreamIconShown, PrefKeys::IceCreamEndUntold});
    _lifetimeDisposables.Add(FirstTrue(_needs->mGame.StarsAmountInitialized, [this] { FollowStars(); }));
    _lifetimeDisposables.Add(
        Timer().CurrentEventState().Subscribe([this](ChallengeEventState state) { OnStateChanged(state); }));
    _lifetimeDisposables.Add(Timer().RemainingTime().Subscribe([this](double) { _softShop->Refresh(); }));
    _lifetimeDisposables.Add(Timer().StatePassedOffline.Subscribe([this](ChallengeEventState passed) {
        if (passed == Active) Timer().ForceOnlyState(Inactive); // nothing of that one is left for the next
    }));
}

void MHybridEvent::FollowStars() {
    for (const auto& [type, building] : _needs->mGame.LevelNow().Buildings)
        _lifetimeDisposables.Add(
            building->BuildingComponent->EventStarReceived.Subscribe([this, it = building] { ProvideReward(*it); }));
}

void MHybridEvent::OnStateChanged(ChallengeEventState state) {
    if (state == Active) _exchange->Refresh();
    const PrefsManager::Batch together(_needs->prefsManager);
    // Has to come before the progress hears of the state, because that deletes the record which
    // GiveLeft reads. With the record gone, the next such state pays nothing again.
    if (state == StartingSoon || state == Inactive) GiveLeft();
    _progress->OnStateChanged(state);
    _softShop->OnStateChanged(state);
}

// In one write with the upgrade that reached the star.
void MHybridEvent::ProvideReward(const BuildingInfo& building) {
    if (!IsActive()) return;
    const int amount = Config()._savedAmountPerStationUpgrade;
    _progress->IncreaseSavedAmount(amount);
    const std::string station = boost::describe::enum_to_string(building.BuildingComponent->StationType(), "");
    _needs->economyEvents.OnIceCreamReward("season_event_station_upgrade", "ice_cream_" + station, amount);
    // Raised once the amount is booked: the flight it starts counts up from the balance less this
    // amount.
    StationRewardProvided.Raise(&building, amount);
}

void MHybridEvent::AddIceCream(int amount) {
    const bool isOver = IsActive() && Timer().SecondsSinceEnd() > 0; // and the player still at the stand
    // Without an active event, IncreaseSavedAmount itself keeps the amount for the next one, so
    // only the time between the end and the player's leaving needs this choice.
    isOver ? _progress->KeepForNext(amount) : _progress->IncreaseSavedAmount(amount);
}

bool MHybridEvent::Convert() {
    // Read before serving, to tell afterwards whether a step was reached.
    const int level = _progress->EventLevel().Get();
    if (!_progress->ConvertSavedAmount(Config()._amountPerConversion)) return false;
    // With nobody at the stand no icons will land to count the shown values up, so they catch up
    // at once.
    if (!IsLookedAt.Get()) _progress->SyncUI(); // else icons fly first
    // Progress belongs to the step being worked on: at level 2 it is reported for step 3. If the
    // serving reaches level 3, an unlock of 3 follows.
    _needs->liveEvents.OnHybridEventInteraction(level + 1, "progress");
    const int reached = _progress->EventLevel().Get();
    if (reached > level) _needs->liveEvents.OnHybridEventInteraction(reached, "unlock");
    Converted.Raise();
    return true;
}

// Indices count from 0 and names from 1: index 0 gives "ice_cream_main_screen_1".
static std::string SourceOf(int step) { return fmt::format("ice_cream_main_screen_{}", step + 1); }

bool MHybridEvent::CanClaim() const {
    const int step = _progress->LastCompletedStepIndex().Get() + 1;
    // The order matters: once the last step is taken, the progress refuses the index, for which
    // Step would throw.
    return _progress->CanClaim(step) && !Config().Step(step).IsIAP();
}

bool MHybridEvent::Claim(const Icons& icons) {
    if (!CanClaim()) return false;
    // Taken before Complete, which moves the index on.
    const int step = _progress->LastCompletedStepIndex().Get() + 1;
    {
        const PrefsManager::Batch together(_needs->prefsManager);
        Complete(step);
        const auto& rewards = Config().Step(step)._rewards;
        // There may be fewer icons than rewards: with one icon and two rewards, the second is
        // given with null.
        for (std::size_t i = 0; i < rewards.size(); ++i)
            rewards[i]->Give(_needs->rewardEvents, i < icons.size() ? icons[i] : nullptr,
                             {.sourceType = SourceOf(step)});
    }
    // Waits until the batch above has closed, so listeners don't run inside it.
    RewardApplied.Raise(step);
    return true;
}

// In one write with the end of its record: what was reached and not taken is given then, once.
void MHybridEvent::GiveLeft() {
    const auto track = _progress->SavedTrack();
    // Without a record there is nothing to pay, and the last result stays as it was.
    if (!track) return;
    Result result{.reached = track->reached, .left = {}};
    // Stops at the first sold step, since those behind it can't be taken without it: with 1 taken,
    // 4 reached and index 2 sold, only index 1 is given.
    for (int step = track->taken; step < track->reached && !Config().Step(step).IsIAP(); ++step) {
        _needs->liveEvents.OnHybridEventInteraction(step + 1, "claim");
        for (const auto& reward : Config().Step(step)._rewards) {
            result.left.Add(*_needs->gemPromise.AsPaidNow(*reward));
            reward->ApplyImmediate(_needs->rewardEvents, {.sourceType = SourceOf(step)});
        }
    }
    if (!result.left.All().empty()) Announcer().LockedByTut = false; // that is told, whoever has missed the lesson
    // Saved even when nothing was left, so that LastResult tells how far the player got in this
    // event.
    SaveRecord(_needs->prefsManager, PrefKeys::IceCreamLastResult, result);
}

MHybridEvent::Result MHybridEvent::LastResult() const {
    Result result;
    LoadRecord(_needs->prefsManager, PrefKeys::IceCreamLastResult, result);
    return result;
}

void MHybridEvent::Complete(int step) {
    // Both callers do this before giving the rewards, so the progress already points to the
    // following step when they arrive.
    _progress->IncreaseLastCompletedIndex();
    _needs->liveEvents.OnHybridEventInteraction(step + 1, "claim");
}

// What was paid is given, also when the store answers after the event.
void MHybridEvent::GiveBought(int step, const PurchaseOccasion& occasion) {
    // Kept, because Complete changes the answer. A purchase that isn't the next step still gives
    // its rewards, but leaves the track alone and raises no signal.
    const bool isNext = _progress->CanClaim(step);
    if (isNext) Complete(step);
    for (const auto& reward : Config().Step(step)._rewards)
        reward->Give(_needs->rewardEvents, occasion.from.Get(), {.sourceType = SourceOf(step)});
    if (isNext) RewardApplied.Raise(step);
}
