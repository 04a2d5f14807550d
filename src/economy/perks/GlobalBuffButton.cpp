#include "economy/perks/GlobalBuffButton.h"

#include <boost/describe/enum_to_string.hpp>

#include "config/LevelConfig.h"
#include "core/stats/GameStats.h"
#include "core/stats/LevelStats.h"
#include "core/texts/Texts.h"
#include "economy/buffs/GlobalBuffMediator.h"
#include "economy/perks/GlobalBuffPopup.h"
#include "engine/content/ContentKind.h"
#include "park/buildings/UIBuildingWindow.h"
#include "park/screen/FootButton.h"
#include "ui/base/MUI.h"
#include "ui/base/SpammedTip.h"
#include "ui/elements/TipController.h"
#include "ui/queue/LockableButton.h"

static const ContentKind<GlobalBuffButton> globalBuffButtonKind;

bool GlobalBuffButton::IsUnlocked() const { return _needs->globalBuffMediator.AreUnlocked(); }

void GlobalBuffButton::Subscribe() {
    _openedDisposable.Add(_lockableButton->OnClick().Subscribe([this] { OnClick(); }));
    _openedDisposable.Add(_needs->gameStats.HardBalanceTransaction.Subscribe([this](int) { CheckForMarker(); }));
    const bool isForLater = !IsUnlocked() && StartLevelIndex() >= _needs->gameStats.LevelNumber();
    _view->SetOpen(!isForLater);
    if (isForLater)
        WaitToUnlock();
    else
        Unlock();
    CheckForMarker();
}

void GlobalBuffButton::WaitToUnlock() {
    if (StartLevelIndex() != _needs->gameStats.LevelNumber()) return;
    const bool isBig = _needs->levelConfig.IsBigLevel();
    const Reactive<int>& level = isBig ? _needs->levelStats.MaxAchievedBuildingLevel
                                       : _needs->levelStats.Station(_stationType).UpgradedLevelNumber;
    const int needed = isBig ? MaxAchievedStationLevel : _stationLevel;
    _openedDisposable.Add(First(
        level, [needed](int now) { return now >= needed; }, [this](int) { Unlock(); }));
}

void GlobalBuffButton::Unlock() {
    _needs->globalBuffMediator.Unlock();
    _view->Open();
    CheckForMarker();
    Unlocked.Raise();
}

void GlobalBuffButton::CheckForMarker() {
    SetMarker(IsUnlocked() && _needs->globalBuffMediator.CanPayAny(_needs->gameStats.HardBalance().Get()));
}

void GlobalBuffButton::OnClick() {
    if (!IsUnlocked()) return Owner().FindAbove<TipController>()->ShowTip(*this, false, TipDirection::Up);
    _needs->mUI.PooledUI().CloseWindows<UIBuildingWindow>();
    _needs->mUI.ShowWindowByFade<GlobalBuffPopup>();
}

const Rect& GlobalBuffButton::SpawnPoint() const { return _view->SpawnPoint(); }

std::string GlobalBuffButton::Label() const {
    Texts& texts = _needs->texts;
    const std::string perks = texts.Get("Perks");
    if (_needs->levelConfig.IsBigLevel()) return texts.Get("AnyStationTip", MaxAchievedStationLevel, perks);
    const std::string station = texts.Get(boost::describe::enum_to_string(_stationType, ""));
    return texts.Get("StationTip", station, _stationLevel, perks);
}
