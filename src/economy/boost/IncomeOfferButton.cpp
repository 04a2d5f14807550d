/*
 * Runs the boost button: when it first appears, what it shows while a boost lasts, and the effects
 * as one is granted. Wake either shows it at once or, in the first park, hides it until a station
 * level or a star is reached. From then on OfferStatusChanged switches tracking, and Update
 * redraws the time, the bar and the warning only while that is on. A granted reward ends in
 * GrantOffer, which plays the effects and passes the time on to IncomeBoostOffer. With a ticket in
 * flight, ChargeBeforeLanding has to come first, and _isCharged tells GrantOffer so.
 */
#include "economy/boost/IncomeOfferButton.h"

#include "analytics/events/EconomyEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "config/remote/RemoteKeys.h"
#include "core/audio/MVibration.h"
#include "core/scenes/MSceneLoader.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/IntFormatted.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "economy/boost/BoostFeast.h"
#include "economy/boost/IncomeBoostOffer.h"
#include "economy/buffs/GlobalBuffStats.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/BoostOfferRewardedButton.h"
#include "monetisation/ads/FlyingWorldTicket.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "park/levels/MGame.h"
#include "park/screen/GameScreen.h"
#include "ui/elements/SparkleBurst.h"
#include "ui/queue/LockableButton.h"

static const ContentKind<IncomeOfferButton> incomeOfferButtonKind;

static constexpr float SoonOver = 30, WorthIt = 10; // seconds
static constexpr double Charges = 0.12;             // seconds, from a tap that takes no ticket

void IncomeOfferButton::Wake() {
    _lifetime.Add(_needs->globalBuffStats.AdDurationBuff.Subscribe([this](float) { UpdateText(); }));
    _lifetime.Add(_needs->texts.Language().SubscribeChanges([this](const std::string&) { UpdateText(); }));
    _lifetime.Add(
        _needs->incomeBoostOffer.OfferStatusChanged.Subscribe([this](bool isRunning) { SwitchTracking(isRunning); }));
    // The signal tells of changes only, so a boost that runs already has to be asked for here.
    SwitchTracking(_needs->incomeBoostOffer.TimeRemaining() > 0);
    _rewardedButton->Initialize([this] { GrantOffer(); });
    _lifetime.Add(_rewardedButton->TicketFlies.Subscribe([this](float seconds) { ChargeBeforeLanding(seconds); }));
    const auto& friendship = _needs->mNonConsumables.GetUnit<UltimateOfferNonConsumable>();
    if (friendship.Activated()) ShowFreeBar();
    _lifetime.Add(friendship.UnitActivated.Subscribe([this] { ShowFreeBar(); }));

    if (_needs->gameStats.LevelNumber() != 0) return Show();
    Owner().SetActive(false);
    Owner().FindAbove<GameScreen>()->SetButtonsState(false);
    _needs->mRemoteConfig.GetBooleanValue(RemoteKeys::MoreAdsForGoogle) ? CheckStarLevel() : CheckStationLevels();
}

// Levels reached earlier are checked before anything is subscribed. After that the first station
// to get there shows the button, and Appear drops the other subscriptions.
void IncomeOfferButton::CheckStationLevels() {
    const auto isHighEnough = [this](int level) { return level >= _stationRequiredLevel; };
    for (const StationType type : _checkTypes)
        if (isHighEnough(_needs->levelStats.Station(type).UpgradedLevelNumber.Get())) return Show();
    for (const StationType type : _checkTypes)
        _firstShow.Add(First(_needs->levelStats.Station(type).UpgradedLevelNumber, isHighEnough,
                             [this](int) { ShowFirstTime(); }));
}

void IncomeOfferButton::CheckStarLevel() {
    const auto hasStars = [](int stars) { return stars > 0; };
    if (hasStars(_needs->mGame.LevelStarsAmount.Get())) return Show();
    _firstShow.Add(First(_needs->mGame.LevelStarsAmount, hasStars,
                         [this](int) { In().tasks.Start("show the income boost", In().life.Token(), ShowSoon()); }));
}

Task<> IncomeOfferButton::ShowSoon() {
    co_await Seconds{2};
    ShowFirstTime();
}

// Shared by both ways of showing. SetShown is saved, and the notificator makes its timed offers
// only once that is there.
void IncomeOfferButton::Appear() {
    _firstShow.Clear();
    Owner().SetActive(true);
    Owner().FindAbove<GameScreen>()->SetButtonsState(true);
    _needs->incomeBoostOffer.SetShown();
}

void IncomeOfferButton::Show() {
    Appear();
    In().tasks.Start("offer the income boost", In().life.Token(), OfferOnceSeen());
}

// A start can lead on to Sweet Bay, before anybody has seen the park.
Task<> IncomeOfferButton::OfferOnceSeen() {
    co_await Frames{2};
    co_await Until{[this] {
        return _needs->mGame.ActiveStations.Get() >= _stationsRequired && !_needs->mSceneLoader.IsLeaving();
    }};
    _rewardedButton->PingAdViewInteraction(false);
}

// Unlike Show, it reports the view at once, without waiting for stations, as the player sees the
// button come in.
void IncomeOfferButton::ShowFirstTime() {
    Appear();
    _rewardedButton->PingAdViewInteraction(false);
    _needs->tweens.Scale(Owner(), Vec3(1), 0.5).From(Vec3(0.4f)).With(Ease::OutBack);
    FirstShown.Raise();
}

// Needs a parent above the bar that has both a Panel and a Rect, as they are used unchecked.
void IncomeOfferButton::ShowFreeBar() const {
    const Object& ground = *_progressBar->Owner().Parent();
    _progressBar->_color = _freeProgressBarColor;
    ground.Find<Panel>()->_color = _freeGroundColor;
    _timeLeft->_rim = _freeGroundColor;
    ground.Find<Rect>()->SetHeight(_freeProgressBarHeight);
}

void IncomeOfferButton::SwitchTracking(bool on) {
    _isTracking = on;
    _rewardedButton->ShowTimer(on);
    _light->SetActive(on);
    UpdateText();
    // Update stands still from here on, so the bounce and the resting state that it sets in each
    // frame have to be undone now.
    if (on) return;
    SwitchBounce(false);
    _rewardedButton->Rest(false);
}

void IncomeOfferButton::Update() {
    if (!_isTracking) return;
    const float left = _needs->incomeBoostOffer.TimeRemaining();
    // After a grant the tween moves the bar for half a second; writing the fill here as well would
    // make it jump to the end.
    if (!_filling.IsPlaying()) _progressBar->_fill = _needs->incomeBoostOffer.FillAmount();
    _timeLeft->SetText(FormatTimeMMSS(left));
    _timeLeft->_color = left > SoonOver ? Color(1) : _redTimerColor;
    SwitchBounce(left < SoonOver);
    UpdateText();
    // With a cap of 3000 and 2995 left, an ad would bring 5 seconds, so the button rests until
    // 2990 are left.
    _rewardedButton->Rest(TimeToGain() < WorthIt); // nobody pays for a boost that is full
}

void IncomeOfferButton::SwitchBounce(bool on) {
    // Called in every frame; without this the bounce would start afresh each time and never get
    // anywhere.
    if (on == _bouncing.IsPlaying()) return;
    _bouncing.Kill();
    _blink->SetActive(on);
    // A tween that is killed midway leaves the scale where it was.
    _bounce->SetLocalScale(Vec3(1));
    if (on) _bouncing = _needs->tweens.Scale(*_bounce, Vec3(1.07f), 0.4).With(Ease::InOutSine).BackAndForth().Forever();
}

// What the player really gets, not what the ad nominally gives: with 300 on offer and 2850 of 3000
// left it is 150.
float IncomeOfferButton::TimeToGain() const {
    const IncomeBoostOffer& offer = _needs->incomeBoostOffer;
    return std::min(_tutorialTime ? offer.TutorialOfferTime() : offer.DefaultOfferTime(), offer.Room());
}

void IncomeOfferButton::UpdateText() const {
    _rewardedButton->SetMinutes(_needs->texts.Get("{0} min", IntFormatted(TimeToGain() / 60)));
}

void IncomeOfferButton::SetTutorial() {
    _tutorialTime = true;
    UpdateText();
}

void IncomeOfferButton::SetFree() {
    // Saved as soon as the free boost is offered, not when it is taken.
    _needs->incomeBoostOffer.EndTutorial();
    _rewardedButton->SetFree(true);
}

// Evening falls as the ticket rushes in, and the boost breaks out as it lands.
void IncomeOfferButton::ChargeBeforeLanding(double seconds) {
    static constexpr double Rushes = 0.3; // seconds
    // In a flight of 1 second the charge begins after 0.7, so that it is full just as the ticket
    // lands.
    _needs->tweens.Wait(seconds - Rushes).Then([this] { Charge(Rushes); }).On(*this);
    // Set at once, not when the charge begins, so that GrantOffer knows of the ticket and doesn't
    // charge a second time.
    _isCharged = true;
}

// Gold closes in on its middle as all the park's light does, until the boost breaks out.
void IncomeOfferButton::Charge(double seconds) {
    static constexpr double Cools = 0.3; // seconds
    Tweens& tweens = _needs->tweens;
    _needs->boostFeast.GatherLight(Owner().Find<Rect>()->MiddleOnScreen(), seconds);
    _gathering->_duration = static_cast<float>(seconds);
    _gathering->Play();
    tweens.Scale(_wave->Owner(), Vec3(1), seconds).From(Vec3(2.1f)).With(Ease::InQuad);
    FadeTo(tweens, *_wave, 1, seconds).From(0).With(Ease::OutCubic);
    // Half the height is enough, because the edge grows inwards from both sides: at 100 units they
    // meet at 50.
    const float full = _charge->Owner().Find<Rect>()->Size().y / 2;
    const auto fill = [this](const float& edge) { _charge->_edge = edge; };
    // The second tween drains the edge again. It runs after this method has returned, so full and
    // fill are captured as copies.
    tweens.Value(0, full, seconds, fill).With(Ease::OutSine).On(*this).Then([this, full, fill] {
        _needs->tweens.Value(full, 0, Cools, fill).On(*this);
    });
}

void IncomeOfferButton::Celebrate() {
    static constexpr double Spreads = 0.5; // seconds
    Tweens& tweens = _needs->tweens;
    _moneyBurst->Play();
    tweens.PunchScale(*_bounce, Vec3(0.25f), Spreads, 2);
    // Goes on from the scale of 1 and the full opacity at which Charge leaves the wave.
    tweens.Scale(_wave->Owner(), Vec3(1.5f), Spreads).From(Vec3(1)).With(Ease::OutCubic);
    FadeTo(tweens, *_wave, 0, Spreads).From(1);
    _needs->boostFeast.Begin(Owner().Find<Rect>()->MiddleOnScreen());
}

void IncomeOfferButton::GrantOffer() {
    _needs->economyEvents.OnBoosterRewardSeen();
    _rewardedButton->PingAdViewInteraction(false);
    _rewardedButton->UnlockButton();
    if (std::exchange(_isCharged, false)) {
        Celebrate();
    } else {
        // No ticket announced this grant, so a short charge is played now and the celebration
        // waits for it. The boost itself doesn't: its time is added below at once.
        Charge(Charges);
        _needs->tweens.Wait(Charges).Then([this] { Celebrate(); }).On(*this);
    }
    _needs->mVibration.VibrateHaptic(HapticPreset::Failure);
    IncomeBoostOffer& offer = _needs->incomeBoostOffer;
    // Read before the grant changes it, as the place the bar fills from. Without a boost it is
    // slightly negative, hence the 0.
    const float filled = std::max(offer.FillAmount(), 0.f);
    // The longer time holds for one grant. The flag is cleared before the offer raises its
    // signals, so the text they refresh already shows the usual length.
    std::exchange(_tutorialTime, false) ? offer.GetFreeOffer() : offer.GetOffer();
    UpdateText();
    // From 600 of 3000 seconds, 300 more move the bar from 0.2 to 0.3. While this plays, Update
    // leaves the fill alone.
    _filling = FillTo(_needs->tweens, *_progressBar, offer.FillAmount(), 0.5).From(filled).With(Ease::OutSine);
}
