#include "rewards/travelbox/window/TravelBoxInfoPopup.h"

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/LayoutGroup.h"
#include "engine/widgets/ScrollView.h"
#include "rewards/travelbox/TravelBox.h"
#include "rewards/travelbox/window/TravelBoxInfoLine.h"
#include "ui/base/BaseUI.h"

static const ContentKind<TravelBoxInfoPopup> travelBoxInfoPopupKind;

void TravelBoxInfoPopup::Show(BaseUI& ui, const TravelBox& travelBox) {
    auto& popup = ui.GetWindow<TravelBoxInfoPopup>();
    if (popup.IsOpened.Get()) return;
    ui.ShowWindowByFade<TravelBoxInfoPopup>();
    popup.Init(travelBox);
}

void TravelBoxInfoPopup::Init(const TravelBox& travelBox) {
    const auto& boxes = travelBox.Boxes();
    const std::size_t current = travelBox.CurrentLevel();
    for (std::size_t i = 0; i < TravelBox::Levels; ++i) {
        auto& line = _needs->mPool.Get(_line, {.parent = &_linesParent->Owner(), .localScale = Vec3(1)});
        line.Owner().SetPlaceAmongSiblings(i); // the pool hands them out in any order
        line.Populate(*boxes[i], i + 1, i == current, true);
        _lines.emplace_back(line);
    }
    _linesParent->Rebuild();
    _scroll->Stop();
    _scroll->SetNormalizedPosition(1 - static_cast<float>(current) / static_cast<float>(TravelBox::Levels - 1));
}

void TravelBoxInfoPopup::OnClosed() {
    Window::OnClosed();
    for (const auto& line : std::exchange(_lines, {}))
        if (line) line->ReturnToPool();
}
