/*
 * Offers one more level of a perk in return for an ad, and closes after either answer. SetData
 * comes first and fills the texts from the perk, and OnOpened then wires both buttons. The reward
 * leads through TakeIt to the mediator, the refusal straight to AnimateClosing, where both ways
 * end.
 */
#include "economy/perks/GlobalBuffOneMoreLevel.h"

#include "core/texts/Texts.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "monetisation/ads/FlyingWorldTicket.h"
#include "monetisation/ads/UIRewardedButton.h"

static const ContentKind<GlobalBuffOneMoreLevel> globalBuffOneMoreLevelKind;

void GlobalBuffOneMoreLevel::SetData(GlobalBuffList& buff) {
    // TakeIt uses this pointer later, so the perk has to outlive the open window.
    _buff = &buff;
    _picture->SetModel(buff._picture.name);
    _description->SetTerm(buff._description);
    const int level = buff.CurrentAchievedIndex().Get();
    _mainLevelText->SetText(_needs->texts.Get("Level {0}", level));
    _levelText->SetText(_needs->texts.Get("{0} Lvl", level));
    _nextLevelText->SetText(_needs->texts.Get("{0} Lvl", level + 1));
    _currentText->SetText(buff.CurrentValueText());
    _nextText->SetText(buff.NextValueText());
}

void GlobalBuffOneMoreLevel::OnOpened() {
    static constexpr double Pause = 3, Time = 0.4; // seconds until the way out, and while it appears
    Window::OnOpened();
    _adButton->Initialize([this] { TakeIt(); });
    _openedDisposable.Add(_noThanksButton->Clicked.Subscribe([this] { AnimateClosing(); }));
    _popupOpener.OpenAnimation(Moving(), Owner());
    // The refusal takes no taps until it has faded in fully, 3 + 0.4 = 3.4 seconds after opening.
    _noThanksFader->_isInteractable = false;
    FadeTo(Moving(), *_noThanksFader, 1, Time).From(0).After(Pause).While(WhileActive()).Then([this] {
        _noThanksFader->_isInteractable = true;
    });
}

void GlobalBuffOneMoreLevel::TakeIt() {
    _needs->globalBuffMediator.GiveOneMore(*_buff);
    AnimateClosing();
}

void GlobalBuffOneMoreLevel::AnimateClosing() {
    // Both ways out are shut before the animation starts, so a second tap cannot close twice or
    // take the level while the window leaves.
    _openedDisposable.Clear();
    _adButton->LockButtons();
    // Otherwise a fade still waiting or running would end by making the refusal tappable again
    // during the closing.
    Moving().Kill(*_noThanksFader);
    _popupOpener.CloseAnimation(Moving()).Then([this] { Close(); }).On(*this);
}
