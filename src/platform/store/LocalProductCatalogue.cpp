/*
 * Looks a product up by its id, front to back in a plain list, and gives null when none matches.
 */
#include "platform/store/LocalProductCatalogue.h"

#include <algorithm>

#include "engine/content/Services.h"

static const ServiceKind<LocalProductCatalogue, IProductCatalogue> localProductCatalogueKind;

const Product* LocalProductCatalogue::Find(std::string_view id) const {
    const auto found = std::ranges::find(products, id, &Product::id);
    return found == products.end() ? nullptr : &*found;
}
