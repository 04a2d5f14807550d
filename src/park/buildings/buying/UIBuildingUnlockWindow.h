/*
 * Extends UIBuildingWindow with what a first purchase needs: a button and a caption from the
 * content, and the purchase and vibration services through Needs.
 */
#pragma once
#include "park/buildings/UIBuildingWindow.h"

class BuildingPurchases;
class BuyButton;
class Label;

// Unlocks a building: sells one that isn't there yet.
class UIBuildingUnlockWindow : public UIBuildingWindow {
public:
    using Super = UIBuildingWindow;
    // Gets its cost and callback at each opening, from the Building of that moment.
    Ref<BuyButton> _unlockButton;
    Ref<Label> _caption;

    WindowType _windowType() const override { return {"BuildingUnlockWindow"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void SubscribeEvents() override;

    friend Container;
    struct Needs {
        const BuildingPurchases& buildingPurchases;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(UIBuildingUnlockWindow, (UIBuildingWindow), (_unlockButton, _caption))
