#include "analytics/Catalogue.h"

#include <gtest/gtest.h>

#include "analytics/AnalyticsGame.h"
#include "monetisation/purchases/ProductCatalogue.h"

static std::string TextOf(const EventValue& value) {
    return std::visit(
        []<class T>(const T& typed) -> std::string {
            if constexpr (std::is_same_v<T, std::string>) return '"' + typed + '"';
            const char* mark = std::is_same_v<T, float> ? "f" : std::is_same_v<T, std::int64_t> ? "L" : "";
            constexpr bool isKnown = std::is_same_v<T, int> || std::is_same_v<T, double> || std::is_same_v<T, float> ||
                                     std::is_same_v<T, std::int64_t> || std::is_same_v<T, std::string>;
            return isKnown ? fmt::format("{}{}", typed, mark) : "a type that no event has";
        },
        value);
}

TEST(Catalogue, EachEventHasItsNameItsParametersAndTheirTypes) {
    AnalyticsGame game;
    game.Get<PrefsManager>().SetInt("CandyEventCount", 3);
    game.Get<PrefsManager>().SetInt("CandySuperGameCount", 7);
    game.Get<ProductCatalogue>().Add({"com.studio.gems", "4.99", "Consumable"});
    auto& analytics = game.Get<MAnalytics>();
    analytics.TakeCachedEvents();
    for (const CatalogueEntry& entry : Catalogue()) {
        entry.report(analytics);
        const std::vector<CachedEvent> events = analytics.TakeCachedEvents();
        ASSERT_EQ(events.size(), 1) << entry.expected;
        std::string reported = events[0].name;
        for (const EventParameter& parameter : events[0].parameters)
            reported += ' ' + parameter.name + '=' + TextOf(parameter.value);
        EXPECT_EQ(reported, entry.expected);
    }
}
