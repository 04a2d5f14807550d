#include "economy/money/IncomeBuffPreview.h"

#include "core/texts/IntFormatted.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"

static const ContentKind<IncomeBuffPreview> incomeBuffPreviewKind;

static constexpr float ShownFrom = 1.01f;

void IncomeBuffPreview::Init(MIncomeBoostSources::Source source) {
    _source = std::move(source);
    if (!_source->Icon.empty()) _preview->SetIcon(_source->Icon);
    _description->SetTerm(_source->Description);
    _timer->SetActive(static_cast<bool>(_source->Duration));
    UpdateTimer();
    _pooledDisposable.Add(_source->Multiplier.Subscribe([this](float multiplier) { UpdateVisual(multiplier); }));
}

void IncomeBuffPreview::UpdateVisual(float multiplier) const {
    Owner().SetActive(multiplier > ShownFrom);
    _multiplier->SetText("x" + IntFormatted(multiplier));
}

void IncomeBuffPreview::UpdateTimer() const {
    if (_source->Duration) _duration->SetText(FormatTimeMMSS(_source->Duration()));
}

void IncomeBuffPreview::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _pooledDisposable.Clear();
    _source = nullptr;
}
