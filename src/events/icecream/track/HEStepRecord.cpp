#include "events/icecream/track/HEStepRecord.h"

#include "core/audio/MVibration.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetTouches.h"
#include "events/icecream/MHybridEvent.h"
#include "events/icecream/track/HEScreenPage.h"
#include "monetisation/offers/OfferContents.h"
#include "monetisation/purchases/ShopIAPButton.h"

using enum HybridEventStepRecordState;

static const ContentKind<HEStepRecord> heStepRecordKind;

void HEStepRecord::Wake() {
    _lifetime.Add(_freeButton->Clicked.Subscribe([this] { Take(); }));
    _lifetime.Add(_needs->widgetTouches.Tapped.Subscribe([this](TouchTarget* tapped) {
        if (tapped == _freeButton.Get() && _shown == Available) Refused.Raise(this);
    }));
    _lifetime.Add(_lockedButton->Clicked.Subscribe([this] { Refused.Raise(this); }));
}

void HEStepRecord::Take() const {
    if (_shown == Current && Owner().FindAbove<HEScreenPage>()->CanBuy() &&
        _needs->mHybridEvent.Claim(RewardPreviews()))
        _needs->mVibration.VibrateHaptic(HapticPreset::Success);
}

void HEStepRecord::Show(int step) {
    _step = step;
    _shown = None;
    const HybridEventStepConfig& config = _needs->mHybridEvent.Config().Step(step);
    _levelLabel->SetText(std::to_string(step + 1));
    _rewards->Show(config._rewards);
    if (config.IsIAP()) _iapButton->SetProductID(config._productID);
    if (_header) _header->SetTerm(fmt::format("IceCreamLastPanelHeader{}", step + 1));
    if (_desc) _desc->SetTerm(fmt::format("IceCreamLastPanelDesc{}", step + 1));
    UpdateVisual();
}

void HEStepRecord::UpdateVisual() {
    if (_step < 0) return;
    const HybridEventStepRecordState state = _needs->mHybridEvent.Progress().GetStepState(_step);
    const bool isSold = _needs->mHybridEvent.Config().Step(_step).IsIAP();
    _ready->SetActive(state == Current);
    _lockedButton->Owner().SetActive(state == Locked || (state == Available && isSold));
    for (const Ref<Object>& part : _untilTaken) part->SetActive(state != Completed);
    _taken->SetActive(state == Completed);
    _freeButton->Owner().SetActive(!isSold && (state == Current || state == Available));
    _freeButton->SetInteractable(state == Current);
    auto& words = *_freeButton->Owner().FindBelow<::Label>();
    if (state == Available)
        words.SetText(_needs->texts.Get("IceCreamAfterStep", _step)); // the one before it
    else
        words.SetTerm("TakeOnce");
    if (_iapButton) _iapButton->Owner().SetActive(state == Current && isSold);
    _badge->shownTone = state == Locked ? std::optional(Tone::Grey) : std::nullopt;
    if (std::exchange(_shown, state) == Locked && state != Locked) AnimateUnlock();
}

void HEStepRecord::AnimateUnlock() {
    for (Object* part : {&_badge->Owner(), &_freeButton->Owner()}) {
        _needs->tweens.Kill(*part);
        part->SetLocalScale(Vec3(1));
        _needs->tweens.PunchScale(*part, Vec3(0.35f), 0.5, 1, 1);
    }
}

std::vector<const Object*> HEStepRecord::RewardPreviews() const {
    std::vector<const Object*> previews;
    for (const auto& preview : _rewards->Owner().Children())
        if (!preview->IsGoing()) previews.push_back(preview.get());
    return previews;
}

const Rect& HEStepRecord::SpawnPoint() const {
    return *(_lockedButton->Owner().IsActiveItself() ? _lockedButton : _freeButton)->Owner().Find<Rect>();
}

std::string HEStepRecord::Label() const {
    const int next = _needs->mHybridEvent.Progress().LastCompletedStepIndex().Get() + 1;
    return _shown == Locked ? _needs->texts.Get("IceCreamServeFirst")
                            : _needs->texts.Get("IceCreamTakeFirst", next + 1);
}
