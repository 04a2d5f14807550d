#pragma once
#include <algorithm>
#include <cmath>

// What a device can afford.
struct RenderQuality {
    float scale = 1;          // of the 3D picture against the screen
    int mostPixels = 0;       // of the 3D picture, which is coarser than a larger screen; 0: any number
    bool smoothEdges = false; // cheaply, once the picture is finished
    int samples = 4;          // a pixel, for smooth edges; 0: none
    int shadowPixels = 2048;  // along the shorter side of the shadow map
    int shadowTaps = 8;       // 1, 4 or 8: softness of shadows
    bool wholeShadows = true; // people cast their real shadow, not that of a simple shape a limb
    bool footShades = true;   // where people stand the ground is darker
    bool contours = true;     // people who are small in the picture have a dark line round them
    bool keepsStill = false;  // draws the still world once, while the camera rests
    int roundness = 1;        // of people who are small in the picture; see Recipes

    bool operator==(const RenderQuality&) const = default;
    float ScaleFor(int width, int height) const {
        const float pixels = static_cast<float>(width) * static_cast<float>(height);
        return mostPixels == 0 ? scale : std::min(scale, std::sqrt(static_cast<float>(mostPixels) / pixels));
    }

    static const RenderQuality Low;             // holds 30 pictures a second without a graphics card
    static const RenderQuality High;            // with one
    static const RenderQuality HighWithoutCard; // nearly as quick as low
    static const RenderQuality Picture;         // nobody waits for it
};
inline constexpr int AffordedWithoutCard = 1'500'000; // pixels
inline constexpr RenderQuality RenderQuality::Low{.mostPixels = AffordedWithoutCard,
                                                  .smoothEdges = true,
                                                  .samples = 0,
                                                  .shadowPixels = 1024,
                                                  .shadowTaps = 1,
                                                  .wholeShadows = false,
                                                  .contours = false,
                                                  .keepsStill = true};
inline constexpr RenderQuality RenderQuality::High{};
inline constexpr RenderQuality RenderQuality::HighWithoutCard{.mostPixels = AffordedWithoutCard,
                                                              .smoothEdges = true,
                                                              .samples = 0,
                                                              .shadowTaps = 4,
                                                              .contours = false,
                                                              .keepsStill = true};
inline constexpr RenderQuality RenderQuality::Picture{.scale = 2, .samples = 0, .shadowPixels = 4096};
