#include "core/helpers/Lists.h"

#include <gmock/gmock.h>

#include <array>
#include <vector>

#include "support/LogLines.h"

using testing::ElementsAre;

TEST(ListsTest, ChanceTakesWhatItIsTold) {
    Random random(1);
    const LogLines log;
    std::vector<int> none;
    EXPECT_EQ(GetRandomAndRemove(random, "None", none), 0);
    EXPECT_TRUE(log.Has("Trying to get random from empty collection!"));
    EXPECT_EQ(PickAny(random, "None", std::vector<std::string>()), "");

    std::list<int> linked{7, 8, 7};
    random.Script("Last", {0.9});
    EXPECT_EQ(GetRandomAndRemove(random, "Last", linked), 7);
    EXPECT_THAT(linked, ElementsAre(8, 7)); // the first that is equal goes

    random.Script("Shuffle", {0.9, 0});
    EXPECT_THAT(Shuffle(random, "Shuffle", std::vector{1, 2, 3}), ElementsAre(3, 2, 1));
}

TEST(ListsTest, WhatWeighsNothingNeverComes) {
    Random random(1);
    const std::array weights{1, 0, 3};
    random.Script("Weights", {0, 0.25, 0.5, 0.99});
    std::vector<int> came;
    for (int i = 0; i < 4; ++i) came.push_back(GetRandomWeight(random, "Weights", weights, std::identity()));
    EXPECT_THAT(came, ElementsAre(1, 3, 3, 3));
}

TEST(ListsTest, EachTwoAreAPairOnce) {
    std::string pairs;
    ForEachPair(std::string("abc"), [&](char one, char other) { (pairs += one) += other; });
    EXPECT_EQ(pairs, "abacbc");
}
