#include "ui/elements/MakesWay.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/base/MUI.h"

static const ContentKind<MakesWay> makesWayKind;

void MakesWay::Wake() {
    _lifetime.Add(_needs->mUI.PooledUI().WindowOpened.Subscribe([this](Window* opened) {
        Show(false);
        _lifetime.Add(opened->Closed.SubscribeOnce([this](Window*) {
            const auto& windows = _needs->mUI.PooledUI().AllPooledWindows();
            if (std::ranges::none_of(windows, [](const Window* other) { return other->IsOpened.Get(); })) Show(true);
        }));
    }));
}

void MakesWay::Show(bool isShown) const {
    auto& group = *Owner().Find<CanvasGroup>();
    group._takesTouches = isShown;
    _needs->tweens.Kill(group);
    FadeTo(_needs->tweens, group, isShown ? 1 : 0, 0.15);
}
