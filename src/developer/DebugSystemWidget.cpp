#include "developer/DebugSystemWidget.h"

#include "developer/AdvancedDebugSystem.h"
#include "developer/DebugAction.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextField.h"
#include "ui/elements/ToggleUIElement.h"

static const ContentKind<DebugSystemWidget> debugSystemWidgetKind;

void DebugSystemWidget::Initialize(const DebugAction& action, const AdvancedDebugSystem& system) {
    _label->SetText(std::string(action.name));
    _inputField->Owner().SetActive(action.TakesValue() && !action.TakesSwitch());
    _toggle->Owner().SetActive(action.TakesSwitch());
    _lifetime.Add(_button->Clicked.Subscribe([this, &action, &system] { system.Run(action, Value(action)); }));
}

std::string DebugSystemWidget::Value(const DebugAction& action) const {
    if (action.TakesSwitch()) return _toggle->IsOn() ? "true" : "false";
    return _inputField->Text();
}
