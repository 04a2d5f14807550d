#include "ui/hud/LevelProgressBar.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Rect.h"
#include "park/game/MGame.h"
#include "park/levels/Level.h"
#include "park/levels/LevelProgression.h"
#include "park/levels/StarsLevelTracker.h"
#include "saves/LevelStats.h"
#include "ui/hud/SparkleBurst.h"

void LevelProgressBar::Construct(const MGame& game, const LevelStats& levelStats) {
    _mGame = &game;
    _levelStats = &levelStats;
    _lifetime.Add(game.CurrentLevel.Subscribe([this](const Level*) {
        if (const ::LevelProgression* stars = Progression()) // once they are counted
            _lifetime.Add(FirstTrue(stars->StarsLevelTracker().UpdatedOnce, [this] { OnOpened(); }));
    }));
}

const ::LevelProgression* LevelProgressBar::Progression() const {
    const Level* level = _mGame->CurrentLevel.Get();
    return level ? level->LevelProgression() : nullptr;
}

int LevelProgressBar::NextAmount() const {
    return _mGame->LevelStarsAmount.Get() - Progression()->GetStarsPreviousLevel();
}

float LevelProgressBar::MaxAmount() const {
    return static_cast<float>(Progression()->GetStarsNextLevel() - Progression()->GetStarsPreviousLevel());
}

void LevelProgressBar::OnOpened() {
    if (!Progression()) return;
    UpdateImmediate(NextAmount(), MaxAmount());
    SetLabel(_levelStats->StarsLevel.Get());
}

void LevelProgressBar::SetLabel(int level) const { _levelLabel->SetText(std::to_string(level + 1)); }

void LevelProgressBar::PlayStarVFX() const { _starVFX->Play(); }

void LevelProgressBar::UpdateBar(int nextAmount, float maxAmount, int currentLevelStarsIndex) {
    SetProgress(nextAmount, maxAmount);
    SetLabel(currentLevelStarsIndex);
}
