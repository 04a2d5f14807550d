/*
 * Links the assistant to his employee part, and turns a tap on his own collider into
 * AssistantPushed.
 */
#include "park/employees/AssistantInfo.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "park/employees/EmployeeInfo.h"
#include "view/tapping/MouseClickableObject.h"

static const ContentKind<AssistantInfo> assistantInfoKind;

void AssistantInfo::Construct() { EmployeeInfo = Owner().Find<::EmployeeInfo>(); }

Task<> AssistantInfo::OnInfoEnable() {
    // The subscription captures this, so it is kept among the disposables of this info.
    if (_collider) LifetimeDisposables.Add(_collider->EventPointerUp.Subscribe([this] { AssistantPushed.Raise(); }));
    co_return;
}

// Call it only where a collider is set.
void AssistantInfo::SetColliderStatus(bool active) const { _collider->SwitchColliderTo(active); }
