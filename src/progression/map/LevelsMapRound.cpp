/*
 * Shows the rank of a round, the one after it, and a bar with a counter of completed parks.
 * ShowRank picks badges and terms and decides between bar and max label; ShowCollected and
 * AnimateCollected write to the same bar and counter, at once or over time. Both first kill what
 * still runs on the bar, so the latest call wins.
 */
#include "progression/map/LevelsMapRound.h"

#include "config/GameConfig.h"
#include "core/texts/Texts.h"
#include "core/texts/TimeTexts.h"
#include "engine/content/ContentKind.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/WidgetMotion.h"
#include "progression/map/LevelsMapConfig.h"

static const ContentKind<LevelsMapRound> levelsMapRoundKind;

void LevelsMapRound::ShowRank(int cycle, bool isMaxReached) {
    _currentPrestigeBadge->SetIcon(_needs->levelsMapConfig.GetPrestigeBadge(cycle));
    _nextPrestigeBadge->SetIcon(_needs->levelsMapConfig.GetPrestigeBadge(cycle + 1));
    _collectedPrestigeBadge->SetIcon(_needs->levelsMapConfig.GetPrestigeBadge(cycle + 1));
    _currentPrestigeLabel->SetTerm(LevelsMapConfig::GetPrestigeTerm(cycle));
    _nextRankText->SetTerm(LevelsMapConfig::GetPrestigeTerm(cycle + 1));
    _nextRankPreview->SetActive(!isMaxReached);
    _barGO->SetActive(!isMaxReached);
    _maxLabelGO->SetActive(isMaxReached);
}

float LevelsMapRound::PartOf(int collected) const {
    // Cast before dividing: 3 of 12 parks fill 0.25 of the bar, where whole numbers would give 0.
    return static_cast<float>(collected) / static_cast<float>(_needs->gameConfig.UniqueLevelAmount());
}

void LevelsMapRound::Write(int collected) const {
    _collectedPrestigeAmount->SetText(
        _needs->texts.Get("ParksDone", collected, _needs->gameConfig.UniqueLevelAmount()));
}

void LevelsMapRound::ShowCollected(int collected) {
    _needs->tweens.Kill(*_progressBarFill);
    _progressBarFill->_fill = PartOf(collected);
    Write(collected);
}

Tween LevelsMapRound::AnimateCollected(int collected, double seconds, double delay) {
    _needs->tweens.Kill(*_progressBarFill);
    // The counter is left to OnStart, and the tween goes back to the caller, who can chain a step
    // to its end.
    return FillTo(_needs->tweens, *_progressBarFill, PartOf(collected), seconds)
        .With(Ease::OutSine)
        .After(delay)
        .OnStart([this, collected] { Write(collected); })
        .On(*this);
}

void LevelsMapRound::PunchBadge() const {
    _needs->tweens.PunchScale(_currentPrestigeBadge->Owner(), Vec3(0.3f), 0.2, 2);
}

void LevelsMapRound::StopBadge() const {
    _needs->tweens.Kill(_currentPrestigeBadge->Owner());
    // A punch that is killed halfway leaves the scale where it was, so it is put back to 1.
    _currentPrestigeBadge->Owner().SetLocalScale(Vec3(1));
}

void LevelsMapRound::SetTime(float seconds) const { _timer->SetText(FormatTimeEV4Max3(seconds)); }
