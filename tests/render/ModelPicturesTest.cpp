/*
 * Has a model drawn into a texture, which a second request must return again, and reads the pixels
 * back to see that the figure covers the middle and nearly the full height.
 */
#include "render/ModelPictures.h"

#include <gtest/gtest.h>

#include "core/Process.h"
#include "render/DriverLeaks.h"
#include "render/Graphics.h"

namespace {

TEST(ModelPicturesTest, AThingFillsItsPictureAndIsDrawnOnce) {
    // Declared first and so destroyed last, after the objects that hold driver resources have let
    // go of them.
    const DriverLeaks driverLeaks;
    Graphics graphics;
    const Renderer renderer(RenderQuality::Low);
    Process process(SPLASHVALE_SOURCE_ASSETS);
    ModelPictures pictures(renderer, process.templates, process.container);

    const GLuint texture = pictures.Of("characters/Player");
    EXPECT_EQ(pictures.Of("characters/Player"), texture);

    const Framebuffer reading;
    glBindFramebuffer(GL_FRAMEBUFFER, reading);
    // glReadPixels reads from a framebuffer, so the texture is attached to one.
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    constexpr int Size = ModelPictures::Pixels;
    std::vector<Bytes4> pixels(Size * Size);
    glReadPixels(0, 0, Size, Size, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    const auto row = [&](int y) { return std::span(pixels).subspan(static_cast<std::size_t>(y * Size), Size); };
    const auto isSeen = [](Bytes4 pixel) { return pixel.a > 0; };
    EXPECT_EQ(pixels[0].a, 0);
    EXPECT_TRUE(isSeen(row(Size / 2)[Size / 2]));
    // Row 0 is the lowest. The topmost row is empty and the one at 95% of the height is not, which
    // leaves a thin margin above the figure.
    EXPECT_TRUE(std::ranges::none_of(row(Size - 1), isSeen));
    EXPECT_TRUE(std::ranges::any_of(row(Size * 19 / 20), isSeen));
}

} // namespace
