#pragma once
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/content/Templates.h"
#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Object.h"
#include "progression/quests/track/LevelQuestReward.h"
#include "ui/elements/ITipOwner.h"

class Button;
class Clock;
class GemPromise;
class Random;
class Rect;
class SimpleRewardIcon;
class Texts;
class Tweens;

struct LevelQuestRewardButtonVisual {
    LevelQuestRewardState State = LevelQuestRewardState::Locked;
    Object* Visual = nullptr; // shown in that state
};
BOOST_DESCRIBE_STRUCT(LevelQuestRewardButtonVisual, (), (State, Visual))

// A step of the reward track, which calls while its reward can be taken.
class LevelQuestRewardButton : public PooledBehaviour, public ITipOwner {
public:
    Button* _button = nullptr;
    Object* _iconParent = nullptr;             // grows while the reward can be taken, which flies from here
    Rect* _reward = nullptr;                   // place of its icon
    Object* _onAvailableScalingRoot = nullptr; // pulses meanwhile
    std::vector<LevelQuestRewardButtonVisual> _buttonVisuals;
    float _interval = 0.2f;               // seconds between two pulses
    float _punchScale = 0.3f;             // by how much it grows in one
    float _punchDuration = 0.3f;          // seconds
    float _angle = 6;                     // degrees that it wobbles
    float _rotationSpeed = 6;             // radians a second
    TemplateOf<PooledBehaviour> _opening; // light round it as its reward can be taken from now on

    Signal<> Clicked; // to take its reward

    void Initialize(const Reward& reward, LevelQuestRewardState state);
    void ShowState(LevelQuestRewardState state);
    void Open(); // its reward can be taken from now on: it jumps up
    const Object& IconParent() const { return *_iconParent; }
    const Rect& SpawnPoint() const override { return *_reward; }
    std::string Label() const override;
    LevelQuestRewardState State() const { return _currentState; }

    void OnSpawnFromPool() override;
    void OnReturnToPool() override;
    void Update() override;

private:
    static constexpr float CallingSize = 1.45f; // while it can be taken
    void Answer();
    void Pulse();
    void StopPulse();

    friend Container;
    struct Needs {
        Tweens& tweens;
        const Clock& clock;
        Random& random;
        Templates& templates;
        MPool& mPool;
        const GemPromise& gemPromise;
        Texts& texts;
    };
    Given<Needs> _needs;
    LevelQuestRewardState _currentState = LevelQuestRewardState::Locked;
    float _ownSpeed = 0;
    SimpleRewardIcon* _rewardIcon = nullptr;
    Tween _scalingTween;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(LevelQuestRewardButton, (PooledBehaviour),
                      (_button, _iconParent, _reward, _onAvailableScalingRoot, _buttonVisuals, _interval, _punchScale,
                       _punchDuration, _angle, _rotationSpeed, _opening))
