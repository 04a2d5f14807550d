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
    if (const auto* outfit = dynamic_cast<const OutfitBoostSource*>(_source.get()))
        _description->SetText(NameOf(*outfit));
    else
        _description->SetTerm(_source->Description);
    _timer->SetActive(static_cast<bool>(_source->Duration));
    UpdateNumbers();
    if (_source->Percentage) {
        Owner().SetActive(true);
        return _preview->SetModel(_source->Icon);
    }
    _preview->SetIcon(_source->Icon.empty() ? "Coin" : _source->Icon); // not what the row showed before
    _pooledDisposable.Add(_source->Multiplier.Subscribe([this](float multiplier) { UpdateVisual(multiplier); }));
}

std::string IncomeBuffPreview::NameOf(const OutfitBoostSource& outfit) const {
    const auto nameOf = [this](auto kind) { return _needs->texts.Get(boost::describe::enum_to_string(kind, "")); };
    return outfit.IsSetBuff ? _needs->texts.Get("{0} Set", nameOf(outfit.Item->Rarity())) : nameOf(outfit.Item->Set());
}

void IncomeBuffPreview::UpdateVisual(float multiplier) const {
    Owner().SetActive(multiplier > PreviewedFrom);
    _multiplier->SetText("x" + IntFormatted(multiplier));
}

void IncomeBuffPreview::UpdateNumbers() const {
    if (_source->Percentage) _multiplier->SetText("+" + IntFormatted(_source->Percentage()) + "%");
    if (_source->Duration) _duration->SetText(FormatTimeMMSS(_source->Duration()));
}

void IncomeBuffPreview::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _pooledDisposable.Clear();
    _source = nullptr;
}
