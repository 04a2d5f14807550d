#pragma once
#include <filesystem>

#include "core/script/Sights.h"
#include "core/systems/Infos.h"
#include "core/systems/ParkSession.h"
#include "core/systems/UpdateProvider.h"
#include "core/texts/Texts.h"
#include "engine/content/Templates.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Animations.h"
#include "engine/motion/Animators.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Container.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Speaker.h"
#include "engine/world/Application.h"
#include "engine/world/Screen.h"
#include "engine/world/Touches.h"
#include "engine/world/models/Recipes.h"
#include "platform/OutsideServices.h"
#include "platform/haptics/DeviceHaptics.h"

// What exists once while the game runs, in place of singletons, whatever scene comes and goes. Made by app/; a test can
// run two side by side. The managers of the game are made in its container.
class Process {
public:
    explicit Process(const std::filesystem::path& assets);

    // In the order in which they depend on each other: scenes go first.
    Clock clock;
    Random random;
    Application application;
    Screen screen;
    Touches touches;
    Sights sights;
    OutsideServices services;
    Speaker speaker;       // closed: only a game with a window is heard
    DeviceHaptics haptics; // and felt
    Kinds kinds;
    Templates templates;
    Recipes recipes;
    Animations animations;
    Animators animators;
    Texts texts;
    Tweens tweens; // of what outlives scenes; each scene has its own
    Infos infos;
    ParkSession park;
    PhaseList phases;
    UpdateProvider updates;
    Container container;
    Scenes scenes;
};
