#pragma once
#include <vector>

#include "core/audio/AudioConfig.h"
#include "engine/content/Templates.h"
#include "engine/motion/Curve.h"
#include "ui/base/Window.h"

class Button;
class CanvasGroup;
class Graphic;
class Label;
class MAudio;
class MPool;
class PooledBehaviour;
class SparkleBurst;
class WheelLamp;
class WheelSegment;

// The wheel of fortune of the claw machine: each key opens a field of it, and one spin decides. It only shows what the
// visit decides.
class CandyShopWheelUI : public Window {
public:
    using Super = Window;
    static constexpr int SegmentCount = 10;
    static constexpr double SpinTime = 3.3; // seconds

    Ref<Object> _rotatingPivot, _arrow;
    std::vector<Ref<WheelLamp>> _lamps; // round the rim
    std::vector<Ref<WheelSegment>> _segments;
    Ref<Button> _unlockButton, _spinButton;
    Ref<Label> _keyAmount;
    int _spinCount = 4; // whole turns of each spin
    Ref<CanvasGroup> _mainCG;
    std::vector<Ref<Object>> _poppingUp; // as the window comes, one after the other
    Ref<Object> _startFlightPoint;       // of keys
    TemplateOf<PooledBehaviour> _keyPrefab;
    Ref<Object> _animationRoot; // they fly in it
    Curve _spinEase;            // how much of the way it has turned
    Curve _arrowAngleFunction;  // from one field to the next: how far the pointer gives way
    SoundSettings _click;       // of the pointer, at each field
    Ref<SparkleBurst> _ticks;   // there
    Ref<SparkleBurst> _sparks;  // at the pointer, when the wheel wins
    Ref<Object> _won, _lost;    // light the field there

    Button& UnlockButton() const { return *_unlockButton; }
    Button& SpinButton() const { return *_spinButton; }

    void UpdateKeyAmount(int amount) const;
    void UnlockSegmentImmediate(int index) const;
    Tween UnlockSegment(int index); // a key flies there and opens it
    void LockButtons() const { SetButtons(false); }
    void UnlockButtons() const { SetButtons(true); }
    void SwitchToSpin() const;
    Task<> Spin(int targetSegment);

    static float ArrowPart(float wheelAngle); // of the way from one field to the next, at that angle of the wheel

    WindowType _windowType() const override { return {"CandyShopWheelUI"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void FadeIn() override;
    Tween FadeOut() override;
    void SetButtons(bool on) const;
    void TurnTo(float angle) const;
    void SpinTo(float angle);
    void StopAt(WheelSegment& segment) const;
    Task<> IdleLamps();
    Task<> RunLamps();
    void StartLamps(Task<> lamps);

    friend Container;
    struct Needs {
        MPool& mPool;
        MAudio& mAudio;
    };
    Given<Needs> _needs;
    CancelSource _lampsLife;
    std::vector<Ref<PooledBehaviour>> _keys; // that flew since it opened
    float _spinAngle = 0;                    // degrees
};
BOOST_DESCRIBE_STRUCT(CandyShopWheelUI, (),
                      (_rotatingPivot, _arrow, _lamps, _segments, _unlockButton, _spinButton, _keyAmount, _spinCount,
                       _mainCG, _poppingUp, _startFlightPoint, _keyPrefab, _animationRoot, _spinEase,
                       _arrowAngleFunction, _click, _ticks, _sparks, _won, _lost))
