#include "settings/RateUsPopup.h"

#include "config/GameConfig.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "settings/LinkButtons.h"

static const ContentKind<RateUsPopup> rateUsPopupKind;

static constexpr double UsableAfter = 0.15; // seconds: nobody presses a button by mistake

void RateUsPopup::OnOpened() {
    Window::OnOpened();
    SwitchStars(_starButtons.size() - 1);
    for (std::size_t i = 0; i < _starButtons.size(); ++i)
        _openedDisposable.Add(_starButtons[i]->Clicked.Subscribe([this, i] { SwitchStars(i); }));
    _openedDisposable.Add(_submitButton->Clicked.Subscribe([this] { OpenPage(); }));
    _isUsable = false;
    Moving().Wait(UsableAfter).While(WhileActive()).Then([this] { _isUsable = true; });
}

void RateUsPopup::CloseByButton() {
    if (_isUsable) CloseByFade();
}

void RateUsPopup::SwitchStars(std::size_t chosen) {
    for (std::size_t i = 0; i < _starButtons.size(); ++i)
        _starButtons[i]->Owner().FindBelow<Image>()->SetIcon(i <= chosen ? "Star" : "StarLocked");
}

void RateUsPopup::OpenPage() {
    if (_isUsable && OpenLinkFrom(*_submitButton, _needs->gameConfig.StoreURL, _needs->application, _needs->texts))
        CloseByFade();
}
