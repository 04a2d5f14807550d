#include "ui/base/WindowCloser.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "ui/base/Window.h"

static const ContentKind<WindowCloser> windowCloserKind;

void WindowCloser::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] {
        if (_like && !(_like->IsActive() && _like->_isInteractable)) return;
        if (auto* window = Owner().FindAbove<Window>()) window->CloseByButton();
    }));
}
