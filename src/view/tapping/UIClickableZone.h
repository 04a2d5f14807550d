#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/world/Touches.h"

class Fingers;

struct PointerEvent {
    Vec2 position; // pixels from the lower left corner of the screen
    Vec2 delta{0}; // since the last one
};

// The screen behind all windows: it hears of the touches that no window took.
class UIClickableZone : public Component {
public:
    Signal<PointerEvent> EventPointerDown, EventPointerUp;
    Signal<PointerEvent> EventPointerMoved; // each step while it is pressed, moving or not
    bool IsUnlocked = true;                 // false: the park can't be touched

    void Construct(const Fingers& fingers) { _fingers = &fingers; }
    static constexpr auto Inject = &UIClickableZone::Construct;

    void Take(const std::vector<Touch>& notTakenByWindows);
    void OnPointerDown(const PointerEvent& event);
    void OnPointerUp(const PointerEvent& event);
    void Update() override;

private:
    const Fingers* _fingers = nullptr;
    bool _downed = false;
    Vec2 _previousPosition{0};
};
