/*
 * Turns each star that a building earns into a queued event, and plays it as a flight from the
 * building to the star bar. FollowBuildings subscribes to the buildings, LaunchStar builds the
 * whole flight as one timed sequence, and Land updates the bar and lets the queue go on. The
 * flights under way are kept in a list, so that closing or abandoning can stop them and give their
 * blocks back to the pool. Whoever takes a flight out of that list has to settle its ended
 * callback.
 */
#include "progression/stars/StarsUIAnimator.h"

#include "core/audio/MAudio.h"
#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "core/stats/LevelStats.h"
#include "core/systems/ParkSession.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Numbers.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/SwitchToRectTransform.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/buildings/buying/BuildingFeast.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/levels/Level.h"
#include "park/levels/MGame.h"
#include "park/stations/BuildingInfo.h"
#include "progression/stars/LevelProgressBar.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/base/MUI.h"
#include "ui/elements/Glitter.h"
#include "ui/queue/QueuedEventsController.h"
#include "view/camera/MCamera.h"

static const ContentKind<StarsUIAnimator> starsUIAnimatorKind;
static const ContentKind<StarsBlock> starsBlockKind;

static constexpr float HangsAt = 0.1f;       // of the screen's height, above its middle
static constexpr double GleamsBefore = 0.05; // seconds, before it hangs there

class StarsUIAnimator::LaunchStartEvent : public QueuedEvent<StarsUIAnimator, StarsData> {
public:
    LaunchStartEvent(StarsUIAnimator& animator, const StarsData& data)
        : QueuedEvent(&animator, data, {"StarFlightAnimation", 110}), _animator(animator) {}
    bool IsGlobal() const override { return true; }
    void Play() override {
        _eventHolder->LaunchStar(*_eventData.BuildingInfo, _eventData.Lvl, [this] { InvokeEnded(); });
    }
    // Drops the stopped flights without calling their ended callbacks, unlike OnClosed: the event
    // is being given up, and the base class finishes that.
    void AbandonEvent() override {
        if (_animator) _animator->StopFlights();
        QueuedEvent::AbandonEvent();
    }

private:
    Ref<StarsUIAnimator> _animator; // the queue outlives it at the end of a scene
};

void StarsUIAnimator::OnOpened() { In().tasks.Start("follow stars", _needs->parkSession.Token(), FollowBuildings()); }

Task<> StarsUIAnimator::FollowBuildings() {
    // There may be no level yet, or one whose buildings are still missing, so this is asked again
    // every frame.
    const auto hasBuildings = [this] {
        const Level* level = _needs->mGame.CurrentLevel.Get();
        return level && !level->Buildings.empty();
    };
    while (!hasBuildings()) co_await Frames{1};
    // Opening again would otherwise leave the old subscriptions beside the new ones, and one star
    // would fly twice.
    _openedDisposables.Clear();
    for (const auto& [type, building] : _needs->mGame.LevelNow().Buildings)
        _openedDisposables.Add(building->BuildingComponent->EventStarTakenIntoAccount.Subscribe([this, building] {
            // The star level is read now and not at take-off, as the event may wait in the queue
            // behind others.
            _needs->queuedEventsController.AddEvent(
                std::make_shared<LaunchStartEvent>(*this, StarsData{building, _needs->levelStats.StarsLevel.Get()}));
        }));
}

// Whoever waits for a star goes on without it.
void StarsUIAnimator::OnClosed() {
    _openedDisposables.Clear();
    for (const Flight& flight : StopFlights()) flight.ended();
}

std::vector<StarsUIAnimator::Flight> StarsUIAnimator::StopFlights() {
    // The list is emptied first, so that an ended callback which launches the next star adds to a
    // fresh one and not to the one being walked through.
    std::vector<Flight> stopped = std::exchange(_flights, {});
    for (const Flight& flight : stopped) {
        // Stopped before the block goes back, or the sequence would go on moving an object that
        // the pool may hand out again.
        flight.run.Kill();
        flight.block->ReturnToPool();
        if (flight.glitter) flight.glitter->FadeAway();
    }
    // The rays run in a sequence of their own, so stopping the flights doesn't hide them.
    _rays->Owner().SetActive(false);
    return stopped;
}

static bool IsWindowOpen(const BuildingInfo& building) {
    const BuildingUI* tapped = building.BuildingComponent->UpgradeUI;
    return tapped && tapped->Popup->IsOpened.Get();
}

// A building outside the view starts its star at the edge of the screen: on a canvas of 1000 by
// 2000, a start at (800, 300) becomes (500, 300).
Vec2 StarsUIAnimator::StartOf(const BuildingInfo& building) const {
    const Vec2 start =
        IsWindowOpen(building)
            ? _needs->mUI.GetUIPositionCentred(building.BuildingComponent->UpgradeUI->Popup->LastStarPosition())
            : _needs->mUI.GetUIPositionCentred(_needs->mCamera.WorldCamera(), building.Owner().Position());
    const Vec2 half = _needs->mUI.ScaledRectSize() * 0.5f;
    return glm::clamp(start, -half, half);
}

void StarsUIAnimator::LaunchStar(const BuildingInfo& building, int lvl, std::function<void()> onAnimationEnded) {
    const LevelProgressBar& bar = *_progressBar;
    // Both amounts are read at take-off and carried to Land, so the bar shows the state that this
    // star began with.
    const int next = bar.NextAmount();
    const float most = bar.MaxAmount();

    Object& inFront = _needs->mUI.FlyingElements().Owner();
    const Vec2 canvas = _needs->mUI.ScaledRectSize(), start = StartOf(building);
    const Vec2 end = SwitchToRectTransform(bar.StarPoint().MiddleOnScreen(), inFront);
    // Measured in parts of the canvas, so the time doesn't depend on the resolution. A start at
    // (0, -0.45) is 0.55 away, halfway between 0.4 and 0.7, and with the default times rises for
    // 0.725 seconds.
    const double rise =
        Remap(glm::distance(start / canvas, Vec2(0, HangsAt)), 0.4f, 0.7f, _upscaleTimes.x, _upscaleTimes.y);

    Glitter& glitter = *_needs->mPool.Get(_glitterTemplate, {.parent = &inFront}).Owner().Find<Glitter>();
    StarsBlock& block = _needs->mPool.Get(_blockTemplate, {.parent = &inFront});
    Rect& place = *block.Owner().Find<Rect>();
    place.SetAnchoredPosition(start);
    if (!IsWindowOpen(building)) glitter.Burst(place.MiddleOnScreen(), 12, 300); // else it would hide the new level
    glitter.Follow(*block._star);
    // The block comes from the pool as its last flight left it, small, turned and swollen, so
    // position, scales and rotation are all set back here.
    block._star->SetAnchoredPosition(Vec2(0));
    Object& star = block._star->Owner();
    Object& turning = *block._turning;
    star.SetLocalScale(Vec3(0));
    turning.SetLocalRotation({1, 0, 0, 0});
    turning.SetLocalScale(Vec3(1));

    static constexpr float Swells = 1.25f, LeavesAt = 1.1f; // times its size, while it hangs
    // The two axes ease in opposite ways, which bends the path. From above, the star drops first
    // and then drifts to the middle; from below, it drifts first and then climbs. On a canvas 2000
    // high, a start at 300 is 0.15 and counts as above.
    const bool comesFromAbove = start.y / canvas.y > HangsAt;
    const Ease across = comesFromAbove ? Ease::InSine : Ease::OutSine,
               up = comesFromAbove ? Ease::OutSine : Ease::InSine;
    const Sequence flight = _needs->tweens.InOrder();
    // The first spin outlasts the rise by the time that the star hangs, and so holds back the last
    // flight: with a rise of 0.55 and 0.35 of hanging, that begins at 0.9 seconds and ends at
    // 1.45.
    const double stays = _staticTime, spinning = rise + stays;
    flight.Append(MoveTo(_needs->tweens, place, Axis::X, 0, rise).With(across))
        .Join(MoveTo(_needs->tweens, place, Axis::Y, HangsAt * canvas.y, rise).With(up))
        .Join(_needs->tweens.Scale(star, Vec3(1), rise).With(_upscaleEase))
        .Join(_needs->tweens.TurnBy(turning, {0, _startYRot, 0}, spinning).With(_startRotEase))
        .Append(MoveTo(_needs->tweens, place, end, _endMoveTime).With(_endMoveEase))
        .Join(_needs->tweens.Scale(star, Vec3(_endScaleValue), _endMoveTime).With(_endScaleEase))
        .Join(_needs->tweens.TurnBy(turning, {0, _endYRot, 0}, _endMoveTime).With(_endRotEase));
    // Scales the turning part and not the star, whose own scale the last flight shrinks. At 0.35
    // seconds of hanging, it swells for 0.245 and eases back for 0.105.
    flight.Insert(rise, _needs->tweens.Scale(turning, Vec3(Swells), 0.7 * stays).With(Ease::OutSine))
        .Insert(rise + 0.7 * stays, _needs->tweens.Scale(turning, Vec3(LeavesAt), 0.3 * stays).With(Ease::InOutSine))
        .CallAt(rise, [&glitter, &place] {
            glitter.Spray(place.MiddleOnScreen(), 9, 460, {-5, 185});
        });
    Gleam(block, rise - GleamsBefore, flight);
    flight.Then([this, next, most, lvl] { Land(next, most, lvl); }).On(block);
    _flights.push_back({&block, glitter, flight, std::move(onAnimationEnded)});
    if (const auto* feast = building.BuildingComponent->Owner().Find<BuildingFeast>())
        feast->StandInLight(_eveningTemplate);
    OpenRays(rise);
}

// Light runs round it, out into one arm after the other.
void StarsUIAnimator::Gleam(const StarsBlock& block, double from, const Sequence& flight) const {
    static constexpr double Apart = 0.09, Comes = 0.1, Goes = 0.17; // seconds
    Tweens& tweens = _needs->tweens;
    double begins = from;
    for (CanvasGroup* arm : block._arms) {
        // A block whose flight was stopped halfway may come back with an arm still lit.
        arm->_alpha = 0;
        flight.Insert(begins, FadeTo(tweens, *arm, 1, Comes))
            .Insert(begins, tweens.Scale(arm->Owner(), Vec3(1), Comes).From(Vec3(0.5f)).With(Ease::OutSine))
            .Insert(begins + Comes, FadeTo(tweens, *arm, 0, Goes));
        // An arm is lit for 0.27 seconds and the next begins after 0.09, so neighbours overlap and
        // the light seems to travel.
        begins += Apart;
    }
}

// As it comes to hang there, until it has left.
void StarsUIAnimator::OpenRays(double after) {
    static constexpr double Before = 0.1, Opens = 0.35, Stays = 0.12, Closes = 0.22; // seconds
    static constexpr float Turn = 40;                                                // degrees
    Object& rays = _rays->Owner();
    rays.SetActive(true);
    rays.SetLocalScale(Vec3(0));
    Tweens& tweens = _needs->tweens;
    // With a rise of 0.55 and 0.35 of hanging, the rays open at 0.45, begin to close at 1.02, when
    // the star has already left, and are gone at 1.24. The turn spans all of that.
    const double opens = after - Before, closes = after + static_cast<double>(_staticTime) + Stays;
    tweens.InOrder()
        .Insert(opens, tweens.Scale(rays, Vec3(1), Opens).With(Ease::OutBack))
        .Insert(opens, tweens.TurnBy(rays, {0, 0, Turn}, closes + Closes - opens).With(Ease::Linear))
        .Insert(closes, tweens.Scale(rays, Vec3(0), Closes).With(Ease::InQuad))
        .Then([&rays] { rays.SetActive(false); })
        .On(rays);
}

void StarsUIAnimator::Land(int next, float most, int lvl) {
    const Flight flight = std::move(_flights.front()); // they fly one at a time
    _flights.erase(_flights.begin());
    if (flight.glitter) {
        // Needs the block where it landed, so it comes before the return to the pool.
        flight.glitter->Burst(flight.block->Owner().Find<Rect>()->MiddleOnScreen(), 0, 200);
        flight.glitter->FadeAway();
    }
    flight.block->ReturnToPool();
    LevelProgressBar& bar = *_progressBar;
    bar.PlayStarVFX();
    _needs->mAudio.PlaySound(AudioEvent::GemPanel);
    bar.UpdateBar(next, most, lvl);
    _needs->mVibration.VibrateHaptic(HapticPreset::Success);
    // Comes last, as it lets the queue start the next star: by now this flight is off the list and
    // the bar is up to date.
    flight.ended();
}
