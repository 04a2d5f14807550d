#include "monetisation/piggybank/view/PiggyBankInfoScreen.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "ui/base/MUI.h"

static const ContentKind<PiggyBankInfoScreen> piggyBankInfoScreenKind;
static const ContentKind<PiggyInfoButton> piggyInfoButtonKind;

void PiggyBankInfoScreen::SubscribeEvents() {
    _addWorkerText->SetText(_needs->texts.Get("add_workers", 1));
    _openedDisposable.Add(_closeBack->Clicked.Subscribe([this] { CloseByFade(); }));
}

void PiggyInfoButton::Enable() {
    _openedDisposable.Add(
        Owner().Find<Button>()->Clicked.Subscribe([this] { _needs->mUI.ShowWindowByFade<PiggyBankInfoScreen>(); }));
}
