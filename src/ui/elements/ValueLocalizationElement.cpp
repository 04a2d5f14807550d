/*
 * Writes the label's text anew whenever the language signal calls, so the number stays in place
 * when the player changes the language.
 */
#include "ui/elements/ValueLocalizationElement.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"

static const PictureKind<ValueLocalizationElement> valueLocalizationElementKind;

void ValueLocalizationElement::Wake() {
    _lifetime.Add(_needs->texts.Language().Subscribe(
        [this](const std::string&) { Owner().Find<Label>()->SetText(_needs->texts.Get(_key, _value)); }));
}
