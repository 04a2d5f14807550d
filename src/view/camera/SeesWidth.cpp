/*
 * Widens a camera's size whenever the screen's calls for it.
 */
#include "view/camera/SeesWidth.h"

#include <algorithm>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/world/Screen.h"
#include "engine/world/camera/Camera.h"
#include "engine/world/camera/VirtualCamera.h"

static const ContentKind<SeesWidth> seesWidthKind;

void SeesWidth::Wake() {
    auto* view = Owner().Find<VirtualCamera>();
    float& size = view ? view->_orthographicSize : Owner().Find<Camera>()->_orthographicSize;
    // The size at Wake stays the lower bound, so a wider screen gets it back: 10 becomes 12 for 12
    // units at aspect 0.5.
    _lifetime.Add(_needs->screen.Size.Subscribe(
        [this, &size, usual = size](Vec2) { size = std::max(usual, _leastWidth / 2 / _needs->screen.Aspect()); }));
}
