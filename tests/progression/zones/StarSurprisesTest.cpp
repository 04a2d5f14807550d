/*
 * Lets a park grow in no time, clears away what lies over it and expects a sight that asks for
 * stars to appear, and to be there again after a restart.
 */
#include "progression/zones/StarSurprises.h"

#include <gtest/gtest.h>

#include "app/benchmarks/GrownPark.h"
#include "app/player/WindowGuide.h"
#include "engine/scene/Scene.h"
#include "park/levels/Level.h"
#include "progression/zones/StarSight.h"
#include "ui/base/MUI.h"
#include "ui/queue/QueuedEventsController.h"

TEST(StarSurprises, ComeOnceTheParkCanBeSeenAndStay) {
    GrownPark park(1, 0); // has just earned all its stars
    const auto isThere = [&park] {
        return std::ranges::any_of(park.CurrentLevel().Owner().FindAllBelow<StarSight>(), [](const StarSight* sight) {
            return sight->_stars > 0 && sight->Owner().IsActive();
        });
    };
    EXPECT_FALSE(isThere());
    Container& container = park.CurrentLevel().In().container;
    container.Get<QueuedEventsController>().AbandonAllEvents(); // lessons of a park that grew in no time
    // Up to 60 times an open window is left and a second passes, because the sights wait until the
    // park is in view.
    for (int looks = 0; looks < 60 && !isThere(); ++looks) {
        WindowGuide::Leave(container.Get<MUI>());
        park.Run(1);
    }
    EXPECT_TRUE(isThere());

    park.Start();
    park.Run(1);
    EXPECT_TRUE(isThere());
}
