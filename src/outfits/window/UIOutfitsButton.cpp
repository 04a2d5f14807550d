/*
 * Drives a button that stays locked until enough star levels are reached, then opens the outfits
 * popup and carries a marker for unviewed items or uncollected set rewards. Subscribing settles
 * the lock first and the marker after it, because a locked button shows no marker. New items and
 * the closing of the popup check the marker again.
 */
#include "outfits/window/UIOutfitsButton.h"

#include <algorithm>

#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "engine/content/ContentKind.h"
#include "outfits/inventory/MInventory.h"
#include "outfits/sets/OutfitSetRewards.h"
#include "outfits/window/UIOutfitsPopup.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/screen/FootButton.h"
#include "rewards/boxes/opening/StarLevelBoxes.h"
#include "ui/base/MUI.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"
#include "ui/queue/LockableButton.h"

static const ContentKind<UIOutfitsButton> uIOutfitsButtonKind;

// Past the first park the stars no longer matter: a LevelNumber() above 0 unlocks the button by
// itself.
bool UIOutfitsButton::IsUnlocked(int starLevel) const {
    const GameStats& stats = _needs->gameStats;
    return _alwaysUnlocked || starLevel >= StarLevelBoxes::StartStarsLevelIndex(stats) || stats.LevelNumber() > 0;
}

bool UIOutfitsButton::HasUnViewedElement() const {
    return std::ranges::any_of(_needs->mInventory.Items(), [](const auto& item) { return !item->Data.Viewed.Get(); });
}

bool UIOutfitsButton::HasUncollectedSetReward() const { return _needs->outfitSetRewards.HasUncollectedReward(); }

void UIOutfitsButton::Subscribe() {
    _openedDisposable.Add(_lockableButton->OnClick().Subscribe([this] { OnClick(); }));
    const Reactive<int>& stars = _needs->levelStats.StarsLevel;
    _view->SetOpen(IsUnlocked(stars.Get()));
    // Only a button that is still locked waits for the stars; the first level to pass the test
    // unlocks it.
    if (!_view->IsOpen())
        _openedDisposable.Add(First(
            stars, [this](int level) { return IsUnlocked(level); }, [this](int) { Unlock(); }));
    const auto update = [this](const auto&...) { UpdateMarker(); };
    _openedDisposable.Add(_needs->mInventory.Items().Added.Subscribe(update));
    // Viewing an item isn't followed here, so the marker catches up when the popup closes.
    _openedDisposable.Add(_needs->mUI.GetWindow<UIOutfitsPopup>().Closing.Subscribe(update));
    UpdateMarker();
}

void UIOutfitsButton::Unlock() {
    _view->Open();
    UpdateMarker();
}

void UIOutfitsButton::UpdateMarker() {
    SetMarker(_view->IsOpen() && (HasUnViewedElement() || HasUncollectedSetReward()));
}

void UIOutfitsButton::OnClick() {
    if (!_view->IsOpen()) return Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up);
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _needs->mUI.ShowWindowByFade<UIOutfitsPopup>();
}

const Rect& UIOutfitsButton::SpawnPoint() const { return _view->SpawnPoint(); }
std::string UIOutfitsButton::Label() const {
    Texts& texts = _needs->texts;
    // The text names a level one above the index that IsUnlocked compares with: index 2 reads as
    // 3.
    return texts.Get("StarLevelTip", StarLevelBoxes::StartStarsLevelIndex(_needs->gameStats) + 1,
                     texts.Get("OutfitsPlace"));
}
