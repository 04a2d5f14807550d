/*
 * Brings a piece of the island into view once all of its sections are among the open ones. Start
 * looks at what is open already and listens for more until the check succeeds. In the first half
 * second the piece then appears at once; later it goes through the tap and the animation, where
 * those are set.
 */
#include "candyshop/island/LevelElement.h"

#include <algorithm>

#include "analytics/events/CandyShopEvents.h"
#include "core/audio/MAudio.h"
#include "core/stats/LevelStats.h"
#include "engine/content/ContentKind.h"
#include "park/buildings/UIBuildingWindow.h"
#include "ui/base/MPooledUI.h"
#include "ui/base/MUI.h"
#include "view/appearing/ObjectAnimator.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<LevelElement> levelElementKind;

void LevelElement::Start() {
    // Comes before the first check, because a check that succeeds clears the subscription. The
    // other way round, a piece already shown would keep listening.
    _unlocked.Add(_needs->levelStats.UnlockedSections.Added.Subscribe([this](int, int) { TryToActivate(true); }));
    TryToActivate(false);
    StartRoutine("may move", AllowMotion());
}

Task<> LevelElement::AllowMotion() {
    co_await Seconds{0.5};
    _canAnimate = true;
}

void LevelElement::TryToActivate(bool sendEvent) {
    const auto& open = _needs->levelStats.UnlockedSections.Items();
    // With no indices this holds at once, so Start shows the piece and drops the subscription
    // without sending the event.
    if (!std::ranges::all_of(_elementIndices, [&](int section) { return std::ranges::count(open, section) > 0; }))
        return;
    if (sendEvent) _needs->candyShopEvents.OnCandyZoneUnlocked(_elementIndices.back());
    // Has to come before the activation, which may put the wait for a tap into the same _unlocked;
    // clearing afterwards would lose that tap.
    _unlocked.Clear();
    _canAnimate ? ActivateObjectFromGameplay() : ActivateImmediately();
}

void LevelElement::ActivateObjectFromGameplay() {
    if (!_clickableObject) return AnimateObject();
    _clickableObject->Owner().SetActive(true);
    _unlocked.Add(_clickableObject->PointerDowned.SubscribeOnce([this] {
        _clickableObject->Owner().SetActive(false);
        AnimateObject();
    }));
}

void LevelElement::ActivateImmediately() {
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    if (_disableOnActivate) _disableOnActivate->SetActive(false);
    _elementParent->SetActive(true);
}

void LevelElement::AnimateObject() {
    ActivateImmediately();
    if (!_animator) return;
    _animator->Play();
    _needs->mAudio.PlaySound(AudioEvent::NewBuildingInstalled);
}
