#pragma once
#include <vector>

#include "config/stations/StationType.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Signal.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"
#include "engine/widgets/drawing/Tone.h"

class BoostFeast;
class BoostOfferRewardedButton;
class EconomyEvents;
class GameStats;
class Graphic;
class IncomeBoostOffer;
class Label;
class LockableButton;
class MGame;
class MNonConsumables;
class MRemoteConfig;
class MSceneLoader;
class MVibration;
class Panel;
class SparkleBurst;
class Texts;
class Tweens;
struct GlobalBuffStats;
struct LevelStats;

// "x2", on the main screen: more income for a while, for an ad. In the first park it comes with the first success, and
// much of the foot with it.
class IncomeOfferButton : public Component {
public:
    Ref<BoostOfferRewardedButton> _rewardedButton;
    Ref<::LockableButton> _lockableButton;
    Ref<Panel> _progressBar; // how much of it is left; for who has bought the ultimate offer it looks like this:
    Gradient _freeProgressBarColor;
    Color _freeGroundColor{0};
    float _freeProgressBarHeight = 0; // units
    Ref<Label> _timeLeft;
    Color _redTimerColor{1};     // of the last half minute
    Ref<Object> _bounce, _blink; // do so then
    Ref<SparkleBurst> _moneyBurst;
    Ref<Panel> _charge;                   // its edge of gold fills it before a boost begins
    Ref<SparkleBurst> _gathering;         // and what flies in meanwhile
    Ref<Graphic> _wave;                   // runs into it then, and out from it as the boost begins
    Ref<Object> _light;                   // plays round it while one runs
    std::vector<StationType> _checkTypes; // the first of them at the level brings the button
    int _stationRequiredLevel = 5;
    int _stationsRequired = 2; // until so many are open, nobody reports that it was seen

    Signal<> FirstShown;

    ::LockableButton& LockableButton() const { return *_lockableButton; }
    void SetTutorial(); // the next boost is as long as the first one
    void SetFree();     // and costs nothing

    void Wake() override;
    void Update() override;

private:
    void CheckStationLevels();
    void CheckStarLevel();
    Task<> ShowSoon();
    void Appear();
    void Show();
    Task<> OfferOnceSeen();
    void ShowFirstTime();
    void ShowFreeBar() const;
    void SwitchTracking(bool on);
    void SwitchBounce(bool on);
    float TimeToGain() const; // seconds, by the next one
    void UpdateText() const;
    void ChargeBeforeLanding(double seconds);
    void Charge(double seconds);
    void Celebrate();
    void GrantOffer();

    friend Container;
    struct Needs {
        IncomeBoostOffer& incomeBoostOffer;
        const GlobalBuffStats& globalBuffStats;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        const MGame& mGame;
        const MNonConsumables& mNonConsumables;
        const MRemoteConfig& mRemoteConfig;
        const MSceneLoader& mSceneLoader;
        BoostFeast& boostFeast;
        EconomyEvents& economyEvents;
        MVibration& mVibration;
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    bool _isTracking = false, _tutorialTime = false;
    bool _isCharged = false; // by a ticket that flies in
    Tween _bouncing, _filling;
    Subscriptions _lifetime, _firstShow;
};
BOOST_DESCRIBE_STRUCT(IncomeOfferButton, (),
                      (_rewardedButton, _lockableButton, _progressBar, _freeProgressBarColor, _freeGroundColor,
                       _freeProgressBarHeight, _timeLeft, _redTimerColor, _bounce, _blink, _moneyBurst, _charge,
                       _gathering, _wave, _light, _checkTypes, _stationRequiredLevel, _stationsRequired))
