#pragma once
#include "engine/content/Templates.h"
#include "park/buildings/UIBuildingWindow.h"

class BuildingPurchases;
class BuyButton;
class Label;
class MPool;
class UIArrow;

// Sells a building that isn't there yet.
class UIBuildingUnlockWindow : public UIBuildingWindow {
public:
    using Super = UIBuildingWindow;
    Ref<BuyButton> _unlockButton;
    Ref<Label> _caption;
    Ref<Object> _arrowParent;
    TemplateOf<UIArrow> _arrowTemplate; // shows a new player where to tap

    WindowType _windowType() const override { return {"BuildingUnlockWindow"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void SubscribeEvents() override;

    friend Container;
    struct Needs {
        const BuildingPurchases& buildingPurchases;
        MPool& mPool;
        MVibration& mVibration;
    };
    Given<Needs> _needs;
    UIArrow* _arrow = nullptr; // shown now
};
BOOST_DESCRIBE_STRUCT(UIBuildingUnlockWindow, (UIBuildingWindow),
                      (_unlockButton, _caption, _arrowParent, _arrowTemplate))
