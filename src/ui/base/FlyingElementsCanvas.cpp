/*
 * Registers FlyingElementsCanvas as a kind of content through a static object.
 */
#include "ui/base/FlyingElementsCanvas.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Rect.h"

static const ContentKind<FlyingElementsCanvas> flyingElementsCanvasKind;
