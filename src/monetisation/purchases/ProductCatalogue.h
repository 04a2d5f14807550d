#pragma once
#include <boost/describe.hpp>
#include <memory>
#include <vector>

#include "engine/content/Names.h"
#include "platform/store/IProductCatalogue.h"
#include "platform/store/IStore.h"
#include "rewards/Reward.h"

class ContentCheck;
class Templates;

// A product with what it gives. What it switches on for good stands in its NonConsumableUnit.
struct ProductContent {
    std::string _id;
    ProductType _type = ProductType::Consumable;
    std::string _price; // "4.99"
    Term _name;
    std::vector<std::string> _activates;  // other permanent purchases that come with it, by product
    std::vector<std::string> _pairedWith; // products that wait for approval together with it
    std::vector<std::string> _oneByOne;   // its parts, as they are sold: what they cost is compared with its price
    std::string _moreThan;                // a smaller pack: badges say how much more the same money buys
    std::vector<std::unique_ptr<Reward>> _rewards; // none: its NonConsumableUnit is it, or Purchases::GiveBy knows

    void CheckSettings(const ContentCheck& check) const;
};
BOOST_DESCRIBE_STRUCT(ProductContent, (),
                      (_id, _type, _price, _name, _activates, _pairedWith, _oneByOne, _moreThan, _rewards))

// All that is sold for money: the files in assets/config/products/, one for each feature.
class ProductCatalogue : public IProductCatalogue {
public:
    explicit ProductCatalogue(Templates& templates);

    const Product* Find(std::string_view id) const override;
    const std::vector<Product>& Products() const override { return _products; }
    const std::vector<std::unique_ptr<Reward>>& RewardsOf(std::string_view id) const;
    const std::vector<std::string>& PartsOf(std::string_view id) const; // that are also sold one by one
    std::string BadgeOf(std::string_view id) const;                     // what marks it: "-50%", "+25%", or nothing
    void Add(Product product) { _products.push_back(std::move(product)); }

private:
    const ProductContent& ContentOf(std::string_view id) const;
    long CheaperThanItsParts(const ProductContent& content) const; // in percent
    long MoreForTheMoney(const ProductContent& content) const;     // in percent

    std::vector<ProductContent> _contents;
    std::vector<Product> _products;
};
