/*
 * Reports each catalogued event to a running game and compares what lands in the analytics cache,
 * written out as one line of text, with the text in the catalogue. A second test reads the sources
 * as plain text, so that an event declared in a header but absent from the catalogue fails instead
 * of going untested.
 */
#include "analytics/Catalogue.h"

#include <gtest/gtest.h>

#include <regex>

#include "analytics/AnalyticsGame.h"
#include "engine/content/Json.h"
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
    // Whatever starting the game has cached goes first, or the first entry would find more than
    // one event.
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

TEST(Catalogue, ListsEachEventThatIsDeclared) {
    const std::string listed = ReadFile(SPLASHVALE_SOURCE_TESTS "/analytics/Catalogue.cpp");
    // A name counts after void, after the end of a template type, or indented on a new line where
    // a long declaration was broken.
    const std::regex declared(R"((?:void |> |\n +)((?:On|Log|Report)\w+)[({])");
    int count = 0;
    for (const auto& file : std::filesystem::directory_iterator(SPLASHVALE_SOURCE_TESTS "/../src/analytics/events")) {
        if (!file.path().string().ends_with("Events.h")) continue;
        std::string part = ReadFile(file);
        // Without a private part find gives npos, and the smaller value, the size, keeps the whole
        // text.
        part.resize(std::min(part.size(), part.find("private:")));
        for (std::sregex_iterator event(part.begin(), part.end(), declared), end; event != end; ++event, ++count)
            if ((*event)[1] != "LogTutorialCompletion") // an attribution service hears of it, and nobody else
                EXPECT_NE(listed.find("a." + event->str(1) + '('), listed.npos) << event->str(1);
    }
    // If the pattern stopped matching, the loop would check nothing and pass, which this count
    // prevents.
    EXPECT_GT(count, 50);
}
