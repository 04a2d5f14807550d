#include "monetisation/offers/ultimate/UltimateOfferInfoPopup.h"

#include "engine/content/ContentKind.h"
#include "monetisation/offers/OfferContents.h"
#include "monetisation/offers/PopIn.h"
#include "monetisation/purchases/MNonConsumables.h"
#include "monetisation/purchases/ProductCatalogue.h"

static const ContentKind<UltimateOfferInfoPopup> ultimateOfferInfoPopupKind;

void UltimateOfferInfoPopup::OnOpened() {
    Window::OnOpened();
    const MNonConsumables& owned = _needs->mNonConsumables;
    for (const Ref<Object>& element : _noAdsElements)
        element->SetActive(!owned.GetUnit<NoAdsNonConsumable>().Activated());
    for (const Ref<Object>& element : _incomeElements)
        element->SetActive(!owned.GetUnit<PermanentIncomeNonConsumable>().Activated());
    _contents->Show(_needs->productCatalogue.RewardsOf(_productID));
}

void UltimateOfferInfoPopup::FadeIn() {
    Window::FadeIn();
    PopInOneByOne(Moving(), _elementsToScale);
}
