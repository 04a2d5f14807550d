/*
 * Joins the screen's cut-outs and the banner into one free area, and signals when either changes
 * or the screen is resized.
 */
#include "ui/base/SafeAreaHelper.h"

#include "engine/world/Screen.h"

SafeAreaHelper::SafeAreaHelper(Screen& screen) : _screen(screen) {
    _lifetime.Add(screen.Size.SubscribeChanges([this](Vec2) { OnSafeAreaUpdated.Raise(); }));
    _lifetime.Add(screen.Safe.SubscribeChanges([this](const Screen::Margins&) { OnSafeAreaUpdated.Raise(); }));
}

void SafeAreaHelper::ShowBanner(float height, bool isAtBottom) {
    if (height == _bannerHeight && isAtBottom == _isAtBottom) return;
    _bannerHeight = height;
    _isAtBottom = isAtBottom;
    OnSafeAreaUpdated.Raise();
}

SafeAreaHelper::Area SafeAreaHelper::FreeArea() const {
    const Screen::Margins& cut = _screen.Safe.Get();
    const Vec2 size = _screen.Size.Get();
    // The banner counts on one side only. On 1000 by 2000 pixels, with 100 cut off the top and a
    // banner of 200 below, the height runs from 0.1 to 0.95.
    const float below = _isAtBottom ? _bannerHeight : 0, above = _bannerHeight - below;
    return {Vec2(cut.left, cut.bottom + below) / size, (size - Vec2(cut.right, cut.top + above)) / size};
}
