/*
 * Keeps the piggy bank's widgets in step with its progress, its timer and the gem promise while
 * the view is enabled. ShowState sets up what depends on the bank's state and capacities,
 * ShowAmount what depends on the gems collected; the bar has to be initialised by the first before
 * the second fills it. Gem numbers go on screen multiplied by the promise, while the picture and
 * the bar's fill go by the plain share. Without an active timer nothing is subscribed at all.
 */
#include "monetisation/piggybank/view/PiggyBankView.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "monetisation/piggybank/MPiggyBank.h"
#include "monetisation/piggybank/view/MilestoneBar.h"
#include "rewards/GemPromise.h"

static const ContentKind<PiggyBankView> piggyBankViewKind;

// "rewards/piggy/Standard3": one for each sixth of what it can hold, the last when it is full.
static std::string PictureOf(PiggyBankState state, float part) {
    static constexpr float Pictures = 6;
    // Nothing gives 0 and full gives 6; between them each fifth has its own picture, 1 to 5. Half
    // full is 1 + 2 (2.5 cut off) = 3, and 0.99 is still 5.
    const int number = part <= 0 ? 0 : part >= 1 ? 6 : 1 + static_cast<int>(part * (Pictures - 1));
    return std::string("rewards/piggy/") + boost::describe::enum_to_string(state, "") + std::to_string(number);
}

const Reactive<int>& PiggyBankView::ShownAmount() const { return PiggyBank().Progress().CurrentCollectedAmount; }

void PiggyBankView::Enable() {
    if (!PiggyBank().Timer().IsActive()) return;
    // The first amount after each opening is filled in at once; only later ones may be animated.
    _wasShown = false;
    ShowState();
    _openedDisposables.Add(ShownAmount().Subscribe([this](int collected) { ShowAmount(collected); }));
    _openedDisposables.Add(_needs->gemPromise.Times().SubscribeChanges([this](int) {
        // A new promise changes the stages on the bar, so it is initialised again and then needs
        // its fill anew.
        ShowState();
        ShowAmount(ShownAmount().Get());
    }));
    _openedDisposables.Add(PiggyBank().Progress().IsFull.Subscribe([this](bool isFull) { ShowFullness(isFull); }));
    if (_timer)
        _openedDisposables.Add(PiggyBank().Timer().RemainingTime().Subscribe([this](double left) {
            _timer->SetText(FormatTimeEV4Max3(PiggyBank().Timer().IsActive() ? static_cast<float>(left) : 0));
        }));
}

int PiggyBankView::Promised(int gems) const { return gems * _needs->gemPromise.Times().Get(); }

void PiggyBankView::ShowState() {
    const PiggyBankState state = PiggyBank().Timer().CurrentState().Get();
    const PiggyBankProgress& progress = PiggyBank().Progress();
    std::vector<int> stages = progress.Capacities();
    std::ranges::transform(stages, stages.begin(), [this](int gems) { return Promised(gems); });
    if (_bar) _bar->Initialize(progress.CurrentStageAmount(), stages, Promised(progress.CurrentCapacity()));
    if (const auto color = _raysColors.find(state); _rays && color != _raysColors.end()) _rays->_tint = color->second;
    if (const auto color = _starColors.find(state); color != _starColors.end())
        for (const Ref<Graphic>& glow : _starGlows) glow->_tint = color->second;
    if (const auto discount = _discounts.find(state); _badge && discount != _discounts.end())
        _badge->SetText(_needs->texts.Get("piggy_badge_discount", discount->second));
}

void PiggyBankView::ShowAmount(int collected) {
    const PiggyBankProgress& progress = PiggyBank().Progress();
    if (!PiggyBank().Timer().IsActive()) return; // it goes in this very step
    // The promise would multiply both sides, so the share does without it: 300 of 600 is 0.5,
    // though with a promise of 2 the label says 600.
    const float part = static_cast<float>(collected) / static_cast<float>(progress.CurrentCapacity());
    if (_collectedAmount) _collectedAmount->SetText(std::to_string(Promised(collected)));
    if (_picture) _picture->SetModel(PictureOf(PiggyBank().Timer().CurrentState().Get(), part));
    const bool isMoving = std::exchange(_wasShown, true) && IsAnimated();
    if (!_bar) return;
    // A bar that is already full isn't run to full again.
    if (isMoving && !(part >= 1 && _bar->CurrentPercent() >= 1))
        _bar->AnimateFill(part);
    else
        _bar->Fill(part);
}

void PiggyBankView::ShowFullness(bool isFull) const {
    if (_fullBubble) _fullBubble->SetActive(isFull);
    if (_badgeBack) _badgeBack->SetActive(isFull);
}
