/*
 * Fills the map window for the running park and plays the medal animations of a completed one.
 * Initialize has to run before the window opens: it sets _finished and _badgeChanges, from which
 * OnOpened picks the routine for the very first medal, a badge change or neither. Round and
 * position are worked out from the level number at each call, while the prefs remember which
 * animations were begun, so a later opening shows their result at once.
 */
#include "progression/map/LevelsMapScreen.h"

#include <cmath>

#include "config/GameConfig.h"
#include "core/stats/GameStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/ScrollView.h"
#include "progression/map/LevelsMapConfig.h"
#include "progression/map/LevelsMapRound.h"
#include "progression/map/LevelsMapRoute.h"
#include "progression/map/MapCyclePlaytimeCalculator.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "ui/base/BaseUI.h"
#include "ui/elements/ButtonUpscaler.h"
#include "ui/fade/FadeScreen.h"

static const ContentKind<LevelsMapScreen> levelsMapScreenKind;

namespace PrefKeys {
static const PrefKey<int> MapCompletedAnimationShown{"MapCompletedAnimationShown"}; // of the very first park
static const PrefKey<int> MapLastAnimatedLevelBadge{"MapLastAnimatedLevelBadge"};   // number of its park
static const PrefKey<int> MapMainBadgeChangeAnimShown{"MapMainBadgeChangeAnimShown"};
} // namespace PrefKeys

int LevelsMapScreen::CurrentCycle() const {
    // Whole division: with 10 parks, levels 0 to 9 are round 0, and level 10 begins round 1.
    return _needs->gameStats.LevelNumber() / _needs->gameConfig.UniqueLevelAmount();
}
int LevelsMapScreen::Position() const { return _needs->gameConfig.GetIndexFromOrder(_needs->gameStats.LevelNumber()); }
bool LevelsMapScreen::IsLast() const { return _needs->gameConfig.IsLastUniqueLevel(_needs->gameStats.LevelNumber()); }

bool LevelsMapScreen::AnimatedYet() const {
    // The default is -1 because 0 is the number of a real park, the first.
    return _needs->prefsManager.GetInt(PrefKeys::MapLastAnimatedLevelBadge, -1) == _needs->gameStats.LevelNumber();
}

bool LevelsMapScreen::IsMaxReached() const {
    const int last = LevelsMapConfig::GetPrestigeLength() - 1;
    // With five ranks this holds from round 4 on, and in round 3 as soon as the badge of its last
    // park is marked as animated. The answer can therefore change within one opening, when
    // ShowBadge writes that mark.
    return CurrentCycle() >= last || (CurrentCycle() == last - 1 && IsLast() && AnimatedYet());
}

bool LevelsMapScreen::IsFirstCompletion() const {
    return _finished && _needs->gameStats.LevelNumber() == 0 &&
           _needs->prefsManager.GetInt(PrefKeys::MapCompletedAnimationShown) == 0;
}

void LevelsMapScreen::Wake() {
    _lifetime.Add(_levelUpButton->Clicked.Subscribe([this] { LevelUpClicked.Raise(); }));
    _lifetime.Add(_leaderboardButton->Clicked.Subscribe([this] {
        _leaderboardMarker->SetActive(false);
        LeaderboardClicked.Raise();
    }));
}

void LevelsMapScreen::Initialize(const LevelsMapData& data) {
    _finished = data.levelCompleted && data.questsCompleted;
    const LevelViewState state = _finished             ? LevelViewState::Claim
                                 : data.levelCompleted ? LevelViewState::ClaimQuests
                                                       : LevelViewState::InProgress;
    // Parks completed in round 0 carry the badge of rank 1, hence the + 1.
    _route->Show(state, _needs->levelsMapConfig.GetPrestigeBadge(CurrentCycle() + 1),
                 _finished && _needs->gameStats.LevelNumber() == 0 ? _arrowHeight : 0);
    // Has to come before ShowRound, which reads both the result and the pref written in there. The
    // upscaler rests until AnimateBadge has filled the bar.
    _badgeChanges = ShowBadge();
    _buttonUpscaler->SetEnabled(!_badgeChanges);
    ShowRound();
    ShowFoot(data, state);
    _leaderboardMarker->SetActive(data.showLeaderboardMarker);
}

// A completed park gets the medal of the round, once before the player's eyes.
bool LevelsMapScreen::ShowBadge() {
    LevelView& park = _route->CurrentView();
    const std::string &now = _needs->levelsMapConfig.GetPrestigeBadge(CurrentCycle()),
                      &next = _needs->levelsMapConfig.GetPrestigeBadge(CurrentCycle() + 1);
    const bool isOld = !_finished || IsFirstCompletion();
    const bool changes = !isOld && !AnimatedYet() && !IsMaxReached();
    park.SetBadge(isOld || changes ? now : next);
    // Written after changes is worked out, or AnimatedYet would already be true and nothing would
    // play. It is also written before the animation, so closing the map midway does not bring it
    // back. The very first completion is left to ShowFirstCompletion.
    if (!isOld) _needs->prefsManager.SetInt(PrefKeys::MapLastAnimatedLevelBadge, _needs->gameStats.LevelNumber());
    return changes;
}

void LevelsMapScreen::ShowRound() const {
    // At the last park of round 3 the mark is already written, so IsMaxReached is true although
    // the bar has yet to fill; _badgeChanges keeps the bar in sight until then.
    _round->ShowRank(CurrentCycle(), IsMaxReached() && !_badgeChanges);
    // With three parks behind the player the bar shows 3 while the fourth is unfinished or its
    // badge is about to change, and 4 afterwards. A finished last park shows the next round at 0
    // instead.
    if (!_finished || IsFirstCompletion() || _badgeChanges)
        _round->ShowCollected(Position());
    else if (IsLast())
        ShowNextCycle();
    else
        _round->ShowCollected(Position() + 1);
}

void LevelsMapScreen::AnimateBadge() {
    static constexpr double UntilMedal = 2.4, Filling = 0.4; // seconds
    // Cleared at once, so that OnOpened cannot play the same change again without a new
    // Initialize.
    _badgeChanges = false;
    _route->CurrentView().AnimateBadgeChange(_needs->levelsMapConfig.GetPrestigeBadge(CurrentCycle() + 1), false);
    // The bar waits 2.4 seconds for the medal and fills in 0.4. Only then is the upscaler enabled,
    // and after the last park the display moves on to the next round.
    _round->AnimateCollected(Position() + 1, Filling, UntilMedal).Then([this] {
        _buttonUpscaler->SetEnabled(true);
        if (!IsLast()) return;
        ShowNextCycle();
        _round->PunchBadge();
    });
}

// The round is full: its medal is the player's, and the next one begins.
void LevelsMapScreen::ShowNextCycle() const {
    _needs->prefsManager.SetInt(PrefKeys::MapMainBadgeChangeAnimShown, 1);
    // The badge is marked by now, so at the last park of round 3 the max label replaces the bar.
    _round->ShowRank(CurrentCycle() + 1, IsMaxReached());
    _round->ShowCollected(0);
}

void LevelsMapScreen::OnLevelUpped() const { _needs->prefsManager.SetInt(PrefKeys::MapMainBadgeChangeAnimShown, 0); }

void LevelsMapScreen::ShowFoot(const LevelsMapData& data, LevelViewState state) {
    // A state without an entry leaves all of these hidden.
    for (const auto& [shownIn, object] : _atFoot) object->SetActive(shownIn == state);
    _targetLevel->SetText(_needs->texts.Get("reach_level_all_stations", data.maxLevel));
    _levelProgress->_fill = data.levelProgress;
    _progressBarBadge->SetIcon(_needs->levelsMapConfig.GetPrestigeBadge(CurrentCycle() + 1));
    // Rounded down, so 0.999 reads 99% and 100% appears only when everything is done.
    _levelShare->SetText(fmt::format("{:.0f}%", std::floor(data.levelProgress * 100)));
    // Kept back during the first completion, whose routine shows it as its last step.
    _arrow->SetActive(_needs->gameStats.LevelNumber() == 0 && !IsFirstCompletion());
    _boxes->SetActive(data.parkBoxes > 0);
    _boxAmount->SetText(fmt::format("x{}", data.parkBoxes));
    Rect& button = *_levelUpButton->Owner().Find<Rect>();
    // Measured once, before the first narrowing; measured at each opening, the button would lose
    // _boxesWidth again and again.
    if (!_buttonWidth) _buttonWidth = button.Size().x;
    button.SetWidth(*_buttonWidth - (data.parkBoxes > 0 ? _boxesWidth : 0));
}

void LevelsMapScreen::OnOpened() {
    Window::OnOpened();
    _round->StopBadge();
    _route->FocusToCurrent();
    // The two cases exclude each other, as ShowBadge reports no change for a first completion.
    if (IsFirstCompletion())
        StartRoutine("show the first medal", ShowFirstCompletion());
    else if (_badgeChanges)
        AnimateBadge();
}

void LevelsMapScreen::OnClosed() {
    Window::OnClosed();
    _round->StopBadge();
    // The routine may be cut off before its own last steps, and the cross would stay hidden at the
    // next opening.
    SetFullScreenButton(false);
}

void LevelsMapScreen::Update() { _round->SetTime(_needs->mapCyclePlaytimeCalculator.TimeOnCycle()); }

void LevelsMapScreen::SetFullScreenButton(bool isActive) const {
    _fullScreenButton->Owner().SetActive(isActive);
    _cross->SetActive(!isActive);
    _levelUpButton->SetInteractable(!isActive);
}

// What medals are for, step by step: the park gets its first one, and the round its first part.
Task<> LevelsMapScreen::ShowFirstCompletion() {
    {
        // Both marks are set before anything is shown, and the braces end the batch before the
        // first wait. From here on IsFirstCompletion is false, so the routine does not start
        // twice.
        const PrefsManager::Batch together(_needs->prefsManager);
        _needs->prefsManager.SetInt(PrefKeys::MapCompletedAnimationShown, 1);
        _needs->prefsManager.SetInt(PrefKeys::MapLastAnimatedLevelBadge, _needs->gameStats.LevelNumber());
    }
    SetFullScreenButton(true);
    _round->ShowCollected(0);
    co_await Seconds{0.2};

    auto& light = _needs->baseUI.GetWindow<FadeScreen>();
    const auto frame = [&light](Object& part, float margin) {
        static constexpr float Corner = 74; // units
        const Vec2 size = part.Find<Rect>()->Size() + margin;
        light.SetTarget({.Target = part, .RectSize = size, .ModifierRadius = Corner}, false, false);
    };
    LevelView& park = _route->CurrentView();
    frame(park._mainBadge->Owner(), 20);
    light.OpenByFade();
    co_await Seconds{0.5};
    park.AnimateBadgeChange(_needs->levelsMapConfig.GetPrestigeBadge(CurrentCycle() + 1), true);
    co_await Seconds{1.5};

    frame(_round->Owner(), 0);
    light.ReanimateThings();
    co_await Seconds{0.5};
    // Fills the first park's part in one second, inside the 1.5 seconds waited before the light
    // closes.
    _round->AnimateCollected(1, 1, 0);
    co_await Seconds{1.5};
    light.CloseByFade();
    co_await Seconds{0.5};
    SetFullScreenButton(false);
    _arrow->SetActive(true);
}
