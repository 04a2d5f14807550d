#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/widgets/WidgetTouches.h"

class Fingers;
class PhaseList;

struct PointerEvent {
    Vec2 position;                               // pixels from the lower left corner of the screen
    Vec2 delta{0};                               // since the last one
    std::shared_ptr<PressedInPark> pressed = {}; // as it comes down: by the quick taps that it may follow
    bool isPinch = false;                        // as it goes: it is no tap
};

// The screen behind all windows: it hears of the touches that no window took.
class UIClickableZone : public Component {
public:
    static constexpr bool IsPerScene = true;

    Signal<PointerEvent> EventPointerDown, EventPointerUp;
    Signal<PointerEvent> EventPointerMoved; // each step while it is pressed, moving or not
    Signal<float> WheelTurned;              // notches of a mouse's wheel
    Signal<> SwitchedOff;                   // with the park: what was pressed isn't any more

    // The park can't be touched for as long as somebody keeps what this returns.
    [[nodiscard]] std::shared_ptr<void> Lock();
    bool IsUnlocked() const { return _lock.expired(); }
    std::optional<Vec2> PressedAt() const { return _downed ? std::optional(_position) : std::nullopt; } // now

    void Construct(PhaseList& phases, const Fingers& fingers, const WidgetTouches& touches);
    static constexpr auto Inject = &UIClickableZone::Construct;

    void Take(const std::vector<ParkTouch>& notTakenByWindows);
    void OnPointerDown(const PointerEvent& event);
    void OnPointerUp(const PointerEvent& event);
    void Update() override;
    void Disable() override;

private:
    std::weak_ptr<void> _lock;
    bool _downed = false;
    int _finger = 0; // that pressed it last
    Vec2 _position{0}, _previousPosition{0};
};
