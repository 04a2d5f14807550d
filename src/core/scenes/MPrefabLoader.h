#pragma once
#include <set>
#include <string>

#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
#include "engine/scene/Container.h"

class GameConfig;
class GameStats;
class LevelConfig;
class Scenes;
class Templates;
struct Template;

// Reads the level of a park while the screen is covered. A park begins only once its level is there.
class MPrefabLoader {
public:
    static constexpr int Attempts = 3;
    static constexpr double PauseBetween = 0.5; // seconds

    const Template* LoadedLevel = nullptr; // of the park to come; none until it has been read

    void PreLoadNextLevel(bool eventLevel);

    // Of the park that the player has reached, or of the event's. A level that can't be read is tried again, and ends
    // the game in the end, which then says what is wrong. Whoever loads another one takes the place of this.
    void LoadingLevelAsync(bool eventLevel);

    void UnloadUnusedLevels(const LevelConfig& currentConfig); // once a park has begun
    void UnloadConfig(const LevelConfig& currentConfig, const LevelConfig& config);

private:
    Task<> Load(std::string level);

    friend Container;
    struct Needs {
        const GameConfig& gameConfig;
        GameStats& gameStats;
        Templates& templates;
        Scenes& scenes;
    };
    Given<Needs> _needs;
    CancelSource _loading;
    std::set<std::string> _handles; // levels in memory
};
