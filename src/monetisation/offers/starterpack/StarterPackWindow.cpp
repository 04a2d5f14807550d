#include "monetisation/offers/starterpack/StarterPackWindow.h"

#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Label.h"
#include "monetisation/offers/starterpack/StarterPackController.h"

static const ContentKind<StarterPackWindow> starterPackWindowKind;

void StarterPackWindow::OnOpened() {
    OfferWindow::OnOpened();
    _openedDisposable.Add(_needs->starterPackController.LeftTime.Subscribe(
        [this](double left) { _timer->SetText(FormatTimeEV4(static_cast<float>(left))); }));
}

void StarterPackWindow::FadeIn() {
    _needs->starterPackController.MarkAsStarted();
    OfferWindow::FadeIn();
}
