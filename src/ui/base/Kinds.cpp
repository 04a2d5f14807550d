/*
 * Enters the interface's component classes in the Kinds it is given, one call for each class. The
 * list is fixed and written out by hand, so a new class has to be added here to be entered by this
 * function. Kind takes the class as its template argument, which is why the headers of the listed
 * classes are included. Some of them, such as EmptyWindow and SafeArea, also have a static
 * ContentKind in their own source.
 */
#include "analytics/MAnalytics.h"
#include "core/GameKinds.h"
#include "core/pool/MPool.h"
#include "engine/content/Templates.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Graphic.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Screen.h"
#include "rewards/RewardAnimator.h"
#include "ui/base/EmptyWindow.h"
#include "ui/base/FlyingElementsCanvas.h"
#include "ui/base/MUI.h"
#include "ui/base/SafeArea.h"
#include "ui/base/SafeAreaHelper.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/base/WindowCloser.h"
#include "ui/elements/ButtonUpscaler.h"
#include "ui/elements/CountableTutorialArrow.h"
#include "ui/elements/Entrance.h"
#include "ui/elements/IconedProgressBarUIElement.h"
#include "ui/elements/IdleWidgets.h"
#include "ui/elements/PopupAlignmentSetter.h"
#include "ui/elements/PopupAutoCloser.h"
#include "ui/elements/ProgressBarUIElement.h"
#include "ui/elements/SpammedTip.h"
#include "ui/elements/StarAnimator.h"
#include "ui/elements/ToggleUIElement.h"
#include "ui/elements/TwoSidedBar.h"
#include "ui/elements/UIArrow.h"
#include "ui/fade/FadeScreen.h"
#include "ui/queue/LockableButton.h"
#include "view/camera/MCamera.h"

void AddInterfaceKinds(Kinds& kinds) {
    // BaseUI has no entry in this list: MUI names it as its base in its description.
    kinds.Kind<MUI>();
    // BaseUI::Wake opens this window, so a scene with such an interface must contain one.
    kinds.Kind<EmptyWindow>();
    kinds.Kind<FlyingElementsCanvas>();
    kinds.Kind<UIPopupAnimator>();
    kinds.Kind<WindowCloser>();
    kinds.Kind<SafeArea>();
    kinds.Kind<FadeScreen>();
    kinds.Kind<CircleFadeMaskMode>();
    kinds.Kind<RectangleFadeMaskMode>();
    kinds.Kind<ButtonUpscaler>();
    kinds.Kind<ButtonUpscalerWithBounce>();
    kinds.Kind<PopupAlignmentSetter>();
    kinds.Kind<PopupAutoCloser>();
    kinds.Kind<ProgressBarUIElement>();
    kinds.Kind<IconedProgressBarUIElement>();
    kinds.Kind<AlphaTweener>();
    kinds.Kind<MoveAround>();
    kinds.Kind<TurnAround>();
    kinds.Kind<Entrance>();
    kinds.Kind<StarAnimator>();
    kinds.Kind<PooledUIStar>();
    kinds.Kind<SpammedTip>();
    kinds.Kind<ToggleUIElement>();
    kinds.Kind<TwoSidedBar>();
    kinds.Kind<UIArrow>();
    kinds.Kind<CountableTutorialArrow>();
    kinds.Kind<LockableButton>();
}
