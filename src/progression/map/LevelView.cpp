/*
 * Draws one park on the map by its state, and animates the change of its medal. SetPark has to
 * come before a tip can be shown, because the tip names the park before this one. SwitchState
 * picks colours and visible parts, while Enlarge applies the sizes of the state set last, so it
 * belongs after it.
 */
#include "progression/map/LevelView.h"

#include <spdlog/fmt/fmt.h>

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "config/LevelConfig.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"

static const ContentKind<LevelView> levelViewKind;

void LevelView::Wake() {
    _lifetime.Add(Owner().Find<Button>()->Clicked.Subscribe([this] {
        if (_state == LevelViewState::Locked)
            Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up);
    }));
}

const ::Rect& LevelView::SpawnPoint() const { return *_preview->Owner().Find<::Rect>(); }
std::string LevelView::Label() const {
    return _needs->texts.Get("IslandOpensAfter", _needs->texts.Get(_parkBefore->_uniqueLevelName));
}

void LevelView::SetPark(const LevelConfig& park, const LevelConfig& before) {
    // Only the address is kept, so the config has to outlive this view or the next SetPark.
    _parkBefore = &before;
    _preview->SetModel(park._levelSprite.name);
    _parkNameText->SetTerm(park._uniqueLevelName);
    ShowStations(park._stationSequence);
    _rewards->SetActive(park._amountOfParkBoxes > 0);
    _rewardAmount->SetText(fmt::format("x{}", park._amountOfParkBoxes));
}

void LevelView::ShowStations(const std::vector<StationType>& sequence) const {
    // If there are more stations than icons, the last ones are shown: with seven stations and four
    // icons these are sequence[3] to sequence[6]. With fewer stations the icons left over aren't
    // touched.
    const std::size_t shown = std::min(sequence.size(), _stationIcons.size());
    for (std::size_t i = 0; i < shown; ++i)
        _stationIcons[i]->SetIcon(std::string("stations/") +
                                  boost::describe::enum_to_string(sequence[sequence.size() - shown + i], ""));
}

void LevelView::SwitchState(LevelViewState state) {
    _state = state;
    const LevelViewLook& look = _looks.at(state);
    _preview->_tint = look.tint;
    _parkNameText->_size = look.text;
    _parkNameText->_color = _parksStationText->_color = look.textColor;
    // Only the group of stations is faded as a whole; the picture and texts get their colours from
    // the look.
    _stations->_alpha = state == LevelViewState::Locked ? _disabledAlpha : 1;
    _lockedState->SetActive(state == LevelViewState::Locked);
    _completedState->SetActive(state == LevelViewState::Completed);
    _mist->SetActive(state == LevelViewState::Locked);
    _mainBadge->Owner().SetActive(state != LevelViewState::Locked);
}

void LevelView::Enlarge(float scale, float signs) {
    const LevelViewLook& look = _looks.at(_state);
    // scale multiplies the sizes of the current look, while the signs have a factor of their own
    // and can keep another size than the island.
    _rect->SetSize(look.size * scale);
    _preview->Owner().Find<::Rect>()->SetSize(Vec2(look.island * scale));
    for (const Ref<Object>& sign : _signs) sign->SetLocalScale(Vec3(signs));
}

void LevelView::SetBadge(const std::string& icon) const { _mainBadge->SetIcon(icon); }

// The map may be closed while the medal changes.
void LevelView::Disable() {
    Object& badge = _mainBadge->Owner();
    // Stopped first, or a running change would go on to overwrite the values set back below.
    _needs->tweens.Kill(badge);
    badge.SetLocalScale(Vec3(1));
    badge.SetLocalRotation({1, 0, 0, 0});
    _mainBadge->_tint = Color(1);
    _badgeGlow->_tint.a = 0;
}

// The old one swells until it bursts into light, and the new one is there.
void LevelView::AnimateBadgeChange(const std::string& newBadge, bool skipFirstPart) {
    Tweens& tweens = _needs->tweens;
    Object& badge = _mainBadge->Owner();
    // A change still running would pull at the same badge, so it ends before the new one starts.
    tweens.Kill(badge);
    const Sequence change = tweens.InOrder();
    change.Pause(0.4);
    // Without the first part only the pause and the flash remain, and the medal changes after 0.6
    // seconds instead of 2.25.
    if (!skipFirstPart) {
        change.Append(tweens.Scale(badge, Vec3(1.2f), 0.3).With(Ease::OutSine));
        for (const float degrees : {-10.f, 10.f, -10.f, 10.f, 0.f})
            change.Append(tweens.Turn(badge, Turned({0, 0, degrees}), 0.15));
        change.Append(tweens.Scale(badge, Vec3(1.4f), 0.2).With(Ease::OutSine));
        change.Append(tweens.Scale(badge, Vec3(2), 0.4).With(Ease::OutSine));
        // Joined to the last swelling, so the medal fades while it grows and is gone when the glow
        // comes.
        change.Join(FadeTo(tweens, *_mainBadge, 0, 0.4));
    }
    change.Append(FadeTo(tweens, *_badgeGlow, 1, 0.2).With(Ease::InSine));
    // Runs long after this method has returned, so the name of the new badge is captured by value.
    // The swap happens at full glow and has to undo the fading, and where it ran the swelling,
    // before the punch starts from normal size.
    change.Call([this, newBadge, &badge] {
        SetBadge(newBadge);
        _mainBadge->_tint = Color(1);
        badge.SetLocalScale(Vec3(1));
        _needs->tweens.PunchScale(badge, Vec3(0.35f), 0.56);
    });
    change.Append(FadeTo(tweens, *_badgeGlow, 0, 0.2));
    change.While(WhileActive());
}
