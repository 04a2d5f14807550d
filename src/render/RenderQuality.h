#pragma once

// What a device can afford.
struct RenderQuality {
    float scale = 1;          // of the 3D picture against the screen
    int samples = 4;          // a pixel, for smooth edges; 0: none
    int shadowPixels = 2048;  // along the shorter side of the shadow map
    int shadowTaps = 8;       // 1, 4 or 8: softness of shadows
    bool wholeShadows = true; // people cast their real shadow, not that of a simple shape a limb

    bool operator==(const RenderQuality&) const = default;

    static const RenderQuality Low, High,
        Picture; // without a graphics card; with one; for pictures that nobody waits for
};
inline constexpr RenderQuality RenderQuality::Low{1, 0, 1024, 1, false};
inline constexpr RenderQuality RenderQuality::High{1, 4, 2048, 8, true};
inline constexpr RenderQuality RenderQuality::Picture{2, 4, 4096, 8, true};
