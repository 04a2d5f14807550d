#include "saves/Records.h"

#include <gtest/gtest.h>

#include "config/stations/StationType.h"
#include "saves/PrefsManager.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"

namespace {

struct Spot {
    int Guests = 1;
    float Pay = 2;
};
BOOST_DESCRIBE_STRUCT(Spot, (), (Guests, Pay))

struct Hut {
    Reactive<int> Level{3};
    StationType Kind = StationType::Bar;
    std::string Name = "Hut";
    double Money = 10;
    std::vector<int> Sections;
    std::map<StationType, Spot> Spots;
};
BOOST_DESCRIBE_STRUCT(Hut, (), (Level, Kind, Name, Money, Sections, Spots))

struct RecordsTest : testing::Test {
    PassingFolder profile;
    LogLines log;
    SaveStore store{profile.path, false};

    bool Load(const std::string& text, Hut& hut) {
        PrefsManager prefs(store);
        prefs.SetString("hut", text);
        return LoadRecord(prefs, "hut", hut);
    }
    std::string SetAside() const {
        const std::string* text = store.FindSetAside("hut");
        return text ? *text : "";
    }
};

TEST_F(RecordsTest, AreWrittenAsPlayersFilesHaveThem) {
    Hut hut;
    hut.Name = "\"Zoë\"\n";
    hut.Sections = {2, 1};
    hut.Spots[StationType::Slide].Pay = 1e17f;
    const std::string text = R"({"Level":{"value":3},"Kind":5,"Name":"\"Zoë\"\n","Money":10,"Sections":[2,1],)"
                             R"("Spots":{"Slide":{"Guests":1,"Pay":1E+17}}})";
    EXPECT_EQ(WriteRecord(hut), text);

    Hut read;
    EXPECT_TRUE(Load(text, read));
    EXPECT_EQ(WriteRecord(read), text);
    EXPECT_EQ(log.Text(), "");
}

TEST_F(RecordsTest, AbsentFieldsKeepTheirValuesAndOtherSpellingsAreRead) {
    Hut hut;
    EXPECT_TRUE(Load(R"({"Level":{"Value":5.0},"Kind":"Slide","Name":null,"Spots":{"Bar":{}}})", hut));
    EXPECT_EQ(hut.Level.Get(), 5);
    EXPECT_EQ(hut.Kind, StationType::Slide);
    EXPECT_EQ(hut.Name, "Hut");
    EXPECT_TRUE(hut.Spots.contains(StationType::Bar));
    EXPECT_EQ(log.Text(), "");
}

TEST_F(RecordsTest, WhatIsWrongIsLeftOutLoggedAndSetAside) {
    const std::string text = R"({"Level":{"value":"high"},"Kind":77,"Money":"much","Sections":[1,"two",3],"Pets":1,)"
                             R"("Spots":{"Moon":{},"Slide":{"Guests":{},"Pay":7},"Bar":4}})";
    Hut hut;
    EXPECT_TRUE(Load(text, hut));
    EXPECT_EQ(hut.Level.Get(), 3);
    EXPECT_EQ(hut.Kind, StationType::Bar);
    EXPECT_EQ(hut.Money, 10);
    EXPECT_EQ(hut.Sections, (std::vector{1, 3}));
    ASSERT_EQ(hut.Spots.size(), 1u);
    EXPECT_EQ(hut.Spots[StationType::Slide].Guests, 1);
    EXPECT_EQ(hut.Spots[StationType::Slide].Pay, 7);
    EXPECT_TRUE(log.Has("/Money needs a number"));
    EXPECT_TRUE(log.Has("/Spots/Moon has no known term"));
    EXPECT_EQ(SetAside(), text);
}

TEST_F(RecordsTest, WhatTheGameCantReachIsCut) {
    Hut hut;
    EXPECT_TRUE(Load(R"({"Level":{"value":2147483647},"Money":1E999,"Sections":[-2147483648],)"
                     R"("Spots":{"Bar":{"Pay":1E300}}})",
                     hut));
    EXPECT_EQ(hut.Level.Get(), 10'000'000);
    EXPECT_EQ(hut.Money, 1e100);
    EXPECT_EQ(hut.Sections, std::vector{-10'000'000});
    EXPECT_EQ(hut.Spots[StationType::Bar].Pay, 1e18f);
    EXPECT_TRUE(log.Has("/Money is cut to 1E+100, "));
    EXPECT_TRUE(log.Has("/Spots/Bar/Pay is cut to 1E+18"));
}

TEST_F(RecordsTest, ATextThatIsNoRecordCountsAsAbsent) {
    for (const std::string text : {"", "{\"Money\":5", "\x80\xff\x12", "[1]", "5"}) {
        Hut hut;
        EXPECT_FALSE(Load(text, hut)) << text;
        EXPECT_EQ(hut.Money, 10);
        EXPECT_EQ(SetAside(), text);
    }
    EXPECT_TRUE(log.Has("hut is not readable"));
}

} // namespace
