#pragma once
#include <boost/describe/enum.hpp>

// What the game asks a haptic for.
enum class VibroEvent {
    Unpacking = 0,    // a packed box is opened
    NewStarLevel = 1, // of a building
    NewLevel = 2,
    GameScreenButton = 3, // on to the next park
    LevelUpgradePurchase = 4,
    VibrationEnabled = 5,
    Tap = 6, // a worker is hurried
    LevelQuestEnded = 7,
    RunningAcceleration = 8,
    BossFight = 9,
    RunningBossTransition = 10,
};
BOOST_DESCRIBE_ENUM(VibroEvent, Unpacking, NewStarLevel, NewLevel, GameScreenButton, LevelUpgradePurchase,
                    VibrationEnabled, Tap, LevelQuestEnded, RunningAcceleration, BossFight, RunningBossTransition)
