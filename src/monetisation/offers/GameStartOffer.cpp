#include "monetisation/offers/GameStartOffer.h"

#include "config/remote/MRemoteConfig.h"
#include "core/stats/GameStats.h"
#include "engine/scene/Scene.h"
#include "monetisation/offers/OfferPause.h"
#include "monetisation/offers/UnaskedOffers.h"
#include "rewards/daily/DailyCalendar.h"
#include "saves/PrefsManager.h"
#include "start/greetings/GameStartEventController.h"
#include "ui/base/Window.h"

void GameStartOffer::Construct(const MRemoteConfig& remotes) {
    _controlEnabled = remotes.GetBooleanValue("start_windows_queue_control");
}

void GameStartOffer::OnStarted() {
    Initialize();
    if (Locked()) _wasShown = true; // the player only changes parks
    Controller().Register(*this);
}

bool GameStartOffer::CanShow() const {
    return !_wasShown && _controlEnabled && _canShow && _needs->gameStats.SessionNumber() > 1 &&
           !_needs->offerPause.HasAskedLately() && IsItsDay();
}

bool GameStartOffer::IsItsDay() const { return _needs->offerPause.IsItsDay(PrefIconShownKey()); }

void GameStartOffer::Show() {
    _wasShown = true;
    OpenAtGoodMoment();
    Hidden.Raise(); // the greetings go on
}

void GameStartOffer::OpenAtGoodMoment() { In().tasks.Start("greet with an offer", In().life.Token(), OpenThen()); }

// The gift of the day comes first, unless the player leaves it lying. Who has seen an offer meanwhile, be it this one,
// has seen enough.
Task<> GameStartOffer::OpenThen() {
    static constexpr double Patience = 180; // seconds
    const int seen = _needs->offerPause.Windows();
    const double end = _needs->clock.GameTime() + Patience;
    const auto isGiftFirst = [this, end] {
        return _needs->dailyCalendar.HasGiftWaiting() && _needs->clock.GameTime() < end;
    };
    do {
        while (isGiftFirst()) co_await Seconds{1};
        co_await _needs->unaskedOffers.GoodMoment(Delay());
    } while (isGiftFirst());
    if (IsEnded() || !IsItsDay() || _needs->offerPause.Windows() != seen) co_return;
    _needs->offerPause.CountDay(PrefIconShownKey());
    Open();
}

bool GameStartOffer::HasIconShown() const { return _needs->prefsManager.HasKey(PrefIconShownKey()); }
void GameStartOffer::SaveFirstAnnounce() { _needs->prefsManager.SetInt(PrefIconShownKey(), 1); }
void GameStartOffer::ClearFirstAnnounce() { _needs->prefsManager.DeleteKey(PrefIconShownKey()); }

void GameStartOffer::ShowAnnounceIconAsEvent(int frameAmountToWait) {
    if (HasIconShown()) return;
    SaveFirstAnnounce();
    OnFirstAnnounceStarted.Raise();
    In().tasks.Start("announce an offer", In().life.Token(), EndAnnounceAfter(frameAmountToWait));
}

Task<> GameStartOffer::EndAnnounceAfter(int frames) {
    if (frames > 0) co_await Frames{frames};
    if (!IsEnded()) OnFirstAnnounceEnded.Raise(true);
}

void GameStartOffer::ShowAnnounceIconByWindow(const Window& offerWindow) {
    if (HasIconShown()) return;
    SaveFirstAnnounce();
    OnFirstAnnounceStarted.Raise();
    _announced.Add(offerWindow.Closing.SubscribeOnce([this] {
        if (!IsEnded()) OnFirstAnnounceEnded.Raise(false);
    }));
}
