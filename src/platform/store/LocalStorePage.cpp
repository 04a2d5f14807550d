/*
 * Fills the page for one product and turns its two buttons into the answer that LocalStore::Ask
 * waits for. Until one is clicked the answer stays empty, which is different from a no.
 */
#include "platform/store/LocalStorePage.h"

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "platform/store/IProductCatalogue.h"

static const ContentKind<LocalStorePage> localStorePageKind;

void LocalStorePage::Show(const Product& product, const std::string& price) {
    _price->SetText(price);
    _lifetime.Add(_buyButton->Clicked.Subscribe([this] { _isBought = true; }));
    _lifetime.Add(_cancelButton->Clicked.Subscribe([this] { _isBought = false; }));
    Owner().SetActive(true);
    _name->SetText(_needs->texts.Get(product.name, product.amount));
}
