/*
 * Open activates the object before it animates; Close animates first and deactivates at the end.
 */
#include "ui/elements/InnerPopup.h"

#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "ui/base/UIPopupAnimator.h"
#include "ui/elements/ButtonUpscaler.h"

void LockForTutorial(Button& button, bool locked) {
    button.SetInteractable(!locked);
    if (auto* upscaler = button.Owner().Find<ButtonUpscaler>()) upscaler->_isLocked = locked;
}

void InnerPopup::Wake() {
    for (const Ref<Button>& button : _closeButtons) _lifetime.Add(button->Clicked.Subscribe([this] { Close(); }));
}

void InnerPopup::Open() {
    // A close animation still running would otherwise deactivate the popup just opened.
    _closing.Kill();
    // Also brings the cross back, which was hidden with the lock.
    if (isExitLocked) SetExitLocked(false);
    Owner().SetActive(true);
    OnOpened();
    Owner().Find<UIPopupAnimator>()->PlayOpenAnimation().Then([this] { FinallyOpened.Raise(); });
}

void InnerPopup::Close() {
    if (isExitLocked || _closing.IsPlaying() || !Owner().IsActive()) return;
    _closing = Owner().Find<UIPopupAnimator>()->PlayCloseAnimation().Then([this] { Owner().SetActive(false); });
    // Runs as the closing begins, while the object is still active.
    OnClosed();
}

void InnerPopup::SetExitLocked(bool isLocked) {
    isExitLocked = isLocked;
    // Needs at least one close button, as front() on an empty list is undefined.
    _closeButtons.front()->Owner().SetActive(!isLocked);
}

void InnerPopup::LockCloseButtons(bool locked) const {
    for (const Ref<Button>& button : _closeButtons) LockForTutorial(*button, locked);
}
