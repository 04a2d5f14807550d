#include <gtest/gtest.h>

#include "park/buildings/BuildingComponent.h"
#include "park/skins/SkinController.h"
#include "park/skins/SkinsInfo.h"
#include "park/skins/StationSkin.h"
#include "support/TestPark.h"

namespace {

struct SkinsTest : testing::Test, TestPark {
    std::vector<Object*> looks;

    BuildingInfo& BuildSlide(int savedSkin) {
        config._buildingsSkinsConfigs = {{StationType::Slide, "config/skins/Slide"}};
        stats.Station(StationType::Slide).SkinIndex.Set(savedSkin);
        Build({.type = StationType::Reception});
        BuildingInfo& slide = Build({.type = StationType::Slide, .at = {20, 0, 0}});
        SkinsInfo& skins = slide.Owner().AddChild("Looks").Add<SkinsInfo>();
        for (const char* look : {"Splash", "Duck", "Rainbow"}) {
            looks.push_back(&skins.Owner().AddChild(look));
            skins._skins[look] = looks.back()->Add<StationSkin>();
        }
        Open();
        Pass(0.1);
        return slide;
    }
    std::vector<bool> Shown() const {
        std::vector<bool> shown;
        for (const Object* look : looks) shown.push_back(look->IsActive());
        return shown;
    }
};

TEST_F(SkinsTest, TheLookIsKeptAndRaisesTheIncome) {
    const BuildingComponent& slide = *BuildSlide(2).BuildingComponent;
    EXPECT_EQ(Shown(), (std::vector{false, false, true}));
    const double income = slide.CurrentIncome();
    slide.SkinController->SetSkin(1, false); // only to look at
    EXPECT_EQ(Shown(), (std::vector{false, true, false}));
    EXPECT_EQ(slide.CurrentIncome(), income);
    slide.SkinController->ApplySkin(1);
    EXPECT_EQ(slide.CurrentIncome(), income / 1.5 * 1.25);
}

TEST_F(SkinsTest, ALookThatTheContentDoesNotHaveIsTheFirst) {
    const BuildingComponent& slide = *BuildSlide(7).BuildingComponent;
    EXPECT_EQ(Shown(), (std::vector{true, false, false}));
    EXPECT_EQ(slide.SkinController->GetIncomeModifier(), 1.25);
}

} // namespace
