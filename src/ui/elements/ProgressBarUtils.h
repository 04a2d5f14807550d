#pragma once
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"

// Where a light that sweeps along a bar begins and ends: places of its middle, from that of the bar. It may lie askew.
struct ProgressBarUtils {
    static float GetBlinkStartX(const Rect& blink, const Rect& bar) { // just left of the bar
        return Reach(blink, -0.5f) - bar.Size().x * 0.5f;
    }
    static float GetBlinkEndX(const Rect& blink, const Rect& bar, float fillAmount) { // just past its filled part
        return Reach(blink, 0.5f) + bar.Size().x * (fillAmount - 0.5f);
    }
    static float GetBarEndX(const Rect& bar, float fillAmount) { // of its filled part, in what the bar hangs on
        return bar.Owner().LocalPosition().x + bar.Size().x * (fillAmount - 0.5f);
    }

private:
    static float Reach(const Rect& blink, float corner) {
        return (blink.Owner().LocalRotation() * Vec3(blink.Size() * corner, 0)).x;
    }
};
