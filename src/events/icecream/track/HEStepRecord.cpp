/*
 * Shows one step of the track and lets the player take it. Show binds the record to a step, and
 * UpdateVisual compares the progress with _shown, the state last seen: a step that leaves Locked
 * plays its unlocking first, and other changes go straight to ShowState. A press goes to Take, or
 * raises Refused, which the page answers with a tip. Tweens share _moving, and Settle stops them
 * and puts the widgets back to rest.
 */
#include "events/icecream/track/HEStepRecord.h"

#include "core/audio/MVibration.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "engine/widgets/WidgetTouches.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/track/HEScreenPage.h"
#include "events/icecream/track/StepLock.h"
#include "monetisation/offers/OfferContents.h"
#include "monetisation/purchases/ShopIAPButton.h"
#include "ui/elements/SparkleBurst.h"

using enum HybridEventStepRecordState;

static const ContentKind<HEStepRecord> heStepRecordKind;

void HEStepRecord::Wake() {
    _lifetime.Add(_freeButton->Clicked.Subscribe([this] { Take(); }));
    // In the Available state the free button isn't interactable, so the refusal is taken from the
    // raw tap instead of Clicked.
    _lifetime.Add(_needs->widgetTouches.Tapped.Subscribe([this](TouchTarget* tapped) {
        if (tapped == _freeButton.Get() && _shown == Available) Refused.Raise(this);
    }));
    _lifetime.Add(_lockedButton->Clicked.Subscribe([this] {
        if (_shown != Current) Refused.Raise(this); // its lock may still be opening
    }));
}

void HEStepRecord::Enable() {
    // With None as the state before, UpdateVisual draws everything at once and plays no unlocking.
    _shown = None;
    UpdateVisual();
}

void HEStepRecord::Take() const {
    // Checked from left to right, so nothing is claimed unless the step is current and the page
    // allows it. The vibration needs a claim that succeeded.
    if (_shown == Current && Owner().FindAbove<HEScreenPage>()->CanBuy() &&
        _needs->mHybridEvent.Claim(RewardPreviews()))
        _needs->mVibration.VibrateHaptic(HapticPreset::Success);
}

void HEStepRecord::Show(int step) {
    _step = step;
    // The record may have shown a locked step of another page, which mustn't look like an
    // unlocking of this one.
    _shown = None;
    const HybridEventStepConfig& config = _needs->mHybridEvent.Config().Step(step);
    _levelLabel->SetText(std::to_string(step + 1));
    _rewards->Show(config._rewards);
    if (config.IsIAP()) _iapButton->SetProductID(config._productID);
    if (_header) _header->SetTerm(fmt::format("IceCreamLastPanelHeader{}", step + 1));
    if (_desc) _desc->SetTerm(fmt::format("IceCreamLastPanelDesc{}", step + 1));
    UpdateVisual();
    // Comes after UpdateVisual, whose ShowState would settle the badge and kill this tween.
    if (_shown == Current || _shown == Available) _moving = AnimateLevelBadge().After(0.3).On(*this);
}

void HEStepRecord::UpdateVisual() {
    // Enable can run before Show has given a step.
    if (_step < 0) return;
    const HybridEventStepRecordState state = _needs->mHybridEvent.Progress().GetStepState(_step);
    const HybridEventStepRecordState before = std::exchange(_shown, state);
    if (state == before) return;
    // _shown is already the new state here, but the widgets keep the locked look until the
    // animation ends in ShowState.
    before == Locked ? AnimateUnlock() : ShowState();
}

void HEStepRecord::ShowState() {
    Settle();
    const bool isSold = _needs->mHybridEvent.Config().Step(_step).IsIAP();
    _ready->SetActive(_shown == Current);
    // A sold step that is Available keeps the locked button, as its buy button appears only when
    // it is Current.
    _lockedButton->Owner().SetActive(_shown == Locked || (_shown == Available && isSold));
    for (const Ref<Object>& part : _untilTaken) part->SetActive(_shown != Completed);
    _taken->SetActive(_shown == Completed);
    _freeButton->Owner().SetActive(!isSold && (_shown == Current || _shown == Available));
    _freeButton->SetInteractable(_shown == Current);
    if (_iapButton) _iapButton->Owner().SetActive(_shown == Current && isSold);
    _badge->shownTone = _shown == Locked ? std::optional(Tone::Grey) : std::nullopt;
}

// Only then can it be taken.
void HEStepRecord::AnimateUnlock() {
    _badge->shownTone.reset();
    _moving = _needs->tweens.InOrder()
                  .Append(AnimateLevelBadge())
                  .Pause(0.1)
                  .Append(_lock->Open())
                  .Then([this] { ShowState(); })
                  .On(*this);
}

// Its number jumps and flashes, with sparkles.
Tween HEStepRecord::AnimateLevelBadge() {
    static constexpr double Up = 0.3, Down = 0.2; // seconds
    Tweens& tweens = _needs->tweens;
    Object& number = _badge->Owner();
    return tweens.InOrder()
        .Append(tweens.Scale(number, Vec3(1.35f), Up).With(Ease::OutQuart))
        .Join(FadeTo(tweens, *_levelLabelBlink, 0.6f, Up).With(Ease::OutSine))
        .Append(tweens.Scale(number, Vec3(1), Down).With(Ease::InQuad))
        .Join(FadeTo(tweens, *_levelLabelBlink, 0, Down).With(Ease::InQuad))
        .Call([this] { _unlockParticle->Play(); });
}

// Nothing stays half done.
void HEStepRecord::Settle() {
    // Killed first, so that no tween writes over the values set below.
    _moving.Kill();
    _badge->Owner().SetLocalScale(Vec3(1));
    _levelLabelBlink->_tint.a = 0;
    _lock->Shut();
}

std::vector<const Object*> HEStepRecord::RewardPreviews() const {
    std::vector<const Object*> previews;
    // Children on their way out are still in the list, but they are no previews of this step.
    for (const auto& preview : _rewards->Owner().Children())
        if (!preview->IsGoing()) previews.push_back(preview.get());
    return previews;
}

const Rect& HEStepRecord::SpawnPoint() const {
    // The tip points at the button that is in sight.
    return *(_lockedButton->Owner().IsActiveItself() ? _lockedButton : _freeButton)->Owner().Find<Rect>();
}

std::string HEStepRecord::Label() const {
    const int next = _needs->mHybridEvent.Progress().LastCompletedStepIndex().Get() + 1;
    // Indices count from 0 and the text from 1: with step 3 as the last completed, next is 4 and
    // the player reads 5.
    return _shown == Locked ? _needs->texts.Get("IceCreamServeFirst")
                            : _needs->texts.Get("IceCreamTakeFirst", next + 1);
}
