/*
 * Fits a widget's width to its label on waking and whenever the words change.
 */
#include "core/helpers/LocalizationRectScaler.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/drawing/WidgetArt.h"

static const ContentKind<LocalizationRectScaler> localizationRectScalerKind;

void LocalizationRectScaler::Wake() {
    UpdateTarget();
    _lifetime.Add(_needs->widgetArt.WordsChanged.Subscribe([this] { UpdateTarget(); })); // the label heard it before
}

// A text 120 wide with 20 additional units makes the target 140 wide.
void LocalizationRectScaler::UpdateTarget() const { _target->SetWidth(_text->PreferredWidth() + _additional); }
