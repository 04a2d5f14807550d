#pragma once
#include "engine/scene/Component.h"

class PrefsManager;
class SceneList;
class Templates;
class Texts;

// Stands first in the scene that starts the game: shows the loading screen, which outlives the scene.
class BootstrapSetup : public Component {
public:
    void Construct(Texts& texts, PrefsManager& prefs, Templates& templates, SceneList& scenes);
    static constexpr auto Inject = &BootstrapSetup::Construct;
};
