#include "park/buildings/buying/UIBuildingUnlockWindow.h"

#include <boost/describe/enum_to_string.hpp>
#include <utility>

#include "core/audio/MVibration.h"
#include "core/pool/MPool.h"
#include "economy/buying/BuyButton.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"
#include "ui/elements/UIArrow.h"

static const ContentKind<UIBuildingUnlockWindow> uIBuildingUnlockWindowKind;

void UIBuildingUnlockWindow::OnOpened() {
    UIBuildingWindow::OnOpened();
    _caption->SetTerm(boost::describe::enum_to_string(Building->StationType(), ""));
    _unlockButton->OnOpened(Building->NextUpgradeCost(),
                            [this] { return _needs->buildingPurchases.Unlock(*Building); });
    if (Building->NextUpgradeCost() > 0) return; // only the very first ones cost nothing
    _arrow = &_needs->mPool.Get(_arrowTemplate, {.parent = _arrowParent.Get(), .localPosition = Vec3(0)});
}

void UIBuildingUnlockWindow::SubscribeEvents() {
    _openedDisposable.Add(_unlockButton->Bought.Subscribe([this] {
        _needs->mVibration.VibrateHaptic(HapticPreset::Success);
        KeepInSight();
        Close();
    }));
}

void UIBuildingUnlockWindow::OnClosed() {
    UIBuildingWindow::OnClosed();
    _unlockButton->OnClosed();
    if (UIArrow* arrow = std::exchange(_arrow, nullptr)) arrow->ReturnToPool();
}
