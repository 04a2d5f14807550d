/*
 * Declares the window that is open during a run and hands its parts to the code that drives them.
 * It serves as the target for flying currency and as the owner of a movable point, so others can
 * aim at its widgets without knowing the layout. The exit passes through one flag, set by
 * SetExitLocked and read by CloseByButton.
 */
#pragma once
#include "engine/content/Templates.h"
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class Button;
class CanvasGroup;
class CurrencyUIAnimator;
class IdleRunningAccelerationButton;
class IdleRunningProgress;
class InvestCoinsUI;
class Label;
class MetaBubbleController;
class MoneyUI;
class MPool;
class PooledBehaviour;
class Texts;

// Over the street while the player runs.
class IdleRunningScreen : public Window, public IAnimatorTarget, public IMovablePointOwner {
public:
    using Super = Window;
    Ref<CanvasGroup> _mainCG;
    Ref<Button> _openCurrencyButton;
    Ref<IdleRunningAccelerationButton> _accelerationButton;
    Ref<Label> _levelDescription;
    Ref<CurrencyUIAnimator> _uiAnimator;
    Ref<Rect> _particlePoint, _movablePoint;
    TemplateOf<PooledBehaviour> _particle; // an amount that rises; its Text has it
    Ref<MoneyUI> _moneyUI;
    Ref<InvestCoinsUI> _investCoinUI;
    Ref<MetaBubbleController> _metaBubbleController;
    Ref<Object> _leave;

    // Raised by CloseByButton while the exit is free. The window doesn't close itself there; that
    // is left to whoever listens.
    Signal<> Exited;

    // These accessors dereference their Ref, so the field has to be set before they are called.
    CurrencyUIAnimator& UIAnimator() const { return *_uiAnimator; }
    IdleRunningAccelerationButton& AccelerationButton() const { return *_accelerationButton; }
    MetaBubbleController& BubbleController() const { return *_metaBubbleController; }
    Button& OpenCurrencyButton() const { return *_openCurrencyButton; }
    void SetExitLocked(bool isLocked); // by a lesson; the cross isn't there meanwhile
    void ShowParticle(Vec2 onScreen, double reward);
    // Gives back the running fade of the whole group, so that the caller can chain on its end.
    Tween AnimateHiding(double duration);

    WindowType _windowType() const override { return {"IdleRunningScreen"}; }
    Rect* InvestCoinTarget() override;
    Rect* MoneyTarget() override;
    Rect& MovablePoint() override { return *_movablePoint; }
    void CloseByButton() override;

private:
    void OnOpened() override;

    friend Container;
    struct Needs {
        const IdleRunningProgress& idleRunningProgress;
        MPool& mPool;
        Tweens& tweens;
        Texts& texts;
    };
    Given<Needs> _needs;
    // Kept in step with _leave by SetExitLocked; change both together, or the cross and the close
    // request disagree.
    bool _canExit = true;
};
BOOST_DESCRIBE_STRUCT(IdleRunningScreen, (),
                      (_mainCG, _openCurrencyButton, _accelerationButton, _levelDescription, _uiAnimator,
                       _particlePoint, _movablePoint, _particle, _moneyUI, _investCoinUI, _metaBubbleController,
                       _leave))
