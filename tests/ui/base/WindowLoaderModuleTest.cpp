#include "ui/base/WindowLoaderModule.h"

#include <gtest/gtest.h>

#include "support/Showing.h"
#include "ui/base/MUI.h"

TEST(WindowLoaderModule, RemovesAWindowUnlessItIsWantedAgain) {
    Showing showing;
    WindowLoaderModule& loader = showing.AddWindows()._windowLoaderModule;
    const Template plain{"Plain", ParseContent(R"({ "components": { "Rect": {}, "EmptyWindow": {} } })").get_object()};
    loader._assets["Settings"].it = &plain;
    const Window& window = loader.GetWindow("Settings");
    loader.UnloadWindow("Settings", 2);
    showing.Wait(1.9);
    EXPECT_EQ(&loader.GetWindow("Settings"), &window);
    showing.Wait(3);
    EXPECT_EQ(loader.AllLoadedWindows().size(), 1);

    loader.UnloadWindow("Settings", 2);
    showing.Wait(2.1);
    EXPECT_TRUE(loader.AllLoadedWindows().empty());
}
