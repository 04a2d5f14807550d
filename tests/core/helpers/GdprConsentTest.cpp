#include "core/helpers/GdprConsent.h"

#include <gtest/gtest.h>

#include "core/helpers/Timestamps.h"
#include "support/PassingFolder.h"

TEST(GdprConsentTest, NobodyHasAgreedBeforeTheyWereAsked) {
    const PassingFolder folder;
    SaveStore saves(folder.path);
    EXPECT_FALSE(GdprConsent::Get(saves));
    GdprConsent::Set(saves, true);
    EXPECT_TRUE(GdprConsent::Get(saves));
}

TEST(TimestampsTest, MomentsBeforeTheEpochRoundDown) {
    using namespace std::chrono;
    EXPECT_EQ(UnixTimestampToDateTime("1700000000000"), sys_days(2023y / 11 / 14) + 22h + 13min + 20s);
    EXPECT_EQ(ConvertDateTimeToUnixTimestamp(sys_time<microseconds>(-1us)), -1);
}
