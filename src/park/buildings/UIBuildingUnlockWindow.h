/*
 * Adds a buy button and a caption to the building window, with its own steps on opening and
 * closing; placing, camera room and fades come from the base.
 */
#pragma once
#include "park/buildings/UIBuildingWindow.h"

class BuyButton;
class Label;

// Sells a building that isn't there yet.
class UIBuildingUnlockWindow : public UIBuildingWindow {
public:
    Ref<BuyButton> _unlockButton;
    Ref<Label> _caption;

    WindowType _windowType() const override { return {"BuildingUnlockWindow"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void SubscribeEvents() override;
    void Unlock();
};
BOOST_DESCRIBE_STRUCT(UIBuildingUnlockWindow, (UIBuildingWindow), (_unlockButton, _caption))
