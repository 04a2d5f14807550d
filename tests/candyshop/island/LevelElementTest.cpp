/*
 * Checks that parts of the island appear when their sections are unlocked and are still there
 * after leaving and coming back. Unlocked sections are kept in the stats, which outlive the level,
 * so a level entered again has to work out its state from them.
 */
#include <gtest/gtest.h>

#include "candyshop/SweetBay.h"
#include "candyshop/island/AddVisitorsOnUnlock.h"
#include "candyshop/island/LevelElement.h"
#include "engine/scene/Object.h"

namespace {

struct LevelElementTest : testing::Test, SweetBay {
    LevelElementTest() { GoThere(); }
    // Only an element whose list is exactly this one section matches. Once a test has widened the
    // list, it can no longer be found this way, so the reference has to be kept.
    LevelElement& Element(int section) {
        for (LevelElement* element : Get<MGame>().LevelNow().Owner().FindAllBelow<LevelElement>())
            if (element->_elementIndices == std::vector{section}) return *element;
        throw std::logic_error("nothing comes there");
    }
};

} // namespace

TEST_F(LevelElementTest, ACounterComesWithItsSectionAndStays) {
    EXPECT_FALSE(Element(1)._elementParent->IsActive());
    EXPECT_TRUE(Element(1)._disableOnActivate->IsActive());
    Stats().UnlockedSections.Add(1);
    EXPECT_TRUE(Element(1)._elementParent->IsActive());
    EXPECT_FALSE(Element(1)._disableOnActivate->IsActive());
    EXPECT_FALSE(Element(2)._elementParent->IsActive());
    GoHome();
    GoTo(SceneIndices::Event);
    EXPECT_TRUE(Element(1)._elementParent->IsActive());
}

TEST_F(LevelElementTest, AnElementWaitsForAllOfItsSections) {
    LevelElement& element = Element(3);
    element._elementIndices = {2, 3};
    // The later section is unlocked first, to show that one of the two is not enough.
    Stats().UnlockedSections.Add(3);
    EXPECT_FALSE(element._elementParent->IsActive());
    Stats().UnlockedSections.Add(2);
    EXPECT_TRUE(element._elementParent->IsActive());
}

TEST_F(LevelElementTest, TheBoatBringsItsGuestsOnceInAnEvent) {
    const int before = Stats().VisitorAmount.Get();
    Stats().UnlockedSections.Add(3);
    Pass(1);
    EXPECT_EQ(Stats().VisitorAmount.Get(), before + 4);
    GoHome();
    // Section 3 is still unlocked on return, yet the four guests must not be added again.
    GoTo(SceneIndices::Event);
    EXPECT_EQ(Stats().VisitorAmount.Get(), before + 4);
}
