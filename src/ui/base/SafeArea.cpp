/*
 * Fits a panel's anchors to the free area that SafeAreaHelper works out, once on waking and again
 * at each change it signals.
 */
#include "ui/base/SafeArea.h"

#include <spdlog/spdlog.h>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "ui/base/SafeAreaHelper.h"

static const ContentKind<SafeArea> safeAreaKind;

void SafeArea::Wake() {
    // Checked before subscribing, since UpdateSafeArea uses the Rect without asking whether it is
    // there.
    if (!Owner().Find<Rect>()) {
        spdlog::error("can't keep this in the safe area, as it has no Rect, and so it goes: {}", Owner().name);
        return Owner().Destroy();
    }
    _lifetime.Add(_needs->safeAreaHelper.OnSafeAreaUpdated.Subscribe([this] { UpdateSafeArea(); }));
    UpdateSafeArea();
}

void SafeArea::UpdateSafeArea() {
    auto* panel = Owner().Find<Rect>();
    const SafeAreaHelper::Area area = _needs->safeAreaHelper.FreeArea();
    // UpdatedSafeArea is raised after this, so listeners find the new anchors.
    panel->SetAnchors({_onlyTopEdge ? panel->GetAnchors().low : area.low, area.high});
    UpdatedSafeArea.Raise();
}
