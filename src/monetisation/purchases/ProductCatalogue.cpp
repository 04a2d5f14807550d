#include "monetisation/purchases/ProductCatalogue.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "saves/InvariantNumbers.h"

static const ServiceKind<ProductCatalogue, IProductCatalogue> productCatalogueKind;

static double PriceOf(const Product& product) { return ParseInvariant(product.price).value_or(0); }

static long CheaperThanItsParts(const ProductContent& content, const ProductCatalogue& all) { // in percent
    double oneByOne = 0;
    for (const std::string& part : content._oneByOne)
        if (const Product* known = all.Find(part)) oneByOne += PriceOf(*known);
    return oneByOne > 0 ? std::lround(100 * (1 - PriceOf(*all.Find(content._id)) / oneByOne)) : 0;
}

static void CheckProducts(ContentCheck& check, const std::string& document) {
    std::vector<ProductContent> contents;
    check.templates.ReadInto(contents, document);
    const ProductCatalogue all(check.templates);
    const std::string file = check.templates.FileOf(document).string();
    for (const ProductContent& content : contents) {
        if (std::ranges::count(all.Products(), content._id, &Product::id) > 1)
            check.Add(file + ": another product is called '" + content._id + "', too");
        for (const auto& others : {content._activates, content._pairedWith, content._oneByOne})
            for (const std::string& other : others)
                if (!all.Find(other)) check.Add(file + ": " + content._id + " names '" + other + "', which isn't sold");
        if (const long cheaper = CheaperThanItsParts(content, all); cheaper != content._cheaperBy)
            check.Add(fmt::format("{}: {} is {} % cheaper than its parts, but badges say -{}%", file, content._id,
                                  cheaper, content._cheaperBy));
    }
}
static const DocumentKind productsKind("config/products", &CheckProducts);

void ProductContent::CheckSettings(const ContentCheck&) const {
    if (ParseInvariant(_price).value_or(0) <= 0) throw ContentError("/_price", "needs a price such as \"4.99\"");
}

ProductCatalogue::ProductCatalogue(Templates& templates) {
    for (const std::string& file : templates.NamesIn("config/products")) {
        std::vector<ProductContent> contents;
        templates.ReadInto(contents, file);
        std::ranges::move(contents, std::back_inserter(_contents));
    }
    for (const ProductContent& content : _contents)
        _products.push_back({.id = content._id,
                             .price = content._price,
                             .type = boost::describe::enum_to_string(content._type, ""),
                             .name = content._name,
                             .activates = content._activates,
                             .pairedWith = content._pairedWith});
}

const Product* ProductCatalogue::Find(std::string_view id) const {
    const auto found = std::ranges::find(_products, id, &Product::id);
    return found == _products.end() ? nullptr : &*found;
}

const ProductContent& ProductCatalogue::ContentOf(std::string_view id) const {
    static const ProductContent nothing;
    const auto found = std::ranges::find(_contents, id, &ProductContent::_id);
    return found == _contents.end() ? nothing : *found;
}

const std::vector<std::unique_ptr<Reward>>& ProductCatalogue::RewardsOf(std::string_view id) const {
    return ContentOf(id)._rewards;
}

const std::vector<std::string>& ProductCatalogue::PartsOf(std::string_view id) const { return ContentOf(id)._oneByOne; }
