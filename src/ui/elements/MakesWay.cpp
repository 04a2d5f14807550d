/*
 * Fades its group out when a window opens, and back in when one closes and no other is open.
 */
#include "ui/elements/MakesWay.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/base/MUI.h"

static const ContentKind<MakesWay> makesWayKind;

void MakesWay::Wake() {
    const MPooledUI& windows = _needs->mUI.PooledUI();
    // Windows that are open already won't raise WindowOpened again, so they are handled here.
    for (PoolableWindow* window : windows.AllPooledWindows())
        if (window->IsOpened.Get()) MakeWayFor(*window);
    _lifetime.Add(windows.WindowOpened.Subscribe([this](Window* opened) { MakeWayFor(*opened); }));
}

void MakesWay::MakeWayFor(Window& opened) {
    Show(false);
    _lifetime.Add(opened.Closed.SubscribeOnce([this](Window*) {
        if (!IsAnyOpen()) Show(true);
    }));
}

bool MakesWay::IsAnyOpen() const {
    return std::ranges::any_of(_needs->mUI.PooledUI().AllPooledWindows(),
                               [](const Window* window) { return window->IsOpened.Get(); });
}

void MakesWay::Show(bool isShown) const {
    auto& group = *Owner().Find<CanvasGroup>();
    // Changes at once, so touches stop before the fade is over.
    group._takesTouches = isShown;
    // An older fade would otherwise pull the alpha the other way.
    _needs->tweens.Kill(group);
    FadeTo(_needs->tweens, group, isShown ? 1 : 0, 0.15);
}
