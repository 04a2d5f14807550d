#pragma once

enum class SceneIndices {
    Bootstrap = 0, // the loading screen
    Main = 1,      // the park
    Meta = 2,      // the city, beside the park
    Event = 3,     // the candy event's park
};
