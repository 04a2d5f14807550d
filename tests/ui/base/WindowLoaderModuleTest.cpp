/*
 * Checks the delayed removal of windows: asking the loader for one within the delay keeps it,
 * while opening it through an old reference does not.
 */
#include "ui/base/WindowLoaderModule.h"

#include <gtest/gtest.h>

#include "support/Showing.h"
#include "ui/base/MUI.h"

TEST(WindowLoaderModule, RemovesAWindowUnlessItIsWantedAgain) {
    Showing showing;
    WindowLoaderModule& loader = showing.AddWindows()._windowLoaderModule;
    const Template plain{"Plain", ParseContent(R"({ "components": { "Rect": {}, "EmptyWindow": {} } })").get_object()};
    loader._assets["Settings"].it = &plain;
    Window& window = loader.GetWindow("Settings");
    loader.UnloadWindow("Settings", 2);
    showing.Wait(1.9);
    // This call does more than compare: at 1.9 of 2 seconds it calls the removal off.
    EXPECT_EQ(&loader.GetWindow("Settings"), &window);
    showing.Wait(3);
    EXPECT_EQ(loader.AllLoadedWindows().size(), 1);

    loader.UnloadWindow("Settings", 2);
    bool isClosed = false;
    window.Open(); // by who has known it before
    const Subscription closing = window.Closed1.Subscribe([&] { isClosed = true; });
    showing.Wait(2.1);
    EXPECT_TRUE(loader.AllLoadedWindows().empty());
    EXPECT_TRUE(isClosed) << "whoever waits for that goes on";
}
