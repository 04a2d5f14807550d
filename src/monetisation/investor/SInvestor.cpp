/*
 * Runs the investor's visits as a loop: wait, show him, let him stand, hide him, start again. A
 * timed coroutine drives it, and the Hidden signal closes the circle, raised either when his time
 * is up or when his window closes. A tap stops the timer and opens the window with an offer fixed
 * at that moment; a watched ad pays that same offer and moves the count towards the special visit.
 * What he gives is settled as he appears, so that his bubble and his window agree.
 */
#include "monetisation/investor/SInvestor.h"

#include <algorithm>

#include "analytics/events/AdEvents.h"
#include "config/LevelConfig.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "engine/content/Services.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tweens.h"
#include "monetisation/ads/MoreAdsForGoogle.h"
#include "monetisation/investor/InvestorPopup.h"
#include "monetisation/investor/InvestorRewardCalculator.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "rewards/Reward.h"
#include "saves/PrefsManager.h"
#include "ui/base/MUI.h"
#include "view/tapping/MouseClickableObject.h"

namespace RemoteKeys {
static const RemoteKey<int> InvestorHideDuration{"investor_hide_duration"};
static const RemoteKey<int> InvestorShowDuration{"investor_show_duration"};
// The upgrade level that the awaited station must reach, not the number of a park.
static const RemoteKey<int> InvestorSlideStartLevel{"investor_slide_start_level"};
static const RemoteKey<int> InvestorStartGameLevel{"investor_start_game_level"};
// An index into the park's station sequence, from 0.
static const RemoteKey<int> InvestorStationNumber{"investor_station_number"};
} // namespace RemoteKeys

static const ServiceKind<SInvestor> sInvestorKind;

static constexpr float Smallest = 0.2f; // of his size, as he comes and as he goes

void SInvestor::Construct(QueuedEventsController& queue) {
    _lockableEntityMediator.emplace(
        queue, [this] { _isClicksLocked = true; }, [this] { _isClicksLocked = false; });
}

bool SInvestor::ComesToThisPark() const {
    const int first = _needs->mRemoteConfig.GetIntValue(RemoteKeys::InvestorStartGameLevel);
    // -1 keeps him away altogether. With 3 he comes from level number 2 on.
    return first != -1 && _needs->gameStats.LevelNumber() + 1 >= first;
}

void SInvestor::OnInfoRegistered(InvestorLevelInfo& park) {
    // A park that registers while he is already there must not get a second one.
    if (_investorInfo || !ComesToThisPark()) return;
    _needs->templates.Instantiate(_investorTemplate, *park._investorPoint).Owner().SetActive(true);
}

void SInvestor::OnInfoRegistered(InvestorInfo& investor) {
    _investorInfo = investor;
    // He can't be tapped until ShowInvestor has brought him out.
    investor._clickableObject->SwitchColliderTo(false);
    WhileBothLast(investor, investor._clickableObject->EventPointerUp.Subscribe([this] {
        if (!_isClicksLocked) _needs->mAudio.PlaySound(AudioEvent::ClickUI); // as his bubble does, which is a button
        OnInvestorClick();
    }));
    WhileBothLast(investor, investor.Hidden.Subscribe([this] { OnInvestorHidden(); }));
    WhileBothLast(investor, _needs->mUI.GetWindow<InvestorPopup>().Taken.Subscribe([this](const Object* from) {
        OnAdWatched(from); // he may be gone by then: a ticket flies longer than his window stays
    }));
    AwaitStation();
}

// The coroutine uses _investorInfo after its waits, so it must not outlive him.
void SInvestor::OnInfoRemoved(InvestorInfo&) { _visit.Cancel(); }

// In the first parks to which he comes, the player should have something to show.
void SInvestor::AwaitStation() {
    const MRemoteConfig& remote = _needs->mRemoteConfig;
    const bool isForced = _needs->moreAdsForGoogle.Enabled();
    const auto& stations = _needs->levelConfig._stationSequence;
    const int index =
        isForced ? MoreAdsForGoogle::InvestorStationIndex : remote.GetIntValue(RemoteKeys::InvestorStationNumber);
    const int target =
        isForced ? MoreAdsForGoogle::InvestorStationLevel : remote.GetIntValue(RemoteKeys::InvestorSlideStartLevel);
    // An index outside the sequence takes the nearest end: with five stations, 7 gives the one at
    // 4, and -1 the one at 0. The sequence needs at least one station.
    const StationType station =
        stations[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(stations.size()) - 1))];
    // Together with ComesToThisPark this leaves two parks: with a start level of 3, those with
    // level numbers 2 and 3.
    const bool isEarly = _needs->gameStats.LevelNumber() <= remote.GetIntValue(RemoteKeys::InvestorStartGameLevel);
    if (!isEarly || _needs->levelStats.Station(station).UpgradedLevelNumber.Get() >= target) return AwaitSlide();
    StartOnceBuilt(station, target);
}

// At once when that happens while the player is here; else as on any other visit.
void SInvestor::StartOnceBuilt(StationType station, int level) {
    const Reactive<int>& now = _needs->levelStats.Station(station).UpgradedLevelNumber;
    // Read before waiting, since by the time the callback runs the level is reached in either
    // case. AwaitStation calls this below the target, so from there he comes without the first
    // delay.
    const bool wasBuilt = now.Get() >= level;
    WhileBothLast(*_investorInfo, First(
                                      now, [level](int reached) { return reached >= level; },
                                      [this, wasBuilt](int) { StartInvestorLogic(wasBuilt); }));
}

void SInvestor::AwaitSlide() {
    const auto& stations = _needs->levelConfig._stationSequence;
    const bool hasSlide = std::ranges::count(stations, StationType::Slide) > 0; // else its second one is its only one
    const StationType slide = hasSlide ? StationType::Slide : StationType::Slide2;
    WhileBothLast(*_investorInfo, First(
                                      _needs->levelStats.Station(slide).UpgradedLevelNumber,
                                      [](int level) { return level > 0; }, [this](int) { StartInvestorLogic(true); }));
}

void SInvestor::StartInvestorLogic(bool useStartDelay) {
    // One visit at a time: a second timer would hide him in the middle of the next visit.
    _visit.Cancel();
    _visit = CancelSource(GetCancellationToken());
    In().tasks.Start("investor", _visit.Token(), Visit(useStartDelay));
}

double SInvestor::HideDuration() const {
    static constexpr double ForFriends = 90; // seconds
    const bool isFriend = _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>().Activated();
    return isFriend ? ForFriends : _needs->mRemoteConfig.GetIntValue(RemoteKeys::InvestorHideDuration);
}

Task<> SInvestor::Visit(bool useStartDelay) {
    if (useStartDelay) co_await Seconds{HideDuration()};
    ShowInvestor();
    co_await Seconds{static_cast<double>(_needs->mRemoteConfig.GetIntValue(RemoteKeys::InvestorShowDuration))};
    // Has to stay the last step: OnInvestorHidden answers it by cancelling this very visit and
    // starting the next one.
    _investorInfo->Hidden.Raise();
}

// He steps out of a puff and walks up to his place.
void SInvestor::ShowInvestor() {
    const InvestorInfo& investor = *_investorInfo;
    const bool isSpecial = _needs->investorRewardCalculator.ViewedCount() == InvestorOffer::ViewsToSpecial;
    Object& look = isSpecial ? *investor.UltimateVisual : *investor._visual;
    // A shrinking that HideLook left unfinished would work against this growth and end by
    // switching him off.
    _needs->tweens.Kill(look);
    look.SetActive(true);
    _needs->tweens.Scale(look, Vec3(1), 0.4).From(Vec3(Smallest)).With({Ease::OutBack, 5}).After(0.08);
    look.Find<Animator>()->Play("Walk");
    // He starts behind his point, on its own z axis, and ends exactly on it. The default 2.2 units
    // in 1.4 seconds are about 1.6 units a second.
    _needs->tweens.Move(look, Vec3(0), static_cast<double>(_walkTime))
        .From(Vec3(0, 0, -_walkDistance))
        .With(Ease::Linear)
        .Then([&look] { look.Find<Animator>()->Play("Wait"); });
    investor._clickableObject->SwitchColliderTo(true);
    PlayEffect();
    const bool isPromised = _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::UseInvestorBubble);
    // Kept without the speed of the game, which MoneyOffered puts back at its current value. 0
    // means that nothing was promised, and the amount is then worked out when it is asked for.
    _cachedReward = isPromised ? _needs->investorRewardCalculator.GetRawInvestorReward() : 0;
    // Drawn once a visit and kept: Offered is asked again and again, and a new draw there would
    // switch between money and gems.
    _givesGems = DrawGems();
    // After the reward and the draw, so that whoever hears it can already ask for the offer.
    investor.Shown.Raise();
    _needs->mAudio.PlaySound(AudioEvent::InvestorShow);
}

void SInvestor::PlayEffect() const {
    _investorInfo->_hidingPfx.GetWithoutParent(_investorInfo->Owner(), _needs->mPool);
}

void SInvestor::HideLook(Object& look) const {
    // The look that wasn't used in this visit is inactive and needs no tween.
    if (!look.IsActiveItself()) return;
    _needs->tweens.Kill(look);
    _needs->tweens.Scale(look, Vec3(Smallest), 0.27).With(Ease::OutSine).After(0.07).Then([&look] {
        look.SetActive(false);
    });
}

void SInvestor::OnInvestorHidden() {
    _needs->mAudio.PlaySound(AudioEvent::InvestorHide);
    // At once, as he is still visible for about a third of a second while he shrinks.
    _investorInfo->_clickableObject->SwitchColliderTo(false);
    // Both looks, as the count can't tell which one came: an ad watched on a special visit has
    // already set it back to 0.
    HideLook(*_investorInfo->_visual);
    HideLook(*_investorInfo->UltimateVisual);
    PlayEffect();
    _popup.Clear();
    StartInvestorLogic(true);
}

// He stays until the player has decided.
void SInvestor::OnInvestorClick() {
    if (_isClicksLocked) return;
    // Otherwise his time could run out behind the open window. From here on, closing the window is
    // what ends the visit.
    _visit.Cancel();
    _investorInfo->Clicked.Raise();
    auto& popup = _needs->mUI.GetWindow<InvestorPopup>();
    // A second tap must not leave two handlers, which would fill the window and raise Hidden
    // twice.
    _popup.Clear();
    _popup.Add(FirstTrue(popup.IsOpened, [this] { InitializePopup(); }));
    _popup.Add(popup.Closed1.SubscribeOnce([this] { _investorInfo->Hidden.Raise(); }));
    // Opened after both subscriptions are in place, so that neither signal is missed.
    popup.OpenByFade();
}

void SInvestor::InitializePopup() {
    // Kept for OnAdWatched: the player is paid what the window was filled with, even if the income
    // changes while the ad runs.
    _offer = Offered();
    _needs->mUI.GetWindow<InvestorPopup>().Init(_offer);
}

bool SInvestor::DrawGems() const {
    // The chance is in hundredths, and the comparison is strict: at 25, a draw of 24 wins and one
    // of 25 doesn't; at 0 none wins.
    return _needs->globalBuffStats.InvestorGemChance.Get() >
           static_cast<float>(_needs->random.Index("InvestorGems", 100));
}

// What the bubble says holds.
double SInvestor::MoneyOffered() const {
    // A raw 300 becomes 600 at speed 2 with no extra ad boost. An income of 0 on his arrival also
    // leaves the cache at 0 and takes the second way. The park's extras apply to both.
    return WithExtras(_cachedReward > 0 ? _cachedReward * _needs->investorRewardCalculator.GetInvestorMultiplier()
                                        : _needs->investorRewardCalculator.CalculateInvestorReward());
}

InvestorOffer SInvestor::Offered() const {
    const int viewed = _needs->investorRewardCalculator.ViewedCount();
    InvestorOffer offer{.money = MoneyOffered(), .viewCount = viewed, .isInCandyShop = IsInCandyShop()};
    // Gems are doubled here, 3 to 6, while the money already holds its factor of 2 from the
    // calculator. The money stays filled in beside gems, so readers must look at the gems first.
    if (_givesGems) offer.gems = offer.IsSpecial() ? 2 * _gems : _gems;
    return offer;
}

// In one write: the gift and the step towards his special visit.
void SInvestor::OnAdWatched(const Object* from) {
    const PrefsManager::Batch together(_needs->prefsManager);
    if (_offer.gems > 0)
        GemsReward(_offer.gems, GemRewardSource::investor).Give(_needs->rewardEvents, from, {});
    else
        MoneyReward(_offer.money).Give(_needs->rewardEvents, from, {});
    // The new count, not the one in the offer: after a special visit it is 0, at which the window
    // closes without showing a step.
    const int viewed = _needs->investorRewardCalculator.RegisterView();
    _needs->adEvents.OnInvestorRewardSeen();
    _needs->mUI.GetWindow<InvestorPopup>().UpdateProgress(viewed);
}
