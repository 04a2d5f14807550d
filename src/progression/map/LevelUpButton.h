#pragma once
#include <vector>

#include "engine/widgets/drawing/Icon.h"
#include "ui/elements/ITipOwner.h"
#include "ui/elements/MarkableButton.h"

class FootButton;
class GameStats;
class Image;
class Label;
class LockableButton;
class MGame;
class MLevelQuest;
class MRemoteConfig;
class PrefsManager;
class Rect;
class Texts;
struct LevelStats;

// Leads to the next park. In the very first one it opens once a building has come far enough. The marker says that the
// player may go.
class LevelUpButton : public MarkableButton, public ITipOwner {
public:
    static constexpr int NewMapUnlockLevel = 25;

    Ref<FootButton> _view;
    Ref<::LockableButton> _lockableButton;
    Ref<::Label> _text;
    std::vector<Ref<Image>> _icon; // where its icon shows:
    IconName _newMapSprite;        // while it leads to the map,
    IconName _defaultSprite;       // or to a small window, as the remote switch "use_new_map" says

    Signal<> Clicked;

    void Construct();
    static constexpr auto Inject = &LevelUpButton::Construct;

    void ForceShow(); // from now on for good, also before its neighbours come
    ::LockableButton& LockableButton() const { return *_lockableButton; }

    const Rect& SpawnPoint() const override;
    std::string Label() const override; // what unlocks it

private:
    void Subscribe() override;
    void Unsubscribe() override { _openedDisposable.Clear(); }
    void OnClick();
    bool LeadsToMap() const; // else to a small window
    void ShowMayGo(bool mayGo);

    friend Container;
    struct Needs {
        const MGame& mGame;
        const MLevelQuest& mLevelQuest;
        const MRemoteConfig& mRemoteConfig;
        const GameStats& gameStats;
        const LevelStats& levelStats;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _openedDisposable;
};
BOOST_DESCRIBE_STRUCT(LevelUpButton, (MarkableButton),
                      (_view, _lockableButton, _text, _icon, _newMapSprite, _defaultSprite))
