/*
 * Shows the wheel that keys open and that decides about the super game. The window opens with its
 * segments closed and its buttons locked; its user then opens segments, switches to the spin
 * button and waits for Spin. Where it stops is given from outside: the wheel only plays the way
 * there and shows whether that segment is open. The lamps run as a separate task, replaced
 * whenever their pattern changes.
 */
#include "candyshop/machine/wheel/CandyShopWheelUI.h"

#include <fmt/format.h>

#include <cmath>
#include <utility>

#include "candyshop/machine/wheel/WheelLamp.h"
#include "candyshop/machine/wheel/WheelSegment.h"
#include "core/audio/MAudio.h"
#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Numbers.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<CandyShopWheelUI> candyShopWheelUIKind;

static constexpr float Segment = 360.f / CandyShopWheelUI::SegmentCount; // degrees

void CandyShopWheelUI::OnOpened() {
    Window::OnOpened();
    _unlockButton->Owner().SetActive(true);
    _spinButton->Owner().SetActive(false);
    for (const auto& light : {_won, _lost}) light->SetActive(false);
    // Closes every segment again, so the ones that are open from the start must be unlocked after
    // the opening.
    for (const auto& segment : _segments) segment->Switch(true);
    for (const auto& lamp : _lamps) lamp->Switch(false);
    _mainCG->_alpha = 1;
    TurnTo(0);
    LockButtons();
}

void CandyShopWheelUI::FadeIn() {
    static constexpr double Fade = 0.3, FirstDelay = 0.2, Between = 0.15, Pop = 0.4, LampsAppear = 0.65,
                            LampsOn = 1; // seconds
    FadeTo(Moving(), *_mainCG, 1, Fade).From(0).With(Ease::Linear);
    double delay = FirstDelay;
    for (const auto& part : _poppingUp) {
        Moving().Scale(*part, Vec3(1), Pop).From(Vec3(0)).With(Ease::OutBack).After(delay);
        delay += Between;
    }
    for (const auto& lamp : _lamps) lamp->AnimateAppear(LampsAppear, LampsOn - LampsAppear);
    // The loop adds one pause too many, which is taken off again. With 4 parts the delay ends at
    // 0.8, the last part starts at 0.65 and is full size at 1.05, when the buttons unlock.
    Moving().Wait(delay + Pop - Between).Then([this] { UnlockButtons(); }).On(*this).While(WhileActive());
    Moving().Wait(LampsOn).Then([this] { StartLamps(IdleLamps()); }).On(*this).While(WhileActive());
}

Tween CandyShopWheelUI::FadeOut() { return FadeTo(Moving(), *_mainCG, 0, 0.4).With(Ease::Linear); }

void CandyShopWheelUI::OnClosed() {
    Window::OnClosed();
    _lampsLife.Cancel();
    for (const auto& key : _keys)
        if (key) key->ReturnToPool();
    _keys.clear();
    // The window may close while parts still pop up. Their motion is stopped and their size
    // restored, so none stays half grown.
    for (const auto& part : _poppingUp) {
        Moving().Kill(*part);
        part->SetLocalScale(Vec3(1));
    }
    Moving().Kill(*_mainCG);
}

void CandyShopWheelUI::SetButtons(bool on) const {
    _unlockButton->SetInteractable(on);
    _spinButton->SetInteractable(on);
}

void CandyShopWheelUI::UpdateKeyAmount(int amount) const { _keyAmount->SetText(fmt::format("x{}", amount)); }

void CandyShopWheelUI::UnlockSegmentImmediate(int index) const {
    _segments[static_cast<std::size_t>(index)]->Switch(false);
}

void CandyShopWheelUI::SwitchToSpin() const {
    _unlockButton->Owner().SetActive(false);
    _spinButton->Owner().SetActive(true);
}

// Sends a key from the start point to the segment's lock and then opens the segment. The returned
// tween covers all of it, about 1.02 seconds of flight and then the unlocking, so a caller can
// wait for the whole.
Tween CandyShopWheelUI::UnlockSegment(int index) {
    static constexpr double Rise = 4 / 15., Rest = 4 / 45., Flight = 2 / 3.; // seconds
    WheelSegment& segment = *_segments[static_cast<std::size_t>(index)];
    PooledBehaviour& key = _needs->mPool.Get(_keyPrefab, {.parent = _animationRoot.Get(), .localScale = Vec3(0)});
    _keys.emplace_back(key);
    Object& icon = key.Owner();
    icon.SetPosition(_startFlightPoint->Position());
    // Keys for odd segments swing out to the right, for even ones to the left.
    const Vec3 lifted = icon.LocalPosition() + Vec3(index % 2 ? 70 : -70, 90, 0);
    return Moving()
        .InOrder()
        .Append(Moving().Scale(icon, Vec3(1.4f), Rise).With(Ease::Linear))
        .Join(Moving().Move(icon, lifted, Rise).With(Ease::InOutSine))
        .Pause(Rest)
        .Append(Moving().MoveInWorld(icon, segment.Lock().Position(), Flight).With(Ease::InOutCubic))
        .Join(Moving().Scale(icon, Vec3(1), Flight).With(Ease::InExpo))
        .Call([this, &icon] {
            // The key is only shrunk out of sight here. It goes back to the pool in OnClosed,
            // together with the others.
            icon.SetLocalScale(Vec3(0));
            _needs->mAudio.PlaySound(AudioEvent::GemPanel);
        })
        .Append(segment.AnimateUnlocking())
        .On(*this);
}

float CandyShopWheelUI::ArrowPart(float wheelAngle) {
    static constexpr float Reach = 22.5f; // degrees to both sides of the middle of a field
    const float middle = std::nearbyint(wheelAngle / Segment) * Segment;
    // Gives the place around the nearest middle as a part of 45 degrees: 0.5 is the middle itself,
    // and 9 degrees past it gives 31.5 / 45 = 0.7.
    return Remap(wheelAngle, middle - Reach, middle + Reach, 0, 1);
}

void CandyShopWheelUI::TurnTo(float angle) const {
    static constexpr float Deflection = -30; // degrees
    _rotatingPivot->SetLocalRotation(Turned({0, 0, angle}));
    const float part = ArrowPart(std::fmod(angle, 360.f));
    _arrow->SetLocalRotation(Turned({0, 0, _arrowAngleFunction.At(part) * Deflection}));
}

void CandyShopWheelUI::SpinTo(float angle) {
    const auto passed = [](float turned) { return std::floor(turned / Segment + 0.5f); }; // fields
    // The half shifts the count so that it changes on the border between two fields, not in their
    // middles. The exchange stores the new angle while the old one is compared. Several borders
    // passed in one frame make a single click.
    if (passed(angle) != passed(std::exchange(_spinAngle, angle))) {
        _needs->mAudio.PlaySound(_click);
        _ticks->Play();
    }
    TurnTo(angle);
}

void CandyShopWheelUI::StopAt(WheelSegment& segment) const {
    if (!segment.IsOpen()) {
        _lost->SetActive(true);
        PunchTurn(Moving(), *_lost, 9, 0.6, 6); // the pointer rattles at it
        return;
    }
    segment.Cheer();
    _won->SetActive(true);
    _sparks->Play();
}

Task<> CandyShopWheelUI::Spin(int targetSegment) {
    _spinAngle = 0;
    // Segment 0 is under the pointer at angle 0, so each further index adds one segment's width to
    // the whole rounds.
    const float way = static_cast<float>(targetSegment) * Segment + static_cast<float>(_spinCount) * 360;
    StartLamps(RunLamps());
    WheelSegment& segment = *_segments[static_cast<std::size_t>(targetSegment)];
    const auto turn = [this, way, &segment, turns = true](float part) mutable {
        const float turned = _spinEase.At(part);
        SpinTo(turned * way);
        // The result shows when the wheel has all but stopped, without waiting for the last
        // creeping bit. The flag lets it happen once, although later frames pass the test too. The
        // curve must rise above 0.999, or no result would show.
        if (turned > 0.999f && std::exchange(turns, false)) StopAt(segment);
    };
    const Tween turning = Moving().Value(0, 1, SpinTime, turn);
    // Linear, because _spinEase already shapes the speed; another ease would be added on top of
    // it.
    co_await turning.With(Ease::Linear).On(*this);
    StartLamps(IdleLamps());
}

void CandyShopWheelUI::StartLamps(Task<> lamps) {
    // The former pattern has to stop first, as both would switch the same lamps. The new source
    // still ends with the window's active time.
    _lampsLife.Cancel();
    _lampsLife = CancelSource(WhileActive());
    In().tasks.Start("lamps", _lampsLife.Token(), std::move(lamps));
}

Task<> CandyShopWheelUI::IdleLamps() {
    for (bool even = true;; even = !even) {
        for (std::size_t i = 0; i < _lamps.size(); ++i) _lamps[i]->Switch((i % 2 == 0) == even);
        co_await Seconds{0.5};
    }
}

// One light runs round against the wheel.
Task<> CandyShopWheelUI::RunLamps() {
    // Starts at the last lamp and steps down, one every 0.05 seconds: 20 lamps would take a second
    // for a round.
    for (std::size_t lit = _lamps.size() - 1;; lit = MoveIndexBack(_lamps, lit)) {
        for (std::size_t i = 0; i < _lamps.size(); ++i) _lamps[i]->Switch(i == lit);
        co_await Seconds{0.05};
    }
}
