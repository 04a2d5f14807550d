#pragma once
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class BossFightConfig;
class Button;
class GemsUI;
class IdleCurrencyController;
class IdleRunningProgress;
class Image;
class InvestCoinsUI;
class Label;
class MAudio;
class MetaInventory;
class MouseClickableObject;
class MouseClickableRaycaster;
class Rect;
class ResearchAttemptController;
class UIClickableZone;

// A building of the city and its name on the screen. Both can be tapped.
struct CityObjectData {
    Ref<MouseClickableObject> Building;
    Ref<Rect> UIRect;
    Ref<Object> closedName; // as long as nobody can go there
    Ref<Object> notifier;   // something can be done there
    Ref<Object> alive;      // in the city, seen at the same time

    bool isInteractable = true; // lessons open one after the other
};
BOOST_DESCRIBE_STRUCT(CityObjectData, (), (Building, UIRect, closedName, notifier, alive))

// What stands over the city: where the player can go from there, and what waits for him.
class MetaMainScreen : public Window, public IAnimatorTarget, public IMovablePointOwner {
public:
    using Super = Window;
    CityObjectData _researchBuildingData, _bankBuildingData, _inventoryBuildingData;
    Ref<Label> _runLabel;
    Ref<Image> _whoWaits; // at the end of the run
    Ref<Button> _exitButton;
    Ref<Rect> _movablePoint;
    Ref<InvestCoinsUI> _investCoinsUI;
    Ref<::GemsUI> _gemsUI;
    Ref<MouseClickableRaycaster> _raycaster;

    Signal<> MetaInventoryClicked, InvestorClicked, Exited, ResearchClicked;
    Reactive<bool> IsExitLocked{false};

    // By lessons. What can't be used meanwhile isn't offered either.
    void SwitchBuildingInteractableTo(CityObjectData& building, bool isInteractable);
    void SwitchBuildingLocked(bool isLocked) { Switch(_isBuildingsLocked, isLocked); }
    void SwitchResearchLocked(bool isLocked) { Switch(_isResearchLocked, isLocked); }
    void SwitchRunningLocked(bool isLocked) { Switch(_isRunningLocked, isLocked); }
    bool IsLessonOn() const { return _isBuildingsLocked || _isResearchLocked || _isRunningLocked; }
    const Rect& CloseButtonRect() const;

    Rect* InvestCoinTarget() override;
    Rect* GemsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    Rect& MovablePoint() override { return *_movablePoint; }

    WindowType _windowType() const override { return {"MetaMainScreen"}; }
    void Wake() override;

private:
    void SubscribeEvents() override;
    void Connect(const CityObjectData& building, const Signal<>& clicked);
    void Bounce(const CityObjectData& building);
    void Switch(bool& lock, bool isLocked);
    void ShowWhatIsOpen() const;

    friend Container;
    struct Needs {
        const MetaInventory& metaInventory;
        const IdleCurrencyController& idleCurrencyController;
        const ResearchAttemptController& researchAttemptController;
        const IdleRunningProgress& idleRunningProgress;
        const BossFightConfig& bossFightConfig;
        UIClickableZone& uIClickableZone;
        MAudio& mAudio;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    bool _isBuildingsLocked = false, _isResearchLocked = false, _isRunningLocked = false;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(MetaMainScreen, (),
                      (_researchBuildingData, _bankBuildingData, _inventoryBuildingData, _runLabel, _whoWaits,
                       _exitButton, _movablePoint, _investCoinsUI, _gemsUI, _raycaster))
