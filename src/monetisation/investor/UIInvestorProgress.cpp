/*
 * Shows the investor's steps as a row of marks with a bar, and plays the change to the next one.
 * Init sets everything to rest for a given count and shrinks the things that Show then pops up. It
 * also stores _fill, up to which Show runs the bar, and _home, from which UpdateProgress reckons
 * its move, so Init has to come before both.
 */
#include "monetisation/investor/UIInvestorProgress.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<UIInvestorProgress> uIInvestorProgressKind;

// A quarter for each view: 3 give 0.75, 4 or more give 1, and a negative count gives 0.
float UIInvestorProgress::FillOf(int viewCount) { return std::clamp(static_cast<float>(viewCount) * 0.25f, 0.f, 1.f); }

void UIInvestorProgress::SetViewed(const Element& element, bool viewed) const {
    element.ViewedInnerCircle->SetLocalScale(Vec3(viewed ? 1 : 0));
    element.CheckMark->SetActive(viewed);
    element.Fire->SetActive(false);
}

void UIInvestorProgress::Init(int viewCount) {
    Rect& rect = *Owner().Find<Rect>();
    // The place is taken only the first time: UpdateProgress leaves the widget moved and enlarged,
    // and a later Init has to bring it back from there.
    if (!_home) _home = rect.AnchoredPosition();
    rect.SetAnchoredPosition(*_home);
    Owner().SetLocalScale(Vec3(1));
    _fill = FillOf(viewCount);
    _bar->_fill = _fill;
    for (int i = 0; const Element& element : _elements) SetViewed(element, i++ < viewCount);
    // SetViewed puts each fire out, so this loop has to follow it.
    for (const Element& element : _elements) element.Fire->SetActive(viewCount == static_cast<int>(_elements.size()));
    for (const Ref<Object>& element : _elementsToScale) element->SetLocalScale(Vec3(0));
}

void UIInvestorProgress::Show(float delay) {
    static constexpr double Pop = 0.16 + 0.16 + 0.112; // seconds
    double at = static_cast<double>(delay);
    for (const Ref<Object>& element : _elementsToScale) {
        const auto to = [&](float size, double seconds, Ease ease) {
            return _needs->tweens.Scale(*element, Vec3(size), seconds).With(std::move(ease));
        };
        _needs->tweens.InOrder()
            .Append(to(1.1f, 0.16, Ease::OutSine))
            .Append(to(0.95f, 0.16, Ease::InOutSine))
            .Append(to(1, 0.112, Ease::InOutSine))
            .After(at)
            .On(*this);
        // The next one starts about 0.035 s later, long before this one has finished its 0.432 s.
        at += 0.08 * Pop;
    }
    FillTo(_needs->tweens, *_bar, _fill, 0.4).From(0).With(Ease::Linear).After(static_cast<double>(delay));
}

// The sequence keeps a reference to the element, so _elements must not change while it plays.
Sequence UIInvestorProgress::AnimateViewed(const Element& element) const {
    Tweens& tweens = _needs->tweens;
    return tweens.InOrder()
        .Append(tweens.Scale(*element.ViewedInnerCircle, Vec3(1), 0.2).With(Ease::Linear))
        .Call([&element] {
            element.CheckMark->SetActive(true);
            element.CheckMark->SetLocalScale(Vec3(2));
        })
        .Append(tweens.Scale(*element.CheckMark, Vec3(1), 0.25).With(Ease::InQuad));
}

Sequence UIInvestorProgress::UpdateProgress(int viewCount) {
    // With a count of 3 this is index 2: the first two steps stand done at once and the third is
    // played. A count of 0 plays the first. _elements must not be empty.
    const int last = std::clamp(viewCount, 1, static_cast<int>(_elements.size())) - 1;
    for (int i = 0; const Element& element : _elements) SetViewed(element, i++ < last);
    Tweens& tweens = _needs->tweens;
    Rect& rect = *Owner().Find<Rect>();
    // The mark starts at 0.35 s, before the move ends at 0.4; the bar follows at 0.55.
    return tweens.InOrder()
        .Append(tweens.Scale(Owner(), Vec3(_shownScale), 0.4).With(Ease::OutSine))
        .Join(MoveTo(tweens, rect, *_home + _shownOffset, 0.4).With(Ease::OutSine))
        .Insert(0.35, AnimateViewed(_elements[static_cast<std::size_t>(last)]))
        .Insert(0.55, FillTo(tweens, *_bar, FillOf(viewCount), 0.4).With(Ease::OutSine))
        .Pause(0.5);
}
