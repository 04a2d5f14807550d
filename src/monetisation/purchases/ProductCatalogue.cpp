#include "monetisation/purchases/ProductCatalogue.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>
#include <cmath>

#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/content/Services.h"
#include "engine/content/Templates.h"
#include "rewards/boxes/ChestReward.h"
#include "saves/InvariantNumbers.h"

static const ServiceKind<ProductCatalogue, IProductCatalogue> productCatalogueKind;

static double PriceOf(const Product& product) { return ParseInvariant(product.price).value_or(0); }

// Boxes come on top of what is counted.
static double AmountOf(const ProductContent& content) {
    for (const auto& reward : content._rewards)
        if (reward && !dynamic_cast<const ChestReward*>(reward.get())) return reward->_amount;
    return 0;
}

// A name that tells an amount takes it from the product, or it would go on promising what was sold before.
static void CheckName(ContentCheck& check, const ProductContent& content, const std::string& file) {
    Texts texts(check.templates);
    for (const auto& [code, language] : texts.Languages()) {
        texts.SetLanguage(code);
        const std::string name = texts.Get(content._name, "");
        if (name.find_first_of("0123456789") != name.npos)
            check.Add(
                fmt::format("{}: the name of {} is '{}': {{0}} is the amount that it gives", file, content._id, name));
    }
}

static void CheckProducts(ContentCheck& check, const std::string& document) {
    std::vector<ProductContent> contents;
    check.templates.ReadInto(contents, document);
    const ProductCatalogue all(check.templates);
    const std::string file = check.templates.FileOf(document).string();
    for (const ProductContent& content : contents) {
        if (std::ranges::count(all.Products(), content._id, &Product::id) > 1)
            check.Add(file + ": another product is called '" + content._id + "', too");
        const std::vector<std::string> smaller(content._moreThan.empty() ? 0 : 1, content._moreThan);
        for (const auto& others : {content._activates, content._pairedWith, content._oneByOne, smaller})
            for (const std::string& other : others)
                if (!all.Find(other)) check.Add(file + ": " + content._id + " names '" + other + "', which isn't sold");
        const std::string badge = all.BadgeOf(content._id);
        if (!badge.empty() && ParseInvariant(badge.substr(1, badge.size() - 2)).value_or(0) <= 0)
            check.Add(file + ": " + content._id + " is no better than what it is compared with");
        CheckName(check, content, file);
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
                             .amount = ToInvariantText(AmountOf(content)),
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

long ProductCatalogue::CheaperThanItsParts(const ProductContent& content) const {
    double oneByOne = 0;
    for (const std::string& part : content._oneByOne)
        if (const Product* known = Find(part)) oneByOne += PriceOf(*known);
    return oneByOne > 0 ? std::lround(100 * (1 - PriceOf(*Find(content._id)) / oneByOne)) : 0;
}

// Of prices as people read them: 1.99 is 2.
long ProductCatalogue::MoreForTheMoney(const ProductContent& content) const {
    const auto forOne = [this](const ProductContent& pack) {
        const Product* known = Find(pack._id);
        return known ? AmountOf(pack) / std::ceil(PriceOf(*known)) : 0;
    };
    const double before = forOne(ContentOf(content._moreThan));
    return before > 0 ? std::lround(100 * (forOne(content) / before - 1)) : 0;
}

std::string ProductCatalogue::BadgeOf(std::string_view id) const {
    const ProductContent& content = ContentOf(id);
    if (!content._oneByOne.empty()) return fmt::format("-{}%", CheaperThanItsParts(content));
    return content._moreThan.empty() ? "" : fmt::format("+{}%", MoreForTheMoney(content));
}
