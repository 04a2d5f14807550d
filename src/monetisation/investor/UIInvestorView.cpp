/*
 * Brings on the investor and his gift: the offer decides which figure and which heap show, then
 * the box and the text rise from below while the pieces of the heap hop. Rise and Jump share
 * _homes, where each rect's resting place is kept from its first use, so that showing again in the
 * middle of a motion doesn't shift it.
 */
#include "monetisation/investor/UIInvestorView.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/investor/InvestorOffer.h"

static const ContentKind<UIInvestorView> uIInvestorViewKind;

static constexpr double Arrival = 0.1; // seconds after him, things come
static constexpr float Below = 220;    // units

void UIInvestorView::SetReward(std::string text) const { _rewardText->SetText(std::move(text)); }

void UIInvestorView::Show(const InvestorOffer& offer) {
    const bool gems = offer.gems > 0;
    _stickman->SetActive(!offer.IsSpecial());
    _goldenStickman->SetActive(offer.IsSpecial());
    _needs->tweens.Scale(offer.IsSpecial() ? *_goldenStickman : *_stickman, Vec3(1), 0.5)
        .From(Vec3(0.5f))
        .With({Ease::OutBack, 3});
    _moneyBox->Owner().SetActive(!gems);
    Rise(*_moneyBox, 0.4);
    Rise(*_rewardText->Owner().Find<Rect>(), 0.5);
    _money->SetActive(!gems);
    _gems->SetActive(gems);
    Jump(gems ? *_gems : *_money);
}

void UIInvestorView::Rise(Rect& rect, double seconds) {
    // try_emplace leaves a place that is already stored alone; the present position may be one on
    // the way up.
    const Vec2 rest = _homes.try_emplace(&rect, rect.AnchoredPosition()).first->second;
    _needs->tweens.Kill(rect);
    MoveTo(_needs->tweens, rect, rest, seconds).From(rest - Vec2(0, Below)).With({Ease::OutBack, 3}).After(Arrival);
    _needs->tweens.Scale(rect.Owner(), Vec3(1), seconds / 2).From(Vec3(0)).After(Arrival);
}

// The upper ones higher than those below.
void UIInvestorView::Jump(const Object& heap) {
    const int count = static_cast<int>(heap.Children().size());
    for (int j = 0; const auto& piece : heap.Children()) {
        Rect& rect = *piece->Find<Rect>();
        const Vec2 rest = _homes.try_emplace(&rect, rect.AnchoredPosition()).first->second;
        // The third piece (j = 2) jumps 42 to 54 units high.
        const float height = _needs->random.Range("InvestorHeap", 14, 18) * static_cast<float>(j + 1);
        // Height matters little to the time: 14 units take 0.137 s, 54 take 0.148.
        const double seconds = static_cast<double>((height + 500) / 3750);
        // Later pieces are squeezed more: of five, the first two get 0, the third 0.033 and the
        // last 0.1. The max avoids dividing by zero when there are just two.
        const float squeeze =
            std::clamp(static_cast<float>(j - 1) / static_cast<float>(std::max(count - 2, 1)), 0.f, 1.f) / 10;
        _needs->tweens.Kill(rect);
        rect.SetAnchoredPosition(rest);
        piece->SetLocalScale(Vec3(1));
        // The last piece starts first, at 0.4 s, and each one before it 0.01 s later. The counter
        // steps on in After, so every use of j above it still sees this piece's number.
        _needs->tweens.InOrder()
            .Append(MoveTo(_needs->tweens, rect, rest + Vec2(0, height), seconds))
            .Append(MoveTo(_needs->tweens, rect, rest, seconds).With(Ease::InSine))
            .Append(_needs->tweens.PunchScale(*piece, Vec3(squeeze, -squeeze, squeeze), seconds))
            .After(Arrival + 0.3 + 0.01 * (count - 1 - j++))
            .On(rect);
    }
}
