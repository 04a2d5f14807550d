/*
 * Shows the finished park beside the next one, with the medal and boxes it brings, and sets off
 * fireworks once open. Initialize fills it in and decides whether it may be closed; the go button
 * only raises Clicked, and whoever listens leads the player on.
 */
#include "progression/map/BusinessGrowthPopup.h"

#include "config/GameConfig.h"
#include "core/audio/MAudio.h"
#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/Label.h"
#include "progression/map/LevelsMapConfig.h"
#include "ui/elements/SparkleBurst.h"

static const ContentKind<BusinessGrowthPopup> businessGrowthPopupKind;

void BusinessGrowthParkBadge::Show(const LevelConfig& park) const {
    _parkImage->SetModel(park._levelSprite.name);
    _parkName->SetTerm(park._uniqueLevelName);
}

void BusinessGrowthPopup::Wake() {
    _lifetime.Add(_goButton->Clicked.Subscribe([this] { Clicked.Raise(); }));
}

void BusinessGrowthPopup::CloseByButton() {
    // The cross is hidden in the first park, but a close request can still arrive by another way,
    // so it is checked here too.
    if (_canClickExit) CloseByFade();
}

void BusinessGrowthPopup::OnOpened() {
    Window::OnOpened();
    StartRoutine("fireworks", Celebrate());
}

Task<> BusinessGrowthPopup::Celebrate() const {
    static constexpr int Rounds = 3;
    static constexpr double Between = 0.35; // seconds
    _needs->mAudio.PlaySound(AudioEvent::ChallengeEventCompleted);
    // Four rockets make twelve launches, 0.35 seconds apart, so about 4.2 seconds.
    for (int round = 0; round < Rounds; ++round)
        for (const auto& rocket : _fireworks) {
            rocket->Play();
            co_await Seconds{Between};
        }
}

// Who has never left a park learns the way by its button.
void BusinessGrowthPopup::Initialize(int currentLevel, int chestAmount) {
    _currentLevelBadge.Show(_needs->gameConfig.GetLevelConfig(currentLevel));
    _nextLevelLevelBadge.Show(_needs->gameConfig.GetLevelConfig(currentLevel + 1));
    // The unique parks repeat, and each time through has its own badge, counted from 1. With five
    // unique parks, level 3 is in cycle 0 and gets badge 1, level 7 is in cycle 1 and gets badge
    // 2.
    const int cycle = currentLevel / _needs->gameConfig.UniqueLevelAmount();
    _prestigeImage->SetIcon(_needs->levelsMapConfig.GetPrestigeBadge(cycle + 1));
    _boxes->SetActive(chestAmount > 0);
    _boxRewardAmount->SetText(fmt::format("x{}", chestAmount));
    _canClickExit = currentLevel > 0;
    _cross->SetActive(_canClickExit);
    _arrow->SetActive(!_canClickExit);
}
