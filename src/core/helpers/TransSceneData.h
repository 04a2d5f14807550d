#pragma once

// What scenes hand to one another. It stays as it is when a scene ends.
struct TransSceneData {
    int MaxLevel = 0;                // that a building of the park can reach now
    bool MainSceneWasLoaded = false; // a park has been open since the game was started
};
