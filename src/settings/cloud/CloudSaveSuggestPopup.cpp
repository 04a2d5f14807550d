/*
 * Suggests the cloud and raises Finished when the player is through, either by closing this window
 * or by closing the login window that confirming leads to.
 */
#include "settings/cloud/CloudSaveSuggestPopup.h"

#include "analytics/events/WindowEvents.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "settings/cloud/CloudSavePopup.h"
#include "ui/base/MUI.h"

static const ContentKind<CloudSaveSuggestPopup> cloudSaveSuggestPopupKind;

void CloudSaveSuggestPopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(_confirmButton->Clicked.Subscribe([this] { OpenCloudPopup(); }));
    _needs->windowEvents.OnCloudInteraction("show", "main", "null");
}

void CloudSaveSuggestPopup::CloseByButton() {
    Closed1.SubscribeOnce([this] { Finished.Raise(); }).ForGood();
    CloseByFade();
}

void CloudSaveSuggestPopup::OpenCloudPopup() {
    // Waits for the login window and not for this one, which closes first: Finished would
    // otherwise come too early.
    _needs->mUI.GetWindow<CloudSavePopup>().Closed1.SubscribeOnce([this] { Finished.Raise(); }).ForGood();
    _needs->mUI.ShowWindowByFade<CloudSavePopup>();
    CloseByFade();
}
