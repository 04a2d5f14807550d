#include "analytics/MAnalytics.h"
#include "engine/content/Templates.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Graphic.h"
#include "engine/world/Screen.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/base/MUI.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/base/WindowCloser.h"
#include "ui/queue/LockableButton.h"

void AddInterfaceKinds(Kinds& kinds);
void AddInterfaceKinds(Kinds& kinds) {
    kinds.Kind<MUI>();
    kinds.Kind<EmptyWindow>();
    kinds.Kind<FlyingElementsCanvas>();
    kinds.Kind<UIPopupAnimator>();
    kinds.Kind<WindowCloser>();
    kinds.Kind<LockableButton>();
}
