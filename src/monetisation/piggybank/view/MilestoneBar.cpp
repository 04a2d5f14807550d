#include "monetisation/piggybank/view/MilestoneBar.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/ProgressBarUtils.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<MilestoneBarPoint> milestoneBarPointKind;
static const ContentKind<MilestoneBar> milestoneBarKind;

void MilestoneBarPoint::Initialize(int value, float x, bool isLast) {
    _label->SetText(std::to_string(value));
    _verticalDivider->SetActive(!isLast);
    Rect& rect = *Owner().Find<Rect>();
    rect.SetAnchoredPosition({x, rect.AnchoredPosition().y});
    Owner().SetActive(true);
}

void MilestoneBar::Initialize(std::size_t activePointAmount, const std::vector<int>& milestoneValues, int capacity) {
    const float width = _filledImage->Owner().Find<Rect>()->Size().x;
    for (std::size_t i = 0; i < _points.size(); ++i) {
        if (i >= activePointAmount) {
            _points[i]->Owner().SetActive(false);
            continue;
        }
        const bool isLast = i + 1 == activePointAmount;
        const float part = static_cast<float>(milestoneValues[i]) / static_cast<float>(capacity);
        _points[i]->Initialize(milestoneValues[i], width * part + (isLast ? _lastPointOffset : 0), isLast);
    }
}

float MilestoneBar::CurrentPercent() const { return _filledImage->_fill; }

void MilestoneBar::Fill(float percent) {
    _needs->tweens.Kill(*_filledImage);
    _filledImage->_fill = percent;
}

void MilestoneBar::AnimateFill(float percent) {
    static constexpr double FillTime = 0.2, BlinkTime = 0.3; // seconds
    const Rect& bar = *_filledImage->Owner().Find<Rect>();
    const float end = ProgressBarUtils::GetBlinkEndX(*_blink, bar, percent);
    _needs->tweens.Kill(*_filledImage);
    _needs->tweens.Kill(*_blink);
    HideBlink();
    const Rect& ground = *_burst->Owner().Parent()->Find<Rect>(); // the burst hangs on its middle
    const float barEnd = ProgressBarUtils::GetBarEndX(bar, percent) - ground.Middle().x;
    _burst->Owner().Find<Rect>()->SetAnchoredPosition({barEnd, 0});
    FillTo(_needs->tweens, *_filledImage, percent, FillTime).With(Ease::InSine);
    MoveTo(_needs->tweens, *_blink, Axis::X, end, BlinkTime).With(Ease::InSine).Then([this] {
        HideBlink();
        _burst->Play();
    });
}

void MilestoneBar::HideBlink() const {
    const Rect& bar = *_filledImage->Owner().Find<Rect>();
    _blink->SetAnchoredPosition({ProgressBarUtils::GetBlinkStartX(*_blink, bar), _blink->AnchoredPosition().y});
}

void MilestoneBar::Disable() {
    _needs->tweens.Complete(*_filledImage);
    _needs->tweens.Kill(*_blink);
    HideBlink();
}
