/*
 * Runs the tutorials of a scene and gives them one spotlight and arrows. Requests to wait and show
 * pass through Ask into a task, which locks input, waits until the screen is free and then opens
 * the fade over the target. Both ways of hiding go through Forget, which cancels a request still
 * waiting, and then unlock input. Arrows come from a pool and sit on a point that their owner
 * lends; those meant for the dark move onto the fade screen instead.
 */
#include "tutorials/TutorialSystem.h"

#include "config/GameConfig.h"
#include "core/pool/MPool.h"
#include "core/systems/ParkSession.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Rect.h"
#include "tutorials/BaseTutorial.h"
#include "tutorials/LessonGuard.h"
#include "ui/base/BaseUI.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/elements/UIArrow.h"
#include "ui/elements/WidePlace.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/QueuedEventsController.h"
#include "ui/screen/ScreenButton.h"

static constexpr float ArrowGap = 10;     // units between an arrow and what it points at
static constexpr float ArrowLength = 184; // as far as it moves

TutorialSystem::TutorialSystem() = default;
TutorialSystem::~TutorialSystem() = default;

void TutorialSystem::Construct(Templates& templates) {
    _fadeScreen = &_needs->baseUI.GetWindow<FadeScreen>();
    _guard = std::make_unique<LessonGuard>(In(), _needs->baseUI, _needs->interface);
    _arrowTemplate.it = &templates.Get("widgets/Arrow");
}

void TutorialSystem::Update() { _guard->Step(static_cast<double>(_needs->clock.DeltaTime())); }

void TutorialSystem::OnDestroy() {
    for (BaseTutorial* tutorial : _tutorials) tutorial->Dispose();
}

// The order of _order is the order in which they are added, and so in which they subscribe; one
// that the config turns off isn't made here.
void TutorialSystem::MakeTutorials() {
    for (const TutorialMaker& tutorial : _order)
        if (_needs->gameConfig.IsTutorialEnabled(tutorial.kind)) Add(tutorial.make(In().container));
}

void TutorialSystem::SubscribeAll() {
    for (BaseTutorial* tutorial : _tutorials)
        if (tutorial->IsNotEnded()) tutorial->Subscribe();
}

void TutorialSystem::WaitAndShow(Object& target, TutorialName tutorialName, std::function<void()> onShow,
                                 double delay) {
    Ask({.TutorialName = tutorialName, .Target = target}, std::move(onShow), delay);
}

void TutorialSystem::WaitAndShowCard(const Rect& card, float radius, TutorialName tutorialName,
                                     std::function<void()> onShow) {
    WaitAndShowRect(card.Size(), radius, card.Owner(), tutorialName, std::move(onShow));
}

void TutorialSystem::WaitAndShowRect(Vec2 size, float radius, Object& target, TutorialName tutorialName,
                                     std::function<void()> onShow, double delay) {
    Ask({.TutorialName = tutorialName, .Target = target, .RectSize = size, .ModifierRadius = radius}, std::move(onShow),
        delay);
}

// Requests share one cancel source until Forget drops it, so a single hide stops each that still
// waits.
void TutorialSystem::Ask(FadeMaskModeData data, std::function<void()> onShow, double delay) {
    if (!_spotlightWait) _spotlightWait.emplace(_needs->parkSession.Token());
    In().tasks.Start("spotlight", _spotlightWait->Token(), WaitAndShowRow(std::move(data), std::move(onShow), delay));
}

// Input locks before the first wait, so the player can't act between the request and the light.
// After CanOpenFader comes one more frame, then the delay, and last the queue, as something may
// take the screen during the delay. Closing windows and PutInFront come after the waits, to fit
// what is on screen by then.
Task<> TutorialSystem::WaitAndShowRow(FadeMaskModeData data, std::function<void()> onShow, double delay) {
    LockInteractive();
    co_await Until{[this] { return CanOpenFader(); }};
    co_await Frames{1};
    co_await Seconds{delay};
    while (_needs->queuedEventsController.IsHeld()) co_await Frames{1}; // what was bought has the screen
    CloseWhatCovers(*data.Target);
    _inFront = ScreenButton::PutInFront(*data.Target);
    _fadeScreen->SetTarget(data, false, data.RectSize == Vec2(0));
    _fadeScreen->OpenByFade();
    if (onShow) onShow();
}

// A window that the player opened meanwhile would be in the dark, and the light on it.
void TutorialSystem::CloseWhatCovers(const Object& target) {
    const auto* lit = target.FindAbove<Window>();
    if (!lit) return;
    for (Window* window : _needs->baseUI.AllWindows()) {
        const Object& other = window->Owner();
        // Place 5 covers a lit window at place 3, place 2 doesn't. Windows under another parent
        // aren't compared, since places count among siblings only.
        const bool isAbove =
            other.Parent() == lit->Owner().Parent() && other.PlaceAmongSiblings() > lit->Owner().PlaceAmongSiblings();
        if (isAbove && window->IsOpened.Get()) window->Close();
    }
}

// Moves the light at once, without a wait or a lock, and so counts on a spotlight that is already
// open.
void TutorialSystem::ReanimateToRect(Vec2 size, float radius, Object& target, TutorialName tutorialName) {
    _inFront = ScreenButton::PutInFront(target);
    _fadeScreen->SetTarget({.TutorialName = tutorialName, .Target = target, .RectSize = size, .ModifierRadius = radius},
                           false, false);
    _fadeScreen->ReanimateThings();
}

// The source is dropped after the cancel, so that the next Ask makes a new one; a cancelled token
// would stop its task too.
void TutorialSystem::Forget() {
    _inFront.reset();
    if (_spotlightWait) _spotlightWait->Cancel();
    _spotlightWait.reset();
}

// Unlocks even where the light hadn't opened, because the lock dates from the request.
void TutorialSystem::HideWindow() {
    Forget();
    _fadeScreen->CloseByFade();
    UnlockInteractive();
}

void TutorialSystem::HideWindowFast() {
    Forget();
    _fadeScreen->Close();
    UnlockInteractive();
}

void TutorialSystem::SetWindowFadeOutDur(float seconds) { _fadeScreen->SetFadeOutDur(seconds); }

Vec2 TutorialSystem::MiddleOf(const Rect& target) const {
    return _needs->baseUI.GetUIPositionCentred(Vec3(target.MiddleOnScreen(), 0));
}

Ref<UIArrow> TutorialSystem::ShowArrowAt(const Rect& target, IMovablePointOwner& owner, std::string words) {
    const auto* place = target.Owner().FindAbove<WidePlace>();
    if (place && place->IsInUse()) return ShowArrowBeside(target, owner, std::move(words)); // others stand above it
    const bool isInFront = !words.empty();
    return ShowArrow(target, owner, true, isInFront, std::move(words));
}

Ref<UIArrow> TutorialSystem::ShowArrowInFront(const Rect& target, IMovablePointOwner& owner) {
    return ShowArrow(target, owner, true, true, {});
}

Ref<UIArrow> TutorialSystem::ShowArrowBelow(const Rect& target, IMovablePointOwner& owner, std::string words) {
    const bool isInFront = !words.empty();
    return ShowArrow(target, owner, false, isInFront, std::move(words));
}

Ref<UIArrow> TutorialSystem::ShowArrow(const Rect& target, IMovablePointOwner& owner, bool isAbove, bool isInFront,
                                       std::string words) {
    // A target 100 high gives 50 + 10 = 60: the arrow stands 60 above the middle, or 60 below it
    // and turned by 180 degrees.
    const Vec2 aside(0, target.Size().y / 2 + ArrowGap);
    const Vec2 place = MiddleOf(target) + (isAbove ? aside : -aside);
    const Ref<UIArrow> arrow = ShowArrowAt(place, owner);
    arrow->keepsInFront = ScreenButton::PutInFront(target.Owner());
    if (!isAbove) arrow->Owner().SetLocalRotation(Turned({0, 0, 180}));
    if (isInFront) BringInFront(*arrow, place, std::move(words));
    arrow->StayBeside(target);
    return arrow;
}

// The new parent measures from the canvas middle, so the arrow takes `place` itself here instead
// of the zero it had under its owner's point.
void TutorialSystem::BringInFront(UIArrow& arrow, Vec2 place, std::string words) {
    arrow.Owner().SetParent(_fadeScreen->Owner(), false);
    arrow.Owner().Find<Rect>()->SetAnchoredPosition(place);
    if (!words.empty()) arrow.Say(std::move(words), place.x, _fadeScreen->Owner().Find<Rect>()->Size().x);
}

Ref<UIArrow> TutorialSystem::ShowArrowBeside(const Rect& target, IMovablePointOwner& owner, std::string words) {
    const Vec2 middle = MiddleOf(target);
    const float leftEdge = -_fadeScreen->Owner().Find<Rect>()->Size().x / 2;
    // Left is preferred. On a canvas 1080 wide the left edge is -540: a target 200 wide at 0 needs
    // -294 and gets the arrow at x -110. At -300 it would need -594, so the arrow goes right, to x
    // -190.
    const float side = middle.x - target.Size().x / 2 - ArrowGap - ArrowLength > leftEdge ? -1 : 1;
    const Vec2 place = middle + Vec2(side * (target.Size().x / 2 + ArrowGap), 0);
    const Ref<UIArrow> arrow = ShowArrowAt(place, owner);
    arrow->keepsInFront = ScreenButton::PutInFront(target.Owner());
    arrow->Owner().SetLocalRotation(Turned({0, 0, side * -90}));
    if (!words.empty()) BringInFront(*arrow, place, std::move(words));
    arrow->StayBeside(target);
    return arrow;
}

Ref<UIArrow> TutorialSystem::ShowArrowAt(Vec2 place, IMovablePointOwner& owner) {
    Rect& point = owner.MovablePoint();
    if (auto* before = point.Owner().FindBelow<UIArrow>()) _needs->mPool.Free(*before); // it would move along
    point.SetAnchoredPosition(place);
    UIArrow& arrow = _needs->mPool.Get(_arrowTemplate, {.parent = &point.Owner()});
    arrow.Owner().Find<Rect>()->SetAnchoredPosition(Vec2(0));
    return arrow;
}

// Takes an empty reference too, so callers needn't check whether an arrow was shown.
void TutorialSystem::HideArrow(const Ref<UIArrow>& arrow) {
    if (arrow) _needs->mPool.Free(*arrow);
}
