/*
 * Lays two rows of things over each other and checks which of them can be touched, under which
 * names and where. Sights asks each layer what it shows and what a finger would hit at a place,
 * and a thing is usable if nothing in front takes the touch. A layer stays until its token is
 * cancelled.
 */
#include "core/script/Sights.h"

#include <gmock/gmock.h>

#include "core/Process.h"

using testing::ElementsAre;

namespace {

// Things side by side, one pixel wide each.
struct Row : SightLayer {
    std::vector<const Object*> things;
    std::vector<Sight> Look() const override {
        std::vector<Sight> sights;
        // A null is a gap: it shows nothing and lets the touch through to the layer behind.
        for (std::size_t i = 0; i < things.size(); ++i)
            if (things[i]) sights.push_back({Sight::Kind::Button, things[i], Vec2(i, 0), {}});
        return sights;
    }
    // The place has to lie within the row, as the index isn't checked; hence the windows are
    // padded with nulls to the park's length.
    const Object* TouchedAt(Vec2 place) const override { return things[static_cast<std::size_t>(place.x)]; }
};

} // namespace

TEST(Sights, AFingerReachesOnlyWhatNothingCovers) {
    Process process(SPLASHVALE_SOURCE_ASSETS);
    Object& root = process.scenes.Add("Park").Root();
    Object& slide = root.AddChild("Slide");
    Object& bar = root.AddChild("Bar");
    Object& anotherBar = root.AddChild("Bar");
    Object& buy = root.AddChild("Buy");
    Object& price = buy.AddChild("Price");

    Row park, windows;
    park.things = {&slide, &bar, &anotherBar};
    windows.things = {&price, nullptr, nullptr};
    Sights sights;
    CancelSource window;
    sights.Add({}, 100, park);
    sights.Add(window.Token(), 0, windows);

    std::vector<std::string> names;
    for (const Sights::Named& sight : sights.Look()) names.push_back(sight.name + (sight.isUsable ? "" : " off"));
    // The second thing of the same name gets a number, so a script can tell the two bars apart.
    EXPECT_THAT(names, ElementsAre("Price", "Slide off", "Bar", "Bar#2"));
    EXPECT_EQ(sights.PlaceOf("Bar#2"), Vec2(2, 0));
    EXPECT_EQ(sights.PlaceOf("Price"), Vec2(0, 0));
    EXPECT_THROW(sights.PlaceOf("Slide"), std::runtime_error); // the price is in front of it
    EXPECT_THROW(sights.PlaceOf("Jacuzzi"), std::runtime_error);

    window.Cancel(); // closed
    EXPECT_EQ(sights.PlaceOf("Slide"), Vec2(0, 0));
}
