/*
 * Opens five windows, cuts their openings short at various moments and checks that afterwards
 * their parts look as they did the first time. Watch records the size and alpha of the parts over
 * two seconds, once after an undisturbed opening and once after the interrupted ones, and the test
 * compares the two records.
 */
#include <gtest/gtest.h>

#include "assistant/window/AssistantPopup.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Rect.h"
#include "events/challenge/ChallengeAnnouncePopups.h"
#include "monetisation/offers/ultimate/UltimateOfferWindow.h"
#include "monetisation/shop/window/ShopWindow.h"
#include "rewards/daily/window/DailyRewardPopup.h"
#include "support/TestPark.h"
#include "ui/base/MUI.h"

namespace {

struct ReopenedWindows : testing::Test, TestPark {
    using Looks = std::map<const Object*, Vec3>; // size, height and alpha, the least of each: much of it pulses

    Looks Watch(const Window& window) {
        Looks least;
        // The least over two seconds does not depend on where in its pulse a part begins, provided
        // a whole swing fits in: one between 1 and 1.08 gives 1 both times.
        for (int step = 0; step < 2 * Clock::StepsPerSecond; ++step) {
            Pass(1. / Clock::StepsPerSecond);
            scene->container.Get<Tweens>().Show();
            for (const Rect* rect : window.Owner().FindAllBelow<Rect>()) {
                const Object& part = rect->Owner();
                const auto* group = part.Find<CanvasGroup>();
                const Vec3 now(part.LocalScale().x, part.LocalScale().y, group ? group->_alpha : 1);
                if (!part.IsActive()) continue;
                const auto [seen, isFirst] = least.try_emplace(&part, now);
                seen->second = glm::min(seen->second, now);
            }
        }
        return least;
    }
    void Open(Window& window, double seconds) {
        window.ContinueOpenByFade(); // whatever waits for the screen
        Pass(seconds);
    }
};

TEST_F(ReopenedWindows, LookAsTheFirstTimeHoweverTheyWereCutShort) {
    // Needs its full name, since Open(Window&, double) in the fixture hides it.
    TestPark::Open();
    const MUI& ui = scene->container.Get<MUI>();
    for (Window* window :
         std::initializer_list<Window*>{&ui.GetWindow<ChallengeActiveAnnouncePopup>(), &ui.GetWindow<ShopWindow>(),
                                        &ui.GetWindow<AssistantPopup>(), &ui.GetWindow<UltimateOfferWindow>(),
                                        &ui.GetWindow<DailyRewardPopup>()}) {
        Open(*window, 3);
        const Looks first = Watch(*window);
        // A close cuts off the opening of the round before: the first finds the window fully open,
        // the second 0.05 seconds into its opening. The last opening is not cut but runs on during
        // the wait below.
        for (const double moment : {0.05, 0.15, 0.3, 0.45, 0.7, 1.}) {
            window->Close();
            Pass(0.05);
            Open(*window, moment);
        }
        Pass(3);
        // A part met in one record alone is passed over. The distance spans the three values
        // together: width and height both off by 0.015 make 0.021 and fail.
        for (const auto& [part, look] : Watch(*window))
            if (const auto before = first.find(part); before != first.end())
                EXPECT_LT(glm::distance(look, before->second), 0.02f)
                    << window->Owner().name << ": " << part->Parent()->name << "/" << part->name;
        window->Close();
    }
}

} // namespace
