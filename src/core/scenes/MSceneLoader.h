#pragma once
#include <deque>
#include <functional>
#include <memory>

#include "core/scenes/SceneIndices.h"
#include "core/scenes/SceneList.h"
#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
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

// Every change of scene after the start of the game: covers the screen, reads the level, makes the scene, announces it,
// and sees to it that the cover goes again.
//
// Changes wait for each other, and none is skipped: somebody may wait for it. Only who is leaving can't ask for
// another: once a scene is about to take the place of all others, what these still want goes with them.
class MSceneLoader {
public:
    static constexpr double LongestCover = 3; // seconds of game time that it stays once the scene is there

    Signal<SceneIndices> SceneLoaded; // the scene of a change is there

    void Construct(Templates& templates);
    static constexpr auto Inject = &MSceneLoader::Construct;

    // Reads the park of the player or the event's behind the cover: the player's number may still change when he asks.
    void LoadScene(SceneIndices index, SceneChange change);
    // Once the player has reached another park. When that is there the cover goes, or who asked calls HideScreen.
    void LoadNextLevel(std::function<void()> onFadeInCompleted = {}, std::function<void()> onTransitionComplete = {});
    void ReloadActivePark(); // the event's while the player is there
    void HideScreen();       // once a change, and not before the last one
    Tween FadeIn(bool fade); // false: away with it
    bool IsCovered() const;  // the player can't see much yet
    bool IsChanging() const { return !_changes.empty(); }
    bool IsLeaving() const; // another scene takes the place of those that are there: ask before you save what needs it

    // As long as somebody keeps this, the next scene waits, and so do links: the player is about to get something in
    // the one that is there, such as what an ad pays.
    using Hold = std::shared_ptr<const void>;
    Hold HoldScene();
    bool IsHeld() const { return !_hold.expired(); }

private:
    struct Asked {
        SceneIndices index;
        SceneChange change;
    };
    Task<> ChangeInTurn();
    Task<> Load(Asked asked);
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
    std::deque<Asked> _changes; // the first is under way
    bool _isChanging = false;
    SceneCover* _cover = nullptr;
    Tween _fading;
    bool _hidden = false;
    CancelSource _hiddenSource; // ends the guard of an earlier change
    std::weak_ptr<const void> _hold;
};
