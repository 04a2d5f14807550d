#include "settings/SupportPopup.h"

#include "config/GameConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/world/Application.h"

static const ContentKind<SupportPopup> supportPopupKind;

void SupportPopup::OnOpened() {
    Window::OnOpened();
    _openedDisposable.Add(
        _mailButton->Clicked.Subscribe([this] { _needs->application.LinkOpened.Raise(_needs->gameConfig.MailURL); }));
    _openedDisposable.Add(_redditButton->Clicked.Subscribe(
        [this] { _needs->application.LinkOpened.Raise(_needs->gameConfig.RedditURL); }));
}
