#pragma once
#include <string>
#include <vector>

#include "engine/motion/Sequence.h"
#include "engine/scene/Math.h"
#include "rewards/FlyingPiece.h"

class BaseUI;
class CatchesRewards;
class MAudio;
class MPool;
class MVibration;
class Glitter;
class Random;
class Rect;
class Tweens;

// Seconds and sizes of a flight.
struct FlightTiming {
    float StartDelay = 0.05f; // between two icons
    float StartTargetScale = 1.85f, StartDistributionDur = 0.4f;
    float BeforeFlightInterval = 0.2f, FlightDuration = 1;
    float TargetPunchDur = 0.2f, TargetPunchStrength = 0.2f; // of the counter, at each landing
    float FlashReach = 120;                                  // units; twice as far where it begins and ends
    double Whole() const { return double{StartDistributionDur} + BeforeFlightInterval + FlightDuration; }
};
inline constexpr FlightTiming DefaultFlight, AcceleratedFlight{0.025f, 1.85f, 0.05f, 0.05f, 0.4f, 0.1f, 0.05f, 60};

struct FlightNeeds {
    MPool& pool;
    MAudio& audio;
    MVibration& vibration;
    BaseUI& ui;
    Tweens& tweens;
    Random& random;
};

// A handful of icons burst out of a place and fly to a counter; each brings its share of the whole.
class CurrencyFlyAnimation {
public:
    Signal<double> OnAdd; // a share has landed: a whole number, so that all together may bring a little more
    Signal<> Settled;     // all has, whether it flew to its end or was cut short: counters show the truth again
    Signal<> Finished;    // after that, but only when the last icon has landed

    CurrencyFlyAnimation(const FlightNeeds& needs, Rect& target, const FlightTiming& timing);
    ~CurrencyFlyAnimation() { StopIcons(); }
    CurrencyFlyAnimation(const CurrencyFlyAnimation&) = delete;

    void LeapFrom(const Object& held); // they come out of it: the higher it is, the higher they leap
    void Announce(std::string gain) { _gain = std::move(gain); } // beside the counter, until that has gone up
    void GetReward(double amount, Vec3 startPoint, int sendAmount, TemplateOf<FlyingPiece> rewardPrefab);
    void Clear(); // lands the rest at once

private:
    struct Icon {
        FlyingPiece* it;
        Sequence run;
    };
    void AnimateCurrency(int number, Vec3 startPoint, TemplateOf<FlyingPiece> rewardPrefab);
    void ShowGain() const;
    void Land(int number);
    void Jump(bool isLast) const;  // the counter
    void Flash(bool isLast) const; // there
    CatchesRewards* Counter() const;
    void LandRest();
    void StopIcons();

    FlightNeeds _needs;
    FlightTiming _timing;
    Ref<Rect> _target, _rect;       // the counter, and what holds the icons
    Ref<Glitter> _glitter;          // behind them
    std::shared_ptr<void> _inFront; // while it flies to a button of the main screen
    std::string _gain;
    double _rewardLeft = 0, _delta = 0;
    float _leap = 0;          // units
    std::vector<Icon> _icons; // by number; empty once they landed
    int _flying = 0;
};
