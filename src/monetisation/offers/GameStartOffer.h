#pragma once
#include "park/announcing/IAnnounceIconSource.h"
#include "start/greetings/GameStartEvent.h"

class GameStats;
class MRemoteConfig;
class PrefsManager;
class Window;

// An offer that also greets the player: from the second session on, and once in each scene.
class GameStartOffer : public GameStartEvent, public IAnnounceIconSource {
public:
    using Super = GameStartEvent;
    void CheckSettings(const ContentCheck&) const {} // offers only greet where the studio's list names them
    void Construct(const MRemoteConfig& remotes);
    static constexpr auto Inject = &GameStartOffer::Construct;

    bool CanShow() const override;
    void Show() override; // whoever derives opens its window
    void OnStarted() override;

    bool HasIconShown() const override;
    void SaveFirstAnnounce() override;
    void ClearFirstAnnounce() override;

protected:
    virtual bool IsEnded() const = 0; // for good, or for today

    // Its button is announced once ever: as soon as the popup queue has time, or when the offer's window closes.
    void ShowAnnounceIconAsEvent(int frameAmountToWait);
    void ShowAnnounceIconByWindow(const Window& offerWindow);

    bool IsControlEnabled() const { return _controlEnabled; } // offers greet the player at all

private:
    Task<> EndAnnounceAfter(int frames);

    friend Container;
    struct Needs {
        const GameStats& gameStats;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    bool _controlEnabled = false, _wasShown = false;
    Subscriptions _announced;
};
