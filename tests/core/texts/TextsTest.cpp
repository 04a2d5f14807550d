/*
 * Checks how terms are looked up, filled in and switched between languages, first on a few files
 * written for the test, then on the game's real texts. Texts reads through Templates, and the
 * files appear after both are constructed, so reading happens on use. Whoever shows a text
 * subscribes to the language and fetches the term again when it changes.
 */
#include "core/texts/Texts.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/content/Templates.h"
#include "support/LogLines.h"

namespace {

struct TextsTest : testing::Test {
    std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "texts-test";
    Kinds kinds;
    // Members are built in the order they are declared, and each of these needs the ones above it.
    Templates templates{folder, kinds};
    Texts texts{templates};

    TextsTest() {
        // The folder has the same name for every test, and a Menu file left by
        // ATermStandsInOneFile would make the others throw.
        std::filesystem::remove_all(folder);
        Write("en/Language", R"({ "LanguageName": "English" })");
        Write("de/Language", R"({ "LanguageName": "Deutsch" })");
        Write("en/Shop", R"({ "Open": "Tap to open", "Left": "{1} of {0} left {2}{" })");
        Write("en/Park", R"({ "Bar": "Bar" })");
        Write("de/Shop", R"({ "Open": "Tippe zum Öffnen" })");
    }
    void Write(const std::string& name, const std::string& text) {
        const std::filesystem::path file = folder / "texts" / (name + ".json");
        std::filesystem::create_directories(file.parent_path());
        // The stream is a temporary, so the file is closed and complete before anything reads it.
        std::ofstream(file) << text;
    }
};

// Values go in by their number, not by their place in the text. A placeholder without a value and
// a lone brace stay as they are.
TEST_F(TextsTest, FillsInWhatItIsGiven) { EXPECT_EQ(texts.Get("Left", 10, "3"), "3 of 10 left {2}{"); }

TEST_F(TextsTest, AnUnknownTermIsShownAndLoggedOnce) {
    const LogLines log;
    EXPECT_EQ(texts.Get("Close"), "Close");
    EXPECT_EQ(texts.Get("Close"), "Close");
    // The first and the last hit are the same, so the term was logged no more than once; the next
    // line rules out that it is missing.
    EXPECT_EQ(log.Text().find("'Close'"), log.Text().rfind("'Close'"));
    EXPECT_TRUE(log.Has("'Close'"));
}

TEST_F(TextsTest, ChangesItsLanguageInPlay) {
    std::string shown;
    const Subscription label = texts.Language().Subscribe([&](const std::string&) { shown = texts.Get("Open"); });
    // Subscribing calls the listener at once, so the label is filled before any change.
    EXPECT_EQ(shown, "Tap to open");
    texts.SetLanguage("de");
    EXPECT_EQ(shown, "Tippe zum Öffnen");
    EXPECT_EQ(texts.LanguageName(), "Deutsch");
    texts.SetLanguage("xx");
    EXPECT_EQ(texts.Language().Get(), "de");
}

TEST_F(TextsTest, ATermStandsInOneFile) {
    Write("en/Menu", R"({ "Bar": "Snacks" })");
    // The term asked for isn't the doubled one: a clash makes the whole language fail.
    EXPECT_THROW(texts.Get("Open"), std::runtime_error);
}

TEST(Texts, AllLanguagesSayTheSame) {
    Kinds kinds;
    Templates templates(SPLASHVALE_SOURCE_ASSETS, kinds);
    Texts english(templates), other(templates);
    for (const auto& [code, name] : english.Languages()) {
        other.SetLanguage(code);
        for (const auto& [term, text] : english.Terms()) {
            // Stops here because Get would answer a missing term with its own name, and the
            // comparison below would then mean nothing.
            ASSERT_TRUE(other.Has(term)) << code << " lacks '" << term << "'";
            const std::string there = other.Get(term);
            for (const char* value : {"{0}", "{1}", "{2}"})
                EXPECT_EQ(text.find(value) == text.npos, there.find(value) == there.npos) << code << ": " << term;
        }
        EXPECT_EQ(other.Terms().size(), english.Terms().size()) << code << " has terms that nobody else has";
    }
}

} // namespace
