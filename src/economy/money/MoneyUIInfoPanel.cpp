#include "economy/money/MoneyUIInfoPanel.h"

#include <spdlog/spdlog.h>

#include <algorithm>

#include "core/pool/MPool.h"
#include "core/stats/LevelStats.h"
#include "core/texts/IntFormatted.h"
#include "economy/income/IncomeBoosts.h"
#include "economy/money/IncomeBuffPreview.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "park/buildings/UIBuildingWindow.h"
#include "ui/base/MUI.h"
#include "ui/elements/TipController.h"
#include "view/input/Fingers.h"

static const ContentKind<MoneyUIInfoPanel> moneyUIInfoPanelKind;

static constexpr float Small = 0.35f;    // of its size
static constexpr double SameTouch = 0.1; // seconds: the touch that opened it doesn't close it

// What only adds some percent comes after all that multiplies.
static std::pair<float, float> StrengthOf(const IncomeBuffPreview* row) {
    const IncomeBoostSource& source = *row->Source();
    return {source.Multiplier.Get(), source.Percentage ? source.Percentage() : 0};
}

void MoneyUIInfoPanel::Wake() {
    for (const auto& source : _needs->mIncomeBoostSources.BoostSources()) Register(source);
    _lifetimeDisposable.Add(
        _needs->mIncomeBoostSources.BoostSourceRegistered.Subscribe([this](const auto& source) { Register(source); }));
    _lifetimeDisposable.Add(
        _needs->mIncomeBoostSources.BoostSourceDisposed.Subscribe([this](const auto& source) { Remove(source); }));
    _lifetimeDisposable.Add(_needs->incomeBoosts.IncomeMultiplier().Subscribe([this](float) { ShowSum(); }));
}

void MoneyUIInfoPanel::Register(const MIncomeBoostSources::Source& source) {
    const auto& listed = _needs->mIncomeBoostSources.BoostSources(); // one that only prolongs another isn't
    const bool isShown = std::ranges::any_of(_buffPreviews, [&](const auto* row) { return row->Source() == source; });
    if (isShown || std::ranges::count(listed, source) == 0) return;
    IncomeBuffPreview& row =
        _needs->mPool.Get(_buffPreviewTemplate, {.parent = _previewParent.Get(), .localScale = Vec3(1)});
    row.Init(source);
    std::vector<IncomeBuffPreview*> rows = std::exchange(_buffPreviews, {});
    rows.push_back(&row);
    for (IncomeBuffPreview* it : rows)
        _buffPreviews.insert(std::ranges::upper_bound(_buffPreviews, StrengthOf(it), std::greater(), StrengthOf), it);
    for (std::size_t i = 0; i < _buffPreviews.size(); ++i) _buffPreviews[i]->Owner().SetPlaceAmongSiblings(i);
    ShowSum();
}

void MoneyUIInfoPanel::Remove(const MIncomeBoostSources::Source& source) {
    const auto row = std::ranges::find_if(_buffPreviews, [&](const auto* r) { return r->Source() == source; });
    if (row != _buffPreviews.end()) {
        (*row)->ReturnToPool();
        _buffPreviews.erase(row);
    } else {
        spdlog::error("the boost '{}' ends, but isn't on the list under the money", source ? source->Description : "");
    }
    ShowSum();
}

void MoneyUIInfoPanel::ShowSum() const {
    const bool areThere = !_buffPreviews.empty();
    _incomeStats->SetActive(areThere);
    _previewParent->SetActive(areThere);
    _inactiveLabel->SetActive(!areThere);
    _timesHint->SetActive(
        std::ranges::any_of(_buffPreviews, [](const auto* r) { return r->Source()->Duration != nullptr; }));
    _multiplier->SetText("x" + IntFormatted(_needs->incomeBoosts.IncomeMultiplier().Get()));
}

void MoneyUIInfoPanel::Open() {
    if (std::exchange(_opened, true)) return;
    _openedAt = _needs->clock.UnscaledTime();
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    for (const TipController* tips : Owner().FindAbove<Window>()->Owner().FindAllBelow<TipController>())
        tips->OnClosed(); // it lies in their place
    _needs->tweens.Kill(Owner());
    _unitsHint->SetActive(_needs->levelStats.Money.Get() >= UnitsShownFrom);
    Owner().SetActive(true);
    _needs->tweens.Scale(Owner(), Vec3(1), 0.2).From(Vec3(Small)).With(Ease::OutSine);
}

void MoneyUIInfoPanel::Update() {
    for (const IncomeBuffPreview* row : _buffPreviews) row->UpdateNumbers();
    const bool isReleased =
        std::ranges::any_of(_needs->fingers.All(), [](const auto& f) { return f.phase == Fingers::Phase::Ended; });
    if (isReleased && _needs->clock.UnscaledTime() - _openedAt > SameTouch) Close();
}

void MoneyUIInfoPanel::Disable() {
    Owner().SetActive(false);
    if (std::exchange(_opened, false)) Closed.Raise();
}

void MoneyUIInfoPanel::Close() {
    if (!std::exchange(_opened, false)) return;
    _needs->tweens.Kill(Owner());
    _needs->tweens.Scale(Owner(), Vec3(Small), 0.1).With(Ease::InSine).Then([this] { Owner().SetActive(false); });
    Closed.Raise();
}
