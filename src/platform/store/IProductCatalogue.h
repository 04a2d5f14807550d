#pragma once
#include <string>
#include <string_view>
#include <vector>

struct Product {
    std::string id, price, type;              // "com.studio.game.gems", "4.99", "Consumable"
    std::string name = {};                    // a term; {0} is the amount
    std::string amount = {};                  // that it gives
    std::vector<std::string> activates = {};  // permanent purchases that come with it
    std::vector<std::string> pairedWith = {}; // products that wait for approval together with it
};

// What the store sells, as it knows it before anybody asks for prices in the player's currency.
class IProductCatalogue {
public:
    virtual ~IProductCatalogue() = default;
    virtual const Product* Find(std::string_view id) const = 0; // nothing when it isn't for sale
    virtual const std::vector<Product>& Products() const = 0;
};
