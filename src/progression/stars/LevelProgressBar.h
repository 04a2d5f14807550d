#pragma once
#include "engine/reactive/Subscription.h"
#include "ui/elements/CounterTip.h"
#include "ui/elements/TwoSidedBar.h"

class BuildingComponent;
class GameConfig;
class Level;
class LevelProgression;
class MGame;
class Object;
class Rect;
class SparkleBurst;
struct LevelStats;

// The way to the park's next star level, and the one that it has.
class LevelProgressBar : public TwoSidedBar {
public:
    using Super = TwoSidedBar;
    Ref<::Label> _levelLabel;
    Ref<Rect> _starPoint; // where stars land
    Ref<SparkleBurst> _starVFX;
    Ref<Panel> _ring;      // runs out from the star as another one lands in it,
    Ref<Panel> _light;     // and this shines over what is filled, up to where that will reach
    Ref<Object> _nextZone; // what the next star level opens, with the number that stands on its sign
    Ref<::Label> _nextZoneLabel;
    Ref<Rect> _blink; // a light that runs along it, when a star lands

    void Construct();
    static constexpr auto Inject = &LevelProgressBar::Construct;

    int NextAmount() const;  // stars since the last star level
    float MaxAmount() const; // stars from there to the next one
    Rect& StarPoint() const { return *_starPoint; }

    void OnOpened();
    void SetLabel(int level) const; // from 0
    void PlayStarVFX() const;
    void UpdateBar(int nextAmount, float maxAmount, int currentLevelStarsIndex);

private:
    void Blink();
    void LightUp(float part);
    const ::LevelProgression* Progression() const;

    friend Container;
    struct Needs {
        const MGame& mGame;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LevelProgressBar, (TwoSidedBar),
                      (_levelLabel, _starPoint, _starVFX, _ring, _light, _nextZone, _nextZoneLabel, _blink))

// What comes nearest to its next star.
struct NextStar {
    BuildingComponent* building = nullptr; // none: nothing can grow now
    int level = 0;                         // that brings the star

    static NextStar In(const Level& level, const GameConfig& config);
};

// Says below the bar of the park's stars where the next one comes from.
class NextStarTip : public CounterTip {
public:
    using Super = CounterTip;
    std::string Label() const override;

private:
    friend Container;
    struct Needs {
        const MGame& mGame;
        const GameConfig& gameConfig;
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(NextStarTip, (CounterTip), ())
