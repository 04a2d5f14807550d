#pragma once
#include "engine/content/Templates.h"
#include "engine/reactive/Reactive.h"
#include "engine/reactive/Subscription.h"
#include "engine/world/physics/Collider.h"
#include "park/buildings/marks/BuildingMark.h"
#include "ui/elements/PopupAlignmentSetter.h"

class BuildingComponent;
class Clock;
class MAudio;
class MUI;
class MVibration;
class ParkMarks;
class UIClickableZone;
class UIBuildingWindow;
struct LevelStats;

// What a player taps to build something or to make it better: the whole building. A mark shows over it while there is
// enough money.
class BuildingUI : public Component {
public:
    Ref<Object> _popupPivot;           // its window points there; at the top of the building when left out
    Ref<Object> _iconParent;           // its mark hangs there; where the window points when left out
    Ref<SphereCollider> _iconCollider; // what a finger hits of the mark; left out, the mark itself
    Alignment _popupAlignment = Alignment::TopCenter;
    TemplateOf<BuildingMark> _icon;
    float _highestTap = 100; // units: above that a finger means what stands behind it

    void Wake() override;
    void SwitchOn(); // can be tapped
    void SwitchOff();
    void LockIcon(bool state); // it stays hidden while it is locked
    void ForceOpenPopup();
    void OnPointerUp(bool shouldBounce); // opens its window, or closes it
    bool CanShow() const;
    int HeldPurchases() const; // that its window's button has made since it is held down; 0: it was only tapped
    Vec3 TopOfBuilding();      // in the park

    UIBuildingWindow* Popup = nullptr; // from Init on

protected:
    void Init(BuildingComponent& building, const Reactive<bool>& buildingCondition);
    virtual UIBuildingWindow& TakeWindow(MUI& ui) const = 0;
    virtual std::string CostText(double) const { return {}; }

    Subscriptions _lifetimeDisposables;

private:
    void OnWindowClosed();
    void UpdateIconVisibility();
    void ShowIcon(bool on);
    void MeasureIfChanged();
    void Measure();
    Task<> MeasureNowAndOnceItStands();

    friend Container;
    struct Needs {
        MUI& mUI;
        MAudio& mAudio;
        MVibration& mVibration;
        LevelStats& levelStats;
        const Clock& clock;
        Templates& templates;
        ParkMarks& parkMarks;
        const UIClickableZone& uIClickableZone;
    };
    Given<Needs> _needs;

    BuildingComponent* _building = nullptr;
    const Reactive<bool>* _buildingCondition = nullptr;
    BuildingMark* _shownIcon = nullptr;
    bool _iconLocked = false, _iconShown = false, _popupOpened = false, _mustMeasure = false;
    bool _wasOpenWhenPressed = false; // its window
    bool _pointsAtTop = false;
    Subscriptions _whileOn;
};
BOOST_DESCRIBE_STRUCT(BuildingUI, (), (_popupPivot, _iconParent, _iconCollider, _popupAlignment, _icon, _highestTap))
