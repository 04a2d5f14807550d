/*
 * Draws the way to the park's next star level, and finds the building that is closest to earning a
 * star. The bar fills itself once a level's stars are counted; after that a landing star moves it
 * through PlayStarVFX and UpdateBar, with amounts that the caller hands over. The tip works the
 * nearest building out anew at each call, and shares just the state of the park with the bar.
 */
#include "progression/stars/LevelProgressBar.h"

#include <algorithm>
#include <boost/describe/enum_to_string.hpp>

#include "config/GameConfig.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Rect.h"
#include "engine/widgets/WidgetMotion.h"
#include "park/buildings/BuildingComponent.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/MGame.h"
#include "park/levels/StarsLevelTracker.h"
#include "park/stations/BuildingInfo.h"
#include "ui/elements/ProgressBarUtils.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<LevelProgressBar> levelProgressBarKind;
static const ContentKind<NextStarTip> nextStarTipKind;

// Waits anew for the count after a change of level, since the thresholds of the bar come from that
// level's progression.
void LevelProgressBar::Construct() {
    _lifetime.Add(_needs->mGame.CurrentLevel.Subscribe([this](const Level*) {
        if (const ::LevelProgression* stars = Progression()) // once they are counted
            _lifetime.Add(FirstTrue(stars->StarsLevelTracker().UpdatedOnce, [this] { OnOpened(); }));
    }));
}

const ::LevelProgression* LevelProgressBar::Progression() const {
    const Level* level = _needs->mGame.CurrentLevel.Get();
    return level ? level->LevelProgression() : nullptr;
}

// Needs a current level with a progression, which OnOpened checks first. With 16 stars, the last
// star level at 10 and the next at 25, the bar stands at 6 of 15.
int LevelProgressBar::NextAmount() const {
    return _needs->mGame.LevelStarsAmount.Get() - Progression()->GetStarsPreviousLevel();
}

float LevelProgressBar::MaxAmount() const {
    return static_cast<float>(Progression()->GetStarsNextLevel() - Progression()->GetStarsPreviousLevel());
}

void LevelProgressBar::OnOpened() {
    if (!Progression()) return;
    UpdateImmediate(NextAmount(), MaxAmount());
    SetLabel(_needs->levelStats.StarsLevel.Get());
}

// Level 0 shows 1 on the bar and 2 on the next zone, which is hidden once the level reaches
// MaxIndex.
void LevelProgressBar::SetLabel(int level) const {
    _levelLabel->SetText(std::to_string(level + 1));
    _nextZoneLabel->SetText(std::to_string(level + 2));
    _nextZone->SetActive(level < Progression()->StarsLevelTracker().MaxIndex());
}

static constexpr double StarLeaps = 0.3; // seconds that it covers the bar

void LevelProgressBar::PlayStarVFX() const {
    static constexpr double Leaps = 0.12, Settles = 0.4, RingRuns = 0.5; // seconds
    static constexpr float Large = 1.35f, RingWidens = 1.6f;             // times their sizes
    Tweens& tweens = Moving();
    Object& star = _starPoint->Owner();
    _starVFX->Play();
    // If another star lands while the last leap still settles, two scalings would pull at the same
    // object.
    tweens.Kill(star);
    tweens.InOrder()
        .Append(tweens.Scale(star, Vec3(Large), Leaps).From(Vec3(1)).With(Ease::OutQuad))
        .Append(tweens.Scale(star, Vec3(1), Settles).With({Ease::InOutBack, 2}))
        .On(star);
    tweens.Scale(_ring->Owner(), Vec3(RingWidens), RingRuns).From(Vec3(0.6f)).With(Ease::OutCubic);
    FadeTo(tweens, *_ring, 0, RingRuns).From(1).With(Ease::InQuad);
}

// All that is filled is white with light, which takes its time to go.
void LevelProgressBar::LightUp(float part) {
    static constexpr double Stays = 0.5, Goes = 0.6; // seconds
    Tweens& tweens = Moving();
    tweens.Kill(*_light);
    // Starts from where the filling stands now, so UpdateBar calls this before SetProgress can
    // move it.
    _light->_fill = _filling->_fill;
    _light->_tint.a = 1;
    FillTo(tweens, *_light, part, Stays).With(Ease::OutCubic);
    FadeTo(tweens, *_light, 0, Goes).With(Ease::InOutSine).After(Stays);
}

void LevelProgressBar::Blink() {
    const Rect& bar = *_fillingBack->Owner().Find<Rect>();
    // Where the blink waits out of sight before and after its run, which begins 0.3 seconds after
    // the call and takes 0.6.
    const float hidden = ProgressBarUtils::GetBlinkStartX(*_blink, bar);
    _blink->SetAnchoredPosition({hidden, 0});
    MoveTo(Moving(), *_blink, Axis::X, ProgressBarUtils::GetBlinkEndX(*_blink, bar, 1), 0.6)
        .With(Ease::InSine)
        .After(StarLeaps)
        .Then([this, hidden] {
            _blink->SetAnchoredPosition({hidden, 0});
        });
}

void LevelProgressBar::UpdateBar(int nextAmount, float maxAmount, int currentLevelStarsIndex) {
    // At 0 the star has just completed a star level, so the light runs to the far end: 6 of 15
    // gives 0.4, 0 of 15 gives 1.
    LightUp(nextAmount > 0 ? static_cast<float>(nextAmount) / maxAmount : 1);
    SetProgress(nextAmount, maxAmount);
    Blink();
    Moving().PunchScale(*_progressLabel->Owner().Parent(), Vec3(0.35f), 0.4, 0, 1).After(StarLeaps);
    SetLabel(currentLevelStarsIndex);
}

NextStar NextStar::In(const Level& level, const GameConfig& config) {
    NextStar nearest;
    int fewest = 0;
    for (const auto& [type, info] : level.Buildings) {
        BuildingComponent& building = *info->BuildingComponent;
        // StarLevels has to be ascending, as this takes the first one above the current level.
        // With 10, 25 and 50, a building at 25 heads for 50 and lacks 25 levels.
        const auto next = std::ranges::upper_bound(config.StarLevels, building.CurrentLvl());
        if (!building.ReactiveCanUpgrade().Get() || next == config.StarLevels.end()) continue;
        const int missing = *next - building.CurrentLvl();
        // Since fewest starts at 0, the first candidate gets in because there is no building yet;
        // later ones must lack less, and a tie keeps the earlier one.
        if (nearest.building && missing >= fewest) continue;
        nearest = {&building, *next};
        fewest = missing;
    }
    return nearest;
}

std::string NextStarTip::Label() const {
    const Level* park = _needs->mGame.CurrentLevel.Get();
    const NextStar next = park ? NextStar::In(*park, _needs->gameConfig) : NextStar{};
    if (next.building)
        return _needs->texts.Get("NextStar",
                                 _needs->texts.Get(boost::describe::enum_to_string(next.building->StationType(), "")),
                                 next.level);
    return _needs->texts.Get(_needs->mGame.LevelCompleted.Get() ? "AllStarsWon" : "StarsNeedBuildings");
}
