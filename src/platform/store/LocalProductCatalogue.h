#pragma once
#include <vector>

#include "platform/store/IProductCatalogue.h"

// Nothing is for sale here, but what somebody puts in.
class LocalProductCatalogue : public IProductCatalogue {
public:
    std::vector<Product> products;

    const Product* Find(std::string_view id) const override;
};
