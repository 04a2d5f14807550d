#include "park/buildings/buying/BuildingFeast.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/pool/PooledParticleSystem.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Vectors.h"
#include "engine/world/models/Model.h"
#include "engine/world/models/ModelBounds.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/BuildingUpgradeAnimator.h"
#include "park/buildings/HighlightController.h"
#include "park/buildings/Landmark.h"
#include "park/buildings/Leap.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "park/buildings/buying/ParkFeast.h"
#include "park/buildings/marks/BuildingUI.h"
#include "park/skins/SkinController.h"
#include "park/stations/BuildingInfo.h"
#include "park/stations/StationInfo.h"
#include "view/appearing/ObjectAnimator.h"
#include "view/camera/MCamera.h"

static const ContentKind<BuildingFeast> buildingFeastKind;

static constexpr float LeastShare = 0.06f; // of half the picture's height
static constexpr float Nearer = 12;        // units to the player, so that nothing else stands before it

void BuildingFeast::Construct(Templates& templates) {
    _evening.it = &templates.Get("effects/ArrivalEvening");
    _splash.it = &templates.Get("effects/ArrivalSplash");
    _crown.it = &templates.Get("effects/UpgradeCrown");
    _arrow.it = &templates.Get("effects/UpgradeArrow");
    _charge.it = &templates.Get("effects/UpgradeCharge");
    _dusk.it = &templates.Get("effects/UpgradeEvening");
    _applause.it = &templates.Get("effects/ThanksEvening");
    _burst.it = &templates.Get("effects/UpgradeBurst");
    _glow.it = &templates.Get("effects/Glow");
    _sparkles.it = &templates.Get("effects/Sparkles");
    _pride.it = &templates.Get("effects/StarPride");
}

static constexpr double LeapLasts = 0.3; // seconds

// A new one has just begun to leap, or to fall from the sky, piece by piece: seconds until all of it is down.
static double LandsIn(const BuildingComponent& building) {
    static constexpr double Falls = 0.18; // seconds: each piece
    if (building.SkinController->HaveSkins()) return LeapLasts;
    const Ref<ObjectAnimator>& pieces = building.BuildingInfo->Stations.front()->UnlockAnimator;
    return Falls + (pieces ? static_cast<double>(pieces->Length()) : 0);
}

void BuildingFeast::Start() {
    BuildingComponent& building = *Owner().Find<BuildingComponent>();
    _lifetime.Add(building.EventCelebrated.Subscribe([this, &building] {
        static constexpr double FliesOff = 0.45; // seconds: a star that hung before the park, until it lands
        if (building.CurrentLvl() == 1) return Arrive(building);
        _needs->tweens.Wait(std::max(_quietUntil - FliesOff - _needs->clock.GameTime(), 0.2))
            .Then([this] {
                _needs->mPool.Get(_pride, Foot());
                Shine(0.1);
            })
            .On(Owner());
    }));
    _lifetime.Add(building.SkinController->EventSkinSelectionEnded.Subscribe([this, &building] {
        if (building.CurrentLvl() > 0) SweepLight(0.15); // it had another look before
    }));
    _lifetime.Add(building.EventStarReceived.Subscribe([this, &building] {
        static constexpr double Flies = 1.5; // seconds
        _quietUntil = _needs->clock.GameTime() + Flies;
        _pointsUp.Kill();
        LetStarGo();
        building.Celebrate();
    }));
    _lifetime.Add(building.EventUpgraded.Subscribe([this, &building] {
        const int level = building.CurrentLvl(); // stars, and what is new, have a feast of their own
        if (level > 1 && !_needs->buildingPurchases.IsStar(level)) Upgrade();
    }));
    _lifetime.Add(building.EventImproved.Subscribe([this](Improvement improvement) {
        static constexpr double Leaps = 0.22; // seconds
        if (improvement == Improvement::Some) return;
        if (improvement == Improvement::Fabulous) StandInLight(_applause);
        _needs->tweens.Wait(Leaps).Then([this] { ThrowUp(); }).On(Owner());
    }));
}

// While its button is held down, it cheers larger with each level, and in warmer light, until it is let go.
void BuildingFeast::Upgrade() {
    static constexpr double NotBefore = 0.24;               // seconds: the next one
    static constexpr float Grows = 0.1f, Most = 2;          // times its size: with each level; in the end
    static constexpr double InARow = 0.8;                   // seconds: the next tap adds to the last one
    static constexpr float Swells = 0.07f, Fullest = 1.35f; // times the water of one tap: with each; in the end
    const int held = HeldPurchases();
    if (held > 0 && !std::exchange(_isHeld, true))
        In().routines.Start("until the button is let go", WhileActive(), BurstOnceLetGo());
    const double now = _needs->clock.GameTime();
    if (now < _quietUntil) return;
    PointUp();
    if (now < _upgradedAt + NotBefore) return;
    _inARow = now < _upgradedAt + InARow ? _inARow + 1 : 0;
    _upgradedAt = now;
    SweepLight(0.36);
    if (held == 0) {
        TellLandmarks();
        return Splash(std::min(1 + Swells * static_cast<float>(_inARow), Fullest));
    }
    const float size = std::min(1 + Grows * static_cast<float>(held), Most);
    Charge(size);
    Splash(std::sqrt(size));
}

// An arrow pops out over its roof, once it has landed and doesn't leap again.
void BuildingFeast::PointUp() {
    static constexpr double Leaps = 0.42; // seconds
    _pointsUp.Kill();
    _pointsUp = _needs->tweens.Wait(Leaps).Then([this] { _needs->mPool.Get(_arrow, OverRoof()); }).On(Owner());
}

// A pool opens under it, a crown of water stands round it, and large drops fly off.
void BuildingFeast::Splash(float size) {
    static constexpr float Widest = 5.2f, Highest = 2.2f; // units: half of it; times the height in content
    PoolPose water = Foot();
    water.localScale = Vec3(std::min(std::max(water.localScale->x, AsSeen().half.x), Widest));
    water.localScale->y = std::min(water.localScale->y, Highest);
    *water.localScale *= size;
    _needs->mPool.Get(_crown, water);
}

// Rays of light stand behind it, soon longer ones, and a ring closes in on it.
void BuildingFeast::Charge(float size) const {
    static constexpr float Least = 0.6f, Grows = 1.4f; // times the size in content; and with its own size
    PoolPose light = Foot();
    *light.localScale *= Least + Grows * (size - 1);
    light.rotation = Turned(Vec3(0)); // its rays lie behind it for the player, however it stands
    const float last = static_cast<float>(_chargeColors.size() - 1);
    const Color color = _chargeColors[static_cast<std::size_t>(std::min(size - 1, 1.f) * last)];
    for (ParticleSystem* system : _needs->mPool.Get(_charge, light)._particleSystems) system->_colors = {color};
}

int BuildingFeast::HeldPurchases() const {
    const BuildingUI* tapped = Owner().Find<BuildingComponent>()->UpgradeUI;
    return tapped ? tapped->HeldPurchases() : 0;
}

// Then it bounces highest, in a burst of light, and what it is known for flies off.
Task<> BuildingFeast::BurstOnceLetGo() {
    static constexpr float Size = 1.45f; // times that of a tap
    co_await Until{[this] { return HeldPurchases() == 0; }};
    _isHeld = false;
    if (_needs->clock.GameTime() < _quietUntil) co_return;
    Owner().Find<BuildingUpgradeAnimator>()->Burst();
    _needs->mPool.Get(_dusk, Foot());
    _needs->mPool.Get(_burst, Foot());
    Splash(Size);
    PoolPose pieces = FlyingOff();
    *pieces.localScale *= Size;
    _needs->mPool.Get(_signature, pieces);
    PointUp();
    TellLandmarks();
}

// However far away the player is, what celebrates a new building is a third of the screen wide, and more.
PoolPose BuildingFeast::Grand(PoolPose pose, float share) const {
    pose.localScale = glm::max(*pose.localScale, share * SeenHeight());
    return pose;
}

float BuildingFeast::SeenHeight() const { return _needs->mCamera.WorldCamera()._orthographicSize; }

// The light is a bit above its foot, where the player looks at it.
void BuildingFeast::StandInLight(TemplateOf<PooledBehaviour> evening) const {
    static constexpr float Share = 0.105f, High = 0.5f; // of half the picture's height; of its size
    PoolPose light = Grand(Foot(), Share);
    light.position->y += High * light.localScale->y;
    _needs->mPool.Get(evening, light);
}

// Its look has been chosen, and the player still sees it from near: it leaps at once, and lands before he leaves.
void BuildingFeast::Arrive(const BuildingComponent& building) {
    static constexpr double Falls = 0.2, Celebrates = 1.2; // seconds: the evening; from when it has landed
    const double landsIn = LandsIn(building);
    ShineAlone(_needs->tweens, Owner(), landsIn + Celebrates);
    if (building.SkinController->HaveSkins()) Leap(_needs->tweens, Owner(), LeapLasts);
    _needs->tweens.Wait(std::max(landsIn - Falls, 0.0)).Then([this] { StandInLight(_evening); }).On(Owner());
    _needs->tweens.Wait(landsIn).Then([this] { Land(); }).On(Owner());
}

// Seen from afar it comes nearer for a moment, with all of it on the screen, and hides little of what stands behind it.
BuildingFeast::Entrance BuildingFeast::AsItEnters() const {
    static constexpr float Share = 0.155f, Around = 0.175f; // of half the picture's height: it, and at least the water
    static constexpr float Largest = 2.4f, Hugs = 1.2f;     // times its size; times what is then half its width: water
    static constexpr float Nears = 1.5f;                    // times half the height that it gains
    const View view = AsSeen();
    PoolPose water = Grand(Foot(), Around);
    const float larger = std::min(Share * SeenHeight() / view.half.x, Largest);
    if (larger <= 1) return {1, water};
    const float reach = Hugs * larger * view.half.x;
    const Vec3 nearer = *water.position - view.away * (Nears * (larger - 1) * view.half.y);
    water.position = _needs->mCamera.MovedInside(nearer, reach);
    water.localScale = Vec3(reach);
    return {larger, water};
}

// As if into water, which splashes up all round it.
void BuildingFeast::Land() {
    static constexpr double Joins = 0.75; // seconds
    const auto [larger, water] = AsItEnters();
    Rebound(_needs->tweens, Owner(), larger, *water.position);
    _needs->mPool.Get(_splash, water);
    if (larger > 1)
        ThrowUp(*water.position, water.localScale->x);
    else
        ThrowUp();
    SweepLight(0.2);
    _needs->tweens.Wait(Joins).Then([this] { TellLandmarks(); }).On(Owner());
}

// The star has just left it, and evening falls: it leaps.
void BuildingFeast::LetStarGo() const {
    static constexpr double After = 0.12; // seconds
    _needs->tweens.Wait(After)
        .Then([this] {
            Owner().Find<BuildingUpgradeAnimator>()->Burst();
            SweepLight(0.2);
            TellLandmarks();
        })
        .On(Owner());
}

// What its park throws, such as streamers, shoots up on both sides of its roof like fountains, and falls beside it.
void BuildingFeast::ThrowUp() const {
    static constexpr float Off = 0.4f, LeastOff = 0.11f; // of half its width; of half the picture's height
    const View view = AsSeen();
    ThrowUp(view.middle + Vec3(0, view.half.y, 0), std::max(Off * view.half.x, LeastOff * SeenHeight()));
}

// There, and so far to both sides. What would leave the screen flies up on the other side instead, farther off.
void BuildingFeast::ThrowUp(Vec3 from, float off) const {
    static constexpr float Share = 0.09f, Least = 1.7f; // of half the picture's height; times the size in content
    static constexpr float Leans = 22, Room = 0.7f;     // degrees; of that size
    static constexpr float Farther = 1.9f;              // times as far
    const float size = std::max(Share * SeenHeight(), Least);
    const auto there = [&](float side) { return from + Vec3(side * off, 0, 0); };
    for (const ParkFeast* park : In().All<ParkFeast>())
        for (const float side : {-1.f, 1.f}) {
            const bool fits = _needs->mCamera.MovedInside(there(side), Room * size) == there(side);
            const float at = fits ? side : -Farther * side;
            _needs->mPool.Get(
                park->_thrown,
                {.position = there(at), .localScale = Vec3(size), .rotation = Turned({0, 0, -Leans * at})});
        }
}

// While its button is held down, it waits for the last level.
void BuildingFeast::SweepLight(double after) const {
    BuildingShine& shine = *Owner().Find<BuildingShine>();
    shine._highlightDelay = static_cast<float>(after);
    shine.StartAnimation();
}

// Sparkles stay on its front while light wanders over it.
void BuildingFeast::Shine(double after) {
    SweepLight(after);
    _needs->tweens.Wait(after)
        .Then([this] {
            _needs->mPool.Get(_glow, Foot());
            _needs->mPool.Get(_sparkles, Front());
            for (const ParkFeast* park : In().All<ParkFeast>()) _needs->mPool.Get(park->_air, Edge());
        })
        .On(Owner());
}

void BuildingFeast::TellLandmarks() const {
    for (Landmark* landmark : In().All<Landmark>())
        landmark->RejoiceWith(Owner().Find<BuildingComponent>()->StationType());
}

// The ground under it, as large as it is. However far away the player is, it is a large thing on the screen.
PoolPose BuildingFeast::Foot() const {
    static constexpr float LeastSize = 1.8f, MostSize = 4.6f; // half, in units
    PoolPose pose = Edge();
    pose.localScale = Vec3(std::clamp((pose.localScale->x + pose.localScale->z) / 2, LeastSize, MostSize));
    *pose.localScale = glm::max(*pose.localScale, LeastShare * _needs->mCamera.CameraSize());
    return pose;
}

// There too, but as long and as wide as it is, so that what flies off begins beside it.
PoolPose BuildingFeast::Edge() const {
    static constexpr float OverGround = 0.15f;
    static constexpr Vec3 Least(1.8f), Most(4.2f, 5, 8); // half, in units: across, what flies grows with it
    const Mesh::Box box = BoundsOf(Owner());
    const Vec3 middle = box.Centre(), half = box.Half();
    const Vec3 size = glm::clamp(Vec3(half.x, (half.x + half.z) / 2, half.z), Least, Most);
    return {.position = Owner().ToWorld({middle.x, OverGround, middle.z}),
            .localScale = glm::max(size, LeastShare * _needs->mCamera.CameraSize()),
            .rotation = Owner().Rotation()};
}

BuildingFeast::View BuildingFeast::AsSeen() const {
    const Mesh::Box box = BoundsOf(Owner());
    const Vec3 half = box.Half(),
               away = glm::normalize(GetX0Z(ForwardOf(_needs->mCamera.MainCamera().Owner().Rotation())));
    const Vec3 share = glm::abs(glm::inverse(Owner().Rotation()) * away);
    return {.middle = Owner().ToWorld(box.Centre()),
            .away = away,
            .half = {share.z * half.x + share.x * half.z, half.y, share.x * half.x + share.z * half.z}};
}

// From its top, mostly upwards and to both sides of the screen.
PoolPose BuildingFeast::FlyingOff() const {
    static constexpr float Share = 0.4f, Least = 1.2f, Most = 1.7f; // of half its width; units
    static constexpr float OfPicture = 0.036f;                      // at least such a share of half its height
    static constexpr float Leans = 20;                              // degrees, to the player
    const PoolPose pose = Front();
    const float size =
        std::max(std::clamp(Share * pose.localScale->x, Least, Most), OfPicture * _needs->mCamera.CameraSize());
    return {.position = *pose.position + *pose.rotation * Vec3(0, 1.4f * pose.localScale->y, -Nearer),
            .localScale = Vec3(size),
            .rotation = *pose.rotation * Turned({-Leans, 0, 0})};
}

// On the screen, and before all that stands there; where its window hangs over it, beside it towards the screen's edge.
PoolPose BuildingFeast::OverRoof() const {
    static constexpr float Share = 0.36f, Least = 1, Most = 1.4f; // of half its width; units
    static constexpr float OfPicture = 0.03f;                     // at least such a share of half its height
    static constexpr float Above = 0.45f, Beside = 0.75f;         // of that size: how far off
    const PoolPose front = Front();
    const float wide = front.localScale->x, high = front.localScale->y;
    const float size = std::max(std::clamp(Share * wide, Least, Most), OfPicture * _needs->mCamera.CameraSize());
    Vec3 off(0, high + Above * size, -Nearer);
    if (Owner().Find<BuildingUpgradeAnimator>()->isUnderWindow) {
        const Vec3 seen = _needs->mCamera.MainCamera().Owner().ToLocal(*front.position);
        off = {std::copysign(wide + Beside * size, seen.x), 0, -Nearer};
    }
    const Vec3 place = _needs->mCamera.MovedInside(*front.position + *front.rotation * off, size);
    return {.position = place, .localScale = Vec3(size), .rotation = front.rotation};
}

// As wide and as high as it is on the screen; near enough to the player that nothing of it hides this.
PoolPose BuildingFeast::Front() const {
    static constexpr float Least = 1.8f; // half its width, in units
    const View view = AsSeen();
    const Quat turned = _needs->mCamera.MainCamera().Owner().Rotation();
    const Vec3 up = turned * Vec3(0, 1, 0);
    const float wide = std::max(view.half.x, Least);
    const float high = up.y * view.half.y + glm::dot(up, view.away) * view.half.z;
    return {.position = view.middle - ForwardOf(turned) * glm::length(view.half),
            .localScale = Vec3(wide, high, 1),
            .rotation = turned};
}
