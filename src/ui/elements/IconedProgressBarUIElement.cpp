/*
 * Registers the bar whose icon slides with the filling, between both offsets.
 */
#include "ui/elements/IconedProgressBarUIElement.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"

static const ContentKind<IconedProgressBarUIElement> iconedProgressBarUIElementKind;
