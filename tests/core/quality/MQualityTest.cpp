#include "core/quality/MQuality.h"

#include <gtest/gtest.h>

#include "saves/SaveStore.h"
#include "support/LogLines.h"
#include "support/PassingFolder.h"

TEST(MQuality, ChoosesOnceByWhatTheDeviceCanDo) {
    const LogLines log;
    struct Case {
        float rating;
        int level;
    };
    for (const Case& c : {Case{3.2f, 0}, Case{3.3f, 1}, Case{0, 1}}) {
        const PassingFolder folder;
        SaveStore store(folder.path, false);
        const auto levelFor = [&store](float rating) {
            MQuality quality(store);
            quality._lowMaxScores = 3.2f;
            quality.ReadQuality({.rating = rating, .levels = {"Low", "Lumex"}});
            return quality.Level();
        };
        EXPECT_EQ(levelFor(c.rating), c.level) << c.rating;
        EXPECT_EQ(levelFor(c.level == 0 ? 9.f : 1.f), c.level) << "the choice is kept";
    }
}
