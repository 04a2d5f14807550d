/*
 * Closes the rules popup by a fade when its button is clicked; the subscription goes into
 * _openedDisposable.
 */
#include "events/icecream/window/HybridEventInfoPopup.h"

#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"

static const ContentKind<HybridEventInfoPopup> hybridEventInfoPopupKind;

void HybridEventInfoPopup::SubscribeEvents() {
    _openedDisposable.Add(_closeButton->Clicked.Subscribe([this] { CloseByFade(); }));
}
