#pragma once
#include <functional>

#include "core/scenes/SceneIndices.h"
#include "core/scenes/SceneList.h"
#include "engine/frame/CancelToken.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Container.h"

class MPrefabLoader;
class ParkSession;
class SceneCover;
class Scenes;
class Templates;
class Tweens;

struct SceneChange {
    SceneMode sceneMode = SceneMode::Single;
    bool reloadScene = false; // also when it is there already
    bool fade = true;         // covers the screen first; else it uncovers it
    std::function<void()> onFadeInCompleted = {}, onTransitionComplete = {};
};

// Every change of scene after the start of the game: covers the screen, waits for the level, makes the scene, announces
// it, and sees to it that the cover goes again.
class MSceneLoader {
public:
    static constexpr double LongestCover = 3; // seconds of game time that it stays once the scene is there

    Signal<SceneIndices> SceneLoaded; // the scene of a change is there

    void Construct(Templates& templates);
    static constexpr auto Inject = &MSceneLoader::Construct;

    void LoadScene(SceneIndices index, SceneChange change);
    // Once the player has reached another park. When that is there the cover goes, or who asked calls HideScreen.
    void LoadNextLevel(std::function<void()> onFadeInCompleted = {}, std::function<void()> onTransitionComplete = {});
    void ReloadActivePark(); // the event's while the player is there
    void HideScreen();       // once a change
    Tween FadeIn(bool fade); // false: away with it
    bool IsCovered() const;  // the player can't see much yet

private:
    Task<> Load(SceneIndices index, SceneChange change);
    Task<> GuardCover();

    friend Container;
    struct Needs {
        SceneList& sceneList;
        MPrefabLoader& mPrefabLoader;
        ParkSession& parkSession;
        Scenes& scenes;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    SceneCover* _cover = nullptr;
    Tween _fading;
    bool _hidden = false;
    CancelSource _hiddenSource; // ends the guard of an earlier change
};
