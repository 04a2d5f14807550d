#pragma once
#include "park/announcing/IAnnounceIconSource.h"
#include "start/greetings/GameStartEvent.h"

class Clock;
class DailyCalendar;
class GameStats;
class MRemoteConfig;
class OfferPause;
class PrefsManager;
class UnaskedOffers;
class Window;

// An offer that also greets the player: from the second session on, and once in each park, as long as OfferPause says
// that it is its day. The gift of the day comes before them.
class GameStartOffer : public GameStartEvent, public IAnnounceIconSource {
public:
    using Super = GameStartEvent;
    void Construct(const MRemoteConfig& remotes);
    static constexpr auto Inject = &GameStartOffer::Construct;

    bool CanShow() const override;
    void Show() override; // at a good moment of this visit: who has just come wants to see the park
    void OnStarted() override;

    bool HasIconShown() const override;
    void SaveFirstAnnounce() override;
    void ClearFirstAnnounce() override;

protected:
    virtual bool IsEnded() const = 0; // for good, or for today

    // Its button is announced once ever: as soon as the popup queue has time, or when the offer's window closes.
    void ShowAnnounceIconAsEvent(int frameAmountToWait);
    void ShowAnnounceIconByWindow(const Window& offerWindow);

    bool IsItsDay() const; // to open by itself
    void OpenAtGoodMoment();
    virtual void Open() = 0;
    virtual double Delay() const { return 0; } // seconds before that in which the player may begin something else

    bool IsControlEnabled() const { return _controlEnabled; } // offers greet the player at all

private:
    Task<> EndAnnounceAfter(int frames);
    Task<> OpenThen();

    friend Container;
    struct Needs {
        const GameStats& gameStats;
        PrefsManager& prefsManager;
        OfferPause& offerPause;
        UnaskedOffers& unaskedOffers;
        const DailyCalendar& dailyCalendar;
        const Clock& clock;
    };
    Given<Needs> _needs;
    bool _controlEnabled = false, _wasShown = false;
    Subscriptions _announced;
};
