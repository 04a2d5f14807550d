#include "settings/SupportPopup.h"

#include "config/GameConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "settings/LinkButtons.h"

static const ContentKind<SupportPopup> supportPopupKind;

void SupportPopup::OnOpened() {
    Window::OnOpened();
    const auto lead = [this](const Ref<Button>& button, const std::string& address) {
        _openedDisposable.Add(button->Clicked.Subscribe(
            [this, button, &address] { OpenLinkFrom(*button, address, _needs->application, _needs->texts); }));
    };
    lead(_mailButton, _needs->gameConfig.MailURL);
    lead(_redditButton, _needs->gameConfig.RedditURL);
}
