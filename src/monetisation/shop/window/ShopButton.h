#pragma once
#include "config/stations/StationType.h"
#include "engine/reactive/Reactive.h"
#include "ui/elements/MarkableButton.h"

class GameStats;
class GlobalBuffMediator;
class LevelConfig;
class LockableButton;
class MUI;
class PrefsManager;
class Tweens;
struct LevelStats;

// Leads to the shop, from its first park on. There it appears once the player has come far enough. The marker says that
// something free is there, or something for an ad.
class ShopButton : public MarkableButton {
public:
    static constexpr bool IsPerScene = true;

    int _startLevel = 0; // the first park that has it, from 0
    StationType _stationType = StationType::Slide;
    int _stationLevel = 5;
    int _maxAchievedStationLevel = 35; // in a big park: of any building
    Ref<::LockableButton> _lockableButton;
    Ref<Object> _adsMarker; // on the marker, while nothing is there but for ads

    Reactive<bool> Shown; // it has come

    void Construct(const GlobalBuffMediator& perks);
    static constexpr auto Inject = &ShopButton::Construct;

    bool IsTutorialEnded() const; // the player has been there, or knows it from an earlier park
    void EndTutorial() const;
    ::LockableButton& LockableButton() const { return *_lockableButton; }
    void OpenShop();

private:
    void Subscribe() override;
    void Unsubscribe() override { _enabled.Clear(); }
    bool IsVisitedShop() const;
    void WaitToShow();
    void Appear();
    Task<> MarkOffers();

    friend Container;
    struct Needs {
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const LevelConfig& levelConfig;
        PrefsManager& prefsManager;
        MUI& mUI;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime, _enabled;
};
BOOST_DESCRIBE_STRUCT(ShopButton, (MarkableButton),
                      (_startLevel, _stationType, _stationLevel, _maxAchievedStationLevel, _lockableButton, _adsMarker))
