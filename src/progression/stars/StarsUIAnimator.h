#pragma once
#include <functional>
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Sequence.h"
#include "ui/queue/IQueuedEvent.h"

class BuildingInfo;
class CanvasGroup;
class Glitter;
class LevelProgressBar;
class MAudio;
class MCamera;
class MGame;
class MPool;
class MUI;
class MVibration;
class ParkSession;
class QueuedEventsController;
class Rect;
class Tweens;
struct LevelStats;

// A star on its way through the screen.
class StarsBlock : public PooledBehaviour {
public:
    Rect* _star = nullptr;           // grows, while the block moves
    Object* _turning = nullptr;      // in it: spins
    std::vector<CanvasGroup*> _arms; // light in each, on it
};
BOOST_DESCRIBE_STRUCT(StarsBlock, (PooledBehaviour), (_star, _turning, _arms))

// Shows each star that the park earns: it rises out of the building's window, or of the building when that is closed,
// hangs for a moment above the middle of the screen, and flies into the bar of the star level. One at a time, in the
// queue of what takes over the screen.
class StarsUIAnimator : public Component, public IQueuedEventsHolder {
public:
    Ref<LevelProgressBar> _progressBar; // where they fly
    TemplateOf<StarsBlock> _blockTemplate;
    TemplateOf<PooledBehaviour> _glitterTemplate;    // behind each of them
    TemplateOf<PooledBehaviour> _eveningTemplate;    // over the park meanwhile
    Ref<Rect> _rays;                                 // open behind all windows, while one of them hangs
    Vec2 _upscaleTimes{0.55f, 0.9f};                 // seconds of the rise, from near and from far
    BezierEase _upscaleEase = BezierEase::InOutQuad; // late: it is small while it shows its edge
    float _staticTime = 0.35f;                       // seconds that it hangs
    float _endMoveTime = 0.55f;                      // seconds of the last flight
    BezierEase _endMoveEase = BezierEase::InBack;
    float _endScaleValue = 0.45f; // size at its end
    BezierEase _endScaleEase = BezierEase::InCubic;
    float _startYRot = 420, _endYRot = 0; // degrees that it spins before and during the last flight
    BezierEase _startRotEase = BezierEase::OutExpo, _endRotEase = BezierEase::InQuad;

    void OnOpened();
    void OnClosed();
    void LaunchStar(const BuildingInfo& building, int lvl, std::function<void()> onAnimationEnded);

private:
    struct StarsData {
        const BuildingInfo* BuildingInfo = nullptr;
        int Lvl = 0; // star level of the park when the star was earned
    };
    struct Flight {
        StarsBlock* block;
        Ref<Glitter> glitter;
        Sequence run;
        std::function<void()> ended;
    };
    class LaunchStartEvent;
    Task<> FollowBuildings();
    std::vector<Flight> StopFlights();
    void Gleam(const StarsBlock& block, double from, const Sequence& flight) const;
    void OpenRays(double after);
    void Land(int next, float most, int lvl);
    Vec2 StartOf(const BuildingInfo& building) const; // on the canvas, from its middle

    friend Container;
    struct Needs {
        MPool& mPool;
        MAudio& mAudio;
        MVibration& mVibration;
        MGame& mGame;
        MUI& mUI;
        const MCamera& mCamera;
        QueuedEventsController& queuedEventsController;
        const LevelStats& levelStats;
        Tweens& tweens;
        ParkSession& parkSession;
    };
    Given<Needs> _needs;
    Subscriptions _openedDisposables;
    std::vector<Flight> _flights; // under way
};
BOOST_DESCRIBE_STRUCT(StarsUIAnimator, (),
                      (_progressBar, _blockTemplate, _glitterTemplate, _eveningTemplate, _rays, _upscaleTimes,
                       _upscaleEase, _staticTime, _endMoveTime, _endMoveEase, _endScaleValue, _endScaleEase, _startYRot,
                       _endYRot, _startRotEase, _endRotEase))
