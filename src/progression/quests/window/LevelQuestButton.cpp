/*
 * Shows a quest's picture, text and progress on a button that can fold, and animates its changes.
 * Changes of panel state go through UpdateVisual, which clears the icon effects of the state
 * before and starts Celebrate on entering Completed. Changes of length go through SetLengthState,
 * whether they come from a click, from Wake or from a celebration. Click subscriptions last from
 * Enable to Disable.
 */
#include "progression/quests/window/LevelQuestButton.h"

#include <algorithm>

#include "core/audio/MVibration.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/queue/LockableButton.h"

static const ContentKind<LevelQuestButton> levelQuestButtonKind;

using Length = LevelQuestButtonLengthState;

void LevelQuestButton::Wake() { SetLengthState(Length::Long); }

void LevelQuestButton::Enable() {
    _barTf->SetLocalScale(Vec3(1));
    _openedDisposable.Add(_openLockableButton->OnClick().Subscribe([this] { OpenClicked.Raise(); }));
    _openedDisposable.Add(_changeLengthButton->Clicked.Subscribe([this] { ChooseAnotherState(); }));
}

void LevelQuestButton::Disable() {
    _openedDisposable.Clear();
    // A punch or an appearing cut short here would leave the view at an odd scale, so its tweens
    // end before the scale goes back to 1.
    _needs->tweens.Kill(*_view);
    _view->SetLocalScale(Vec3(1));
}

void LevelQuestButton::UpdateVisual(const std::string& picture, const std::string& description) {
    _icon->SetModel(picture);
    _secondIcon->SetModel(picture);
    _description->SetText(description);
}

void LevelQuestButton::UpdateVisual(LevelQuestPanelState state) {
    for (const auto& [shownIn, visual] : _visuals) visual->SetActive(shownIn == state);
    _amounts->Owner().SetActive(state != LevelQuestPanelState::Completed); // letters would stick out below its words
    // The same state again ends here, so repeated updates don't restart a celebration that is
    // running.
    if (std::exchange(_state, state) == state) return;
    _iconBounceTween.Kill();
    for (const Ref<Image>& icon : {_icon, _secondIcon}) {
        _needs->tweens.Kill(icon->Owner());
        icon->Owner().SetLocalScale(Vec3(1));
    }
    // The fade runs on the image and the scaling on its object, so both need a Kill of their own.
    _needs->tweens.Kill(*_secondIcon);
    _secondIcon->_tint.a = 0;
    if (state == LevelQuestPanelState::Completed) Celebrate();
}

void LevelQuestButton::Celebrate() {
    static constexpr double Pause = 0.7, Bounce = 0.72;
    _needs->mVibration.PlayVibro(VibroEvent::LevelQuestEnded);
    Punch();
    TransformToLong();
    // The first bounce comes after 0.7 s, the next ones at intervals of 1.42 s (0.72 + 0.7). The
    // 0.72 covers the second icon's flight: 0.12 of delay and 0.6 of motion.
    _iconBounceTween =
        _needs->tweens.InOrder().Pause(Pause).Call([this] { BounceIcons(); }).Pause(Bounce).Forever().On(*this);
}

void LevelQuestButton::BounceIcons() {
    _needs->tweens.PunchScale(_icon->Owner(), Vec3(0.1f), 0.4, 2, 1);
    if (_currentState != Length::Long) return;
    static constexpr double Later = 0.12, Time = 0.6;
    FadeTo(_needs->tweens, *_secondIcon, 0, Time).From(1).After(Later).With(Ease::InOutSine);
    _needs->tweens.Scale(_secondIcon->Owner(), Vec3(1.7f), Time).From(Vec3(1.14f)).After(Later).With(Ease::InOutSine);
}

void LevelQuestButton::UpdateBar(float part, const std::string& amounts) {
    _fillingBar->_fill = std::clamp(part, 0.f, 1.f);
    _amounts->SetText(amounts);
}

void LevelQuestButton::BounceBar() {
    _needs->tweens.Kill(*_barTf);
    _barTf->SetLocalScale(Vec3(1));
    _needs->tweens.PunchScale(*_barTf, Vec3(_barPunchStrength), static_cast<double>(_barPunchDur), 2, 1);
}

void LevelQuestButton::Punch() {
    _needs->tweens.PunchScale(*_view, Vec3(_buttonPunchStrength), static_cast<double>(_buttonPunchDur), 2, 1);
}

void LevelQuestButton::AnimateAppearing() {
    _needs->tweens.Kill(*_view);
    _needs->tweens.Scale(*_view, Vec3(1), 0.35).From(Vec3(0.2f)).With(Ease::OutBack);
}

// The player sees the punch first.
void LevelQuestButton::TransformToLong() {
    if (!IsActive()) return SetLengthState(Length::Long);
    // With the default punch of 0.3 s this waits 0.12 s.
    _needs->tweens.Wait(static_cast<double>(_buttonPunchDur) * 0.4)
        .Then([this] { SetLengthState(Length::Long); })
        .On(*this);
}

void LevelQuestButton::ChooseAnotherState() {
    SetLengthState(_currentState == Length::Long ? Length::Short : Length::Long);
}

void LevelQuestButton::SetLengthState(Length state) {
    if (std::exchange(_currentState, state) == state) return;
    _transformationTween.Kill();
    const bool isLong = state == Length::Long;
    const double time = isLong ? 0.3 : 0.14;
    Tweens& tweens = _needs->tweens;
    // Starts from the width the back has now, so turning round halfway doesn't make it jump. at
    // throws if _lengthStateInfos lacks the state.
    const Tween width = tweens.To([this] { return _back->Size().x; }, [this](float now) { _back->SetWidth(now); },
                                  _lengthStateInfos.at(state).Width, time);
    const Tween fade = FadeTo(tweens, *_backCG, isLong ? 1 : 0, isLong ? 0.12 : 0.056).With(Ease::Linear);
    const Tween turn = tweens.Turn(*_changeLengthIcon, Turned({0, 0, isLong ? 0 : 180}), time).With(Ease::InOutSine);
    // Folding takes 0.14 s and the contents fade from 0.056 to 0.112 s, so they are gone before
    // the width has settled. Unfolding takes 0.3 s, with the contents fully in after 0.12 s.
    _transformationTween = tweens.InOrder()
                               .Append(width.With(isLong ? Ease(Ease::OutBack, 1.4f) : Ease(Ease::OutQuad)))
                               .Insert(isLong ? 0 : 0.056, fade)
                               .Insert(0, turn)
                               .On(*this);
}
