#include "ui/base/WindowCloser.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/base/Window.h"

static const ContentKind<WindowCloser> windowCloserKind;

// A tap beside it was meant for what it covers.
static bool IsComing(const Window& window) {
    const auto* animator = window.Owner().Find<UIPopupAnimator>();
    return animator && animator->IsComing();
}

void WindowCloser::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] {
        if (_like && !(_like->IsActive() && _like->_isInteractable)) return;
        auto* window = Owner().FindAbove<Window>();
        if (window && !(_like && IsComing(*window))) window->CloseByButton();
    }));
}
