#pragma once
#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Math.h"

class Screen;

// What the interface must keep clear of, in all scenes: the device's cut-outs and the strip of the banner ad.
class SafeAreaHelper {
public:
    explicit SafeAreaHelper(Screen& screen);

    Signal<> OnSafeAreaUpdated; // every panel must look again

    void ShowBanner(float height, bool isAtBottom); // pixels
    void HideBanner() { ShowBanner(0, _isAtBottom); }

    struct Area { // as parts of the screen
        Vec2 low, high;
    };
    Area FreeArea() const;

private:
    const Screen& _screen;
    float _bannerHeight = 0; // pixels; 0 while there is none
    bool _isAtBottom = true;
    Subscriptions _lifetime;
};
