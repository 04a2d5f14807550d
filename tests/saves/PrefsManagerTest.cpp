#include "saves/PrefsManager.h"

#include <gtest/gtest.h>

#include "saves/InvariantNumbers.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"

namespace {

struct PrefsManagerTest : testing::Test {
    PassingFolder profile;
    LogLines log;
    SaveStore store{profile.path, false};
};

TEST_F(PrefsManagerTest, DropsWritesSilentlyWhileBlockedButDeletes) {
    PrefsManager prefs(store);
    prefs.SetInt("books", 3);
    prefs.BlockWriting = true;
    prefs.SetInt("books", 4);
    prefs.SetInt("", 4);
    EXPECT_EQ(prefs.GetInt("books"), 3);
    prefs.DeleteKey("books");
    EXPECT_FALSE(prefs.HasKey("books"));
    EXPECT_EQ(log.Text(), "");
}

TEST_F(PrefsManagerTest, LogsEachAccessToAKeyThatIsNotApprovedAndGoesOn) {
    PrefsManager prefs(store);
    prefs.SetInt("other", 1);
    prefs.SetApprovedKeys({"books"});
    prefs.SetInt("books", 1);
    EXPECT_EQ(log.Text(), "");
    prefs.SetInt("other", 2);
    EXPECT_EQ(prefs.GetInt("other"), 2);
    const std::string line = "Key missing from cloud data / PrefKeys: other\n";
    EXPECT_EQ(log.Text(), line + line);
}

TEST_F(PrefsManagerTest, AnAbsentKeyStaysAbsentAfterItWasAskedFor) {
    const PrefsManager prefs(store);
    EXPECT_EQ(prefs.GetString("name", "Finn"), "Finn");
    EXPECT_FALSE(prefs.HasKey("name"));
}

TEST_F(PrefsManagerTest, KeepsDoublesAsTexts) {
    PrefsManager prefs(store);
    prefs.SetDouble("coins", 1500.5);
    EXPECT_EQ(prefs.GetString("coins"), "1500.5");
    EXPECT_EQ(prefs.GetDouble("coins"), 1500.5);
    prefs.SetString("coins", "many");
    EXPECT_EQ(prefs.GetDouble("coins", 2), 2);
}

TEST_F(PrefsManagerTest, TakesTypedTextsOfACloudCopy) {
    PrefsManager prefs(store);
    prefs.BlockWriting = true;
    prefs.PopulatePrefValues("int", "int", "12");
    prefs.PopulatePrefValues("float", "float", "0.5");
    prefs.PopulatePrefValues("double", "double", "1E+20");
    prefs.PopulatePrefValues("bool", "bool", "true");
    EXPECT_EQ(prefs.GetInt("int"), 12);
    EXPECT_EQ(prefs.GetFloat("float"), 0.5f);
    EXPECT_EQ(prefs.GetDouble("double"), 1e20);
    EXPECT_FALSE(prefs.HasKey("bool"));
    EXPECT_THROW(prefs.PopulatePrefValues("int", "int", "12 books"), std::invalid_argument);
}

TEST(InvariantNumbers, AreWrittenAlikeEverywhereAndReadBack) {
    const std::pair<double, const char*> written[] = {
        {0, "0"},
        {10, "10"},
        {-2.5, "-2.5"},
        {0.0001, "0.0001"},
        {0.00001, "1E-05"},
        {1e14, "100000000000000"},
        {1e15, "1E+15"},
        {1.25e300, "1.25E+300"},
        {1.0 / 3, "0.3333333333333333"},
    };
    for (const auto& [number, text] : written) {
        EXPECT_EQ(ToInvariantText(number), text);
        EXPECT_EQ(ParseInvariant(text), number);
    }
    EXPECT_EQ(ToInvariantText(0.1f), "0.1");

    const std::pair<const char*, std::optional<double>> read[] = {
        {" 1,234.5 ", 1234.5}, {"(3)", -3}, {"5-", -5},  {"+1e3", 1000}, {".5", 0.5}, {"", {}}, {"-", {}},
        {"1.2.3", {}},         {"--1", {}}, {"ten", {}}, {"(-3)", {}},
    };
    for (const auto& [text, number] : read) EXPECT_EQ(ParseInvariant(text), number) << text;
}

} // namespace
