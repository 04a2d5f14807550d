/*
 * Raises LinkOpened with the mail or the Reddit address when the button for it is clicked; the
 * config is read at the click.
 */
#include "ui/settings/SupportPopup.h"

#include "engine/widgets/Button.h"
#include "engine/world/Application.h"
#include "saves/GameConfig.h"

void SupportPopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(
        _mailButton->Clicked.Subscribe([this] { _application->LinkOpened.Raise(_gameConfig->MailURL); }));
    _openedDisposable.Add(
        _redditButton->Clicked.Subscribe([this] { _application->LinkOpened.Raise(_gameConfig->RedditURL); }));
}
