/*
 * Sells the unlocking of a building through one button. Opening gives the button the price and a
 * callback to Unlock; its Bought signal makes the phone vibrate and closes the window, which
 * closes the button as well.
 */
#include "park/buildings/buying/UIBuildingUnlockWindow.h"

#include <boost/describe/enum_to_string.hpp>

#include "core/audio/MVibration.h"
#include "economy/buying/BuyButton.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/buildings/BuildingComponent.h"
#include "park/buildings/buying/BuildingPurchases.h"

static const ContentKind<UIBuildingUnlockWindow> uIBuildingUnlockWindowKind;

void UIBuildingUnlockWindow::OnOpened() {
    UIBuildingWindow::OnOpened();
    // The enum's own name is the term, so renaming a StationType value changes it; a value without
    // a description gives an empty term.
    _caption->SetTerm(boost::describe::enum_to_string(Building->StationType(), ""));
    _unlockButton->OnOpened(Building->NextUpgradeCost(),
                            [this] { return _needs->buildingPurchases.Unlock(*Building); });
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
}
