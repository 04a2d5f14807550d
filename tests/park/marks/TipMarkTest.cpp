/*
 * Checks that the marks above tip jars show what lies in them, and that a click on one mark pays
 * out its own jar and leaves the others alone. Jars are instantiated into a running park, the mark
 * plan places the marks, and the visible ones are read back as text.
 */
#include "park/marks/TipMark.h"

#include <gmock/gmock.h>

#include "core/stats/LevelStats.h"
#include "engine/content/Templates.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/tips/TipsInfo.h"
#include "support/TestPark.h"

namespace {

struct TipMarkTest : testing::Test, TestPark {
    TipMarkTest() {
        Open();
        Pass(0.1);
    }
    TipsInfo& AddJar(double amount) {
        Object& jar = process->templates.Instantiate("levels/spots/TipJar", scene->Root());
        jar.SetActive(true);
        Pass(Step);
        jar.Find<TipsInfo>()->Amount.Set(amount);
        return *jar.Find<TipsInfo>();
    }
    // Places the marks anew before reading them and skips those whose body is switched off, which
    // is why the jar with 0 is missing from the expected lists.
    std::vector<std::string> Shown() {
        scene->container.Get<MarkPlan>().PlaceAll();
        std::vector<std::string> amounts;
        for (const TipMark* mark : scene->Root().FindAllBelow<TipMark>())
            if (mark->_body->Owner().IsActiveItself()) amounts.push_back(mark->_amount->Text());
        return amounts;
    }
};

TEST_F(TipMarkTest, EachJarShowsItsOwnAmountAndIsEmptiedByItself) {
    AddJar(0);
    const TipsInfo &first = AddJar(100), &second = AddJar(250);
    EXPECT_THAT(Shown(), testing::UnorderedElementsAre("100", "250"));
    const double money = stats.Money.Get();
    for (const TipMark* mark : scene->Root().FindAllBelow<TipMark>())
        if (mark->IsFor(first)) mark->_body->Owner().Find<Button>()->Click();
    EXPECT_EQ(stats.Money.Get(), money + 100);
    EXPECT_EQ(second.Amount.Get(), 250);
    EXPECT_THAT(Shown(), testing::ElementsAre("250"));
}

} // namespace
