#include "developer/DebugSystemPageButton.h"

#include "developer/DebugSystemWidget.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"

static const ContentKind<DebugSystemPageButton> debugSystemPageButtonKind;

void DebugSystemPageButton::Initialize(std::string name) {
    _name = std::move(name);
    _label->SetText(_name);
    _lifetime.Add(_button->Clicked.Subscribe([this] { PageClicked.Raise(_name); }));
}

void DebugSystemPageButton::SetPageActive(const std::string& name) {
    _button->SetInteractable(name != _name);
    for (DebugSystemWidget* widget : _widgets) widget->Owner().SetActive(name == _name);
}
