#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/stations/StationType.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Object.h"
#include "engine/widgets/drawing/Tone.h"
#include "ui/elements/ITipOwner.h"

class CanvasGroup;
class Image;
class Label;
class LevelConfig;
class Rect;
class Texts;
class Tweens;

enum class LevelViewState {
    Locked = 0,
    InProgress = 1,
    Claim = 2, // the player may leave it
    Completed = 3,
    ClaimQuests = 4, // all buildings are at the top, but quests are left
};
BOOST_DESCRIBE_ENUM(LevelViewState, Locked, InProgress, Claim, Completed, ClaimQuests)

struct LevelViewLook {
    Vec2 size{0};     // units
    float island = 0; // size of its picture
    float text = 0;   // size of its name
    Color tint{1}, textColor{0};
};
BOOST_DESCRIBE_STRUCT(LevelViewLook, (), (size, island, text, tint, textColor))

// A park as an island of the map: behind the player, here, or still to come. A tap on one to come says when it opens.
class LevelView : public Component, public ITipOwner {
public:
    Ref<Rect> _rect;
    Ref<Image> _preview;
    Ref<::Label> _parkNameText;
    Ref<CanvasGroup> _stations; // pale while it is locked: a caption, and pictures of the last ones to be built
    Ref<::Label> _parksStationText;
    std::vector<Ref<Image>> _stationIcons;
    float _disabledAlpha = 0.7f;
    Ref<Object> _lockedState, _completedState;
    Ref<Object> _mist;    // over it while it is locked
    Ref<Object> _rewards; // for who completes it
    Ref<::Label> _rewardAmount;
    Ref<Image> _mainBadge, _badgeGlow; // the rank of the round in which the park was completed
    std::map<LevelViewState, LevelViewLook> _looks;
    std::vector<Ref<Object>> _signs; // all that tells something about it

    void Wake() override;
    void Disable() override;
    void SetPark(const LevelConfig& park, const LevelConfig& before);
    void SwitchState(LevelViewState state);
    void Enlarge(float scale, float signs); // itself with its picture, and its signs
    void SetBadge(const std::string& icon) const;
    void AnimateBadgeChange(const std::string& newBadge, bool skipFirstPart);

    ::Rect& Rect() const { return *_rect; }
    LevelViewState State() const { return _state; }

    const ::Rect& SpawnPoint() const override;
    std::string Label() const override;

private:
    void ShowStations(const std::vector<StationType>& sequence) const;

    friend Container;
    struct Needs {
        Texts& texts;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    const LevelConfig* _parkBefore = nullptr;
    Subscriptions _lifetime;
    LevelViewState _state = LevelViewState::Locked;
};
BOOST_DESCRIBE_STRUCT(LevelView, (),
                      (_rect, _preview, _parkNameText, _stations, _parksStationText, _stationIcons, _disabledAlpha,
                       _lockedState, _completedState, _mist, _rewards, _rewardAmount, _mainBadge, _badgeGlow, _looks,
                       _signs))
