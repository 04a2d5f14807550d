#pragma once
#include <map>
#include <string>

#include "engine/scene/Object.h"
#include "engine/widgets/drawing/Tone.h"

class Image;
class Label;
class LevelConfig;
class Rect;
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

// A park as an island of the map: behind the player, here, or still to come.
class LevelView : public Component {
public:
    Ref<Rect> _rect;
    Ref<Image> _preview;
    Ref<Label> _parkNameText;
    Ref<Object> _lockedState, _completedState;
    Ref<Object> _rewards; // for who completes it
    Ref<Label> _rewardAmount;
    Ref<Image> _mainBadge, _badgeGlow; // the rank of the round in which the park was completed
    std::map<LevelViewState, LevelViewLook> _looks;

    void SetPark(const LevelConfig& park);
    void SwitchState(LevelViewState state);
    void SetBadge(const std::string& icon) const;
    void AnimateBadgeChange(const std::string& newBadge, bool skipFirstPart);

    ::Rect& Rect() const { return *_rect; }
    ::Rect& MainBadgeRect() const;
    LevelViewState State() const { return _state; }

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
    LevelViewState _state = LevelViewState::Locked;
};
BOOST_DESCRIBE_STRUCT(LevelView, (),
                      (_rect, _preview, _parkNameText, _lockedState, _completedState, _rewards, _rewardAmount,
                       _mainBadge, _badgeGlow, _looks))
