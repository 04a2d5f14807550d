/*
 * Runs one step of the reward track, a pooled button that holds the icon of its reward. After
 * spawning, Initialize has to give it a reward and a state before its label can be asked for. From
 * then on ShowState sets the resting look of a state, Open adds the jump and light of a step that
 * has just become available, and Update wobbles the icon. Going back to the pool undoes the pulse
 * and gives up the icon.
 */
#include "progression/quests/window/LevelQuestRewardButton.h"

#include <cmath>

#include "core/pool/MPool.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Random.h"
#include "engine/motion/Tweens.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Rect.h"
#include "rewards/GemPromise.h"
#include "rewards/SimpleRewardIcon.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/Glitter.h"
#include "ui/elements/TipController.h"

static const ContentKind<LevelQuestRewardButton> levelQuestRewardButtonKind;

void LevelQuestRewardButton::Initialize(const Reward& reward, LevelQuestRewardState state) {
    _rewardIcon = &SimpleRewardIcon::Get(reward, _needs->mPool, _needs->templates, _reward->Owner());
    _rewardIcon->MainRect().SetSize(_reward->Size());
    ShowState(state);
}

void LevelQuestRewardButton::OnSpawnFromPool() {
    PooledBehaviour::OnSpawnFromPool();
    // The random part is rounded to a whole number from -2 to 1, so a speed of 6 becomes 4 to 7.
    _ownSpeed = _rotationSpeed + std::round(_needs->random.Range("TrackReward", -2, 1)); // not in step with others
    _lifetime.Add(_button->Clicked.Subscribe([this] { Answer(); }));
}

std::string LevelQuestRewardButton::Label() const {
    const Reward& reward = *_rewardIcon->Reward();
    return _needs->texts.Get("TrackWaits/" + reward.Preview(), _needs->gemPromise.AsPaidNow(reward)->Description());
}

void LevelQuestRewardButton::Answer() {
    // A completed step doesn't get here by a press, since ShowState makes its button inert; a
    // locked one explains itself with a tip.
    if (_currentState == LevelQuestRewardState::Available) return Clicked.Raise();
    if (const auto* tips = Owner().FindAbove<TipController>())
        tips->ShowTip(*this, false, TipDirection::Down); // the counter is above
}

void LevelQuestRewardButton::OnReturnToPool() {
    PooledBehaviour::OnReturnToPool();
    _lifetime.Clear();
    StopPulse();
    // The pointer is emptied before the icon goes back, so a reused button can't reach an icon
    // that others may hold by then.
    if (_rewardIcon) std::exchange(_rewardIcon, nullptr)->ReturnToPool();
}

void LevelQuestRewardButton::ShowState(LevelQuestRewardState state) {
    _currentState = state;
    const bool isAvailable = state == LevelQuestRewardState::Available;
    for (const auto& [shownIn, visual] : _buttonVisuals) visual->SetActive(shownIn == state);
    _reward->Owner().SetActive(state != LevelQuestRewardState::Completed);
    _button->SetInteractable(state != LevelQuestRewardState::Completed);
    StopPulse();
    // Stops the jump that Open may have started, which would otherwise go on changing the scale
    // set below.
    _needs->tweens.Kill(*_iconParent);
    _iconParent->SetLocalScale(Vec3(isAvailable ? CallingSize : 1));
    if (isAvailable) Pulse();
}

void LevelQuestRewardButton::Open() {
    static constexpr float Reach = 150; // units
    ShowState(LevelQuestRewardState::Available);
    // Has to follow ShowState, which kills tweens on this object and puts it at full size; the
    // jump then starts again from 1.
    _needs->tweens.Scale(*_iconParent, Vec3(CallingSize), 0.45).From(Vec3(1)).With({Ease::OutBack, 6});
    auto* light = _needs->mPool.Get(_opening, {.parent = Owner().Parent()}).Owner().Find<Glitter>();
    light->Owner().SetPlaceAmongSiblings(0); // behind it
    light->Burst(_reward->MiddleOnScreen(), 6, Reach);
    light->FadeAway();
}

void LevelQuestRewardButton::Pulse() {
    const Tween punch = _needs->tweens.PunchScale(*_onAvailableScalingRoot, Vec3(_punchScale),
                                                  static_cast<double>(_punchDuration), 2, 1);
    // A pulse of 0.3 s and a pause of 0.2 s repeat every half second, until StopPulse kills the
    // sequence.
    _scalingTween = _needs->tweens.InOrder().Append(punch).Pause(static_cast<double>(_interval)).Forever();
}

void LevelQuestRewardButton::StopPulse() {
    _scalingTween.Kill();
    _onAvailableScalingRoot->SetLocalScale(Vec3(1));
    // The identity rotation, w first: Update no longer turns the icon once the state has changed,
    // so it would stay tilted.
    _iconParent->SetLocalRotation({1, 0, 0, 0});
}

void LevelQuestRewardButton::Update() {
    if (_currentState != LevelQuestRewardState::Available) return;
    // The sine swings between -1 and 1, so an _angle of 6 tilts the icon by up to 6 degrees to
    // either side; at speed 6 a full swing takes about 1.05 s.
    const auto turn = static_cast<float>(std::sin(_needs->clock.GameTime() * static_cast<double>(_ownSpeed)));
    _iconParent->SetLocalRotation(Turned({0, 0, _angle * turn}));
}
