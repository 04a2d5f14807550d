#include "economy/money/IncomeBuffPreview.h"

#include <boost/describe/enum_to_string.hpp>

#include "core/texts/IntFormatted.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "outfits/inventory/OutfitBoostSource.h"
#include "outfits/items/OutfitItem.h"

static const ContentKind<IncomeBuffPreview> incomeBuffPreviewKind;

static constexpr float PreviewedFrom = 1.01f;

void IncomeBuffPreview::Init(MIncomeBoostSources::Source source) {
    _source = std::move(source);
    if (const auto* outfit = dynamic_cast<const OutfitBoostSource*>(_source.get())) return ShowOutfit(*outfit);
    if (!_source->Icon.empty()) _preview->SetIcon(_source->Icon);
    _description->SetTerm(_source->Description);
    _timer->SetActive(static_cast<bool>(_source->Duration));
    UpdateTimer();
    _pooledDisposable.Add(_source->Multiplier.Subscribe([this](float multiplier) { UpdateVisual(multiplier); }));
}

// It adds to what others multiply.
void IncomeBuffPreview::ShowOutfit(const OutfitBoostSource& outfit) {
    Owner().SetActive(true);
    _timer->SetActive(false);
    _preview->SetModel(outfit.Icon);
    if (outfit.IsSetBuff)
        _description->SetText(_needs->texts.Get(
            "{0} Set", _needs->texts.Get(boost::describe::enum_to_string(outfit.Item->Rarity(), ""))));
    else
        _description->SetTerm(boost::describe::enum_to_string(outfit.Item->Set(), ""));
    _pooledDisposable.Add(outfit.Item->Data.Level.Subscribe(
        [this, &outfit](int) { _multiplier->SetText("+" + IntFormatted(outfit.Percentage()) + "%"); }));
}

void IncomeBuffPreview::UpdateVisual(float multiplier) const {
    Owner().SetActive(multiplier > PreviewedFrom);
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
