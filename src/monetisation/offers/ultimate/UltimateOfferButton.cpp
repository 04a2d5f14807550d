#include "monetisation/offers/ultimate/UltimateOfferButton.h"

#include <spdlog/fmt/fmt.h>

#include "analytics/events/PurchaseEvents.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "monetisation/offers/ultimate/UltimateOfferController.h"
#include "monetisation/offers/ultimate/UltimateOfferWindow.h"
#include "ui/base/MUI.h"
#include "ui/screen/ScreenButton.h"

static const ContentKind<UltimateOfferButton> ultimateOfferButtonKind;

void UltimateOfferButton::Construct(const UltimateOfferController& offer) {
    _lifetime.Add(offer.OnShowOfferButton.Subscribe([this](bool active, int percentage) {
        Owner().SetActive(active);
        _percentageText->SetText(fmt::format("-{}%", percentage));
    }));
    _lifetime.Add(_button->Owner().Find<Button>()->Clicked.Subscribe([this] { OnClicked(); }));
}

void UltimateOfferButton::OnClicked() const {
    _needs->mUI.ShowWindowByFade<UltimateOfferWindow>();
    _needs->purchaseEvents.OnIAPInteraction("main_screen", "Click",
                                            _needs->mUI.GetWindow<UltimateOfferWindow>().ProductID());
}
