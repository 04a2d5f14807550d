#include "rewards/travelbox/TravelBox.h"

#include <spdlog/spdlog.h>

#include <cmath>
#include <numeric>
#include <sstream>

#include "analytics/events/EconomyEvents.h"
#include "config/remote/MRemoteConfig.h"
#include "core/texts/Texts.h"
#include "engine/content/Services.h"
#include "rewards/boxes/LootBoxConfig.h"
#include "rewards/boxes/opening/LootBoxProvider.h"
#include "rewards/boxes/opening/LootBoxScreen.h"
#include "saves/PrefKey.h"
#include "saves/PrefsManager.h"
#include "saves/time/LocalDays.h"
#include "saves/time/SavedTimes.h"
#include "ui/base/BaseUI.h"

namespace RemoteKeys {
static const RemoteKey<std::string> TravelBoxConfig{"travel_box_config"};
} // namespace RemoteKeys

static const ServiceKind<TravelBox> travelBoxKind;

namespace PrefKeys {
static const PrefKey<int> TotalWatched{"TBB_TotalWatched"}, Attempts{"TBB_Attempts"};
static const PrefKey<std::string> CycleStart{"TBB_CycleStart"}, FreeBox{"TBB_FreeBox"};
} // namespace PrefKeys

void TravelBox::Construct(const BaseUI& ui) {
    for (const ::LootBoxData& box : _needs->lootBoxConfig._lootBoxData)
        if (box._lootBoxType == LootBoxType::travel) _boxes.push_back(&box);
    _needs->lootBoxProvider.TravelBox = [this]() -> const ::LootBoxData& { return LootBoxData(); };
    _lifetime.Add(ui.GetWindow<LootBoxScreen>().FinallyClosed.Subscribe([this] { OnLootBoxClosed(); }));
}

// Boxes for the level, boxes in a cycle, and its minutes, for each level.
void TravelBox::ParseInput() {
    static constexpr int Most = 1'000'000; // what is counted together stays a number
    std::istringstream fields(_needs->mRemoteConfig.GetStringValue(RemoteKeys::TravelBoxConfig));
    const auto next = [&fields] {
        std::string field;
        std::getline(fields, field, ',');
        std::size_t read = 0;
        const int number = std::stoi(field, &read);
        if (number <= 0 || number > Most || field.find_first_not_of(" \t\r\n", read) != field.npos)
            throw std::invalid_argument(field);
        return number;
    };
    for (std::size_t i = 0; i < Levels; ++i) {
        _levelAds[i] = next();
        _cycleAdsAmount[i] = next();
        _cycleTimeouts[i] = static_cast<float>(next() * 60);
    }
}

bool TravelBox::Load() {
    try {
        if (_boxes.size() < Levels) throw std::invalid_argument("a level without a box");
        ParseInput();
    } catch (const std::exception& fault) {
        spdlog::error("There is no travel box: travel_box_config needs {} positive whole numbers ({})", 3 * Levels,
                      fault.what());
        return _loaded = false;
    }
    _loaded = true;
    PrefsManager& prefs = _needs->prefsManager;
    _totalWatched = prefs.GetInt(PrefKeys::TotalWatched);
    UpdateLevel();
    _knownLevel = _currentLevel;
    _cycleAttempts = 0;
    if (prefs.HasKey(PrefKeys::CycleStart)) {
        _cycleStartTime = LoadTime(prefs, _needs->clock, PrefKeys::CycleStart);
        _cycleAttempts = prefs.GetInt(PrefKeys::Attempts);
        if (SecondsOfCycle() > _cycleTimeouts[_currentLevel]) EndCycle();
    }
    CanShowMainOffer.Set(_cycleAttempts > 0 && _cycleAttempts < CycleBoxes() && !HasFreeBox());
    return true;
}

int TravelBox::BoxesOfAllLevels() const { return std::accumulate(_levelAds.begin(), _levelAds.end(), 0); }
bool TravelBox::BoughtOnce() const { return _needs->prefsManager.GetInt(PrefKeys::TotalWatched) > 0; }

void TravelBox::UpdateLevel() {
    _currentProgress = _totalWatched;
    for (_currentLevel = 0; _currentLevel + 1 < Levels && _currentProgress >= LevelBoxes(); ++_currentLevel)
        _currentProgress -= LevelBoxes();
}

float TravelBox::Fill() const {
    return IsLastLevel() ? 1 : static_cast<float>(_currentProgress) / static_cast<float>(LevelBoxes());
}

std::string TravelBox::ProgressText(Texts& texts) const {
    return IsLastLevel() ? texts.Get("Max") : fmt::format("{}/{}", _currentProgress, LevelBoxes());
}

bool TravelBox::HasFreeBox() const {
    PrefsManager& prefs = _needs->prefsManager;
    if (ForgetWrongTime(prefs, _needs->clock, PrefKeys::FreeBox)) return true;
    const auto taken = LoadDay(prefs, _needs->clock, PrefKeys::FreeBox);
    return !taken || *taken < Today(_needs->clock);
}

bool TravelBox::IsFreeBoxThere() {
    if (!HasFreeBox()) return false;
    if (_needs->prefsManager.HasKey(PrefKeys::FreeBox)) _needs->prefsManager.DeleteKey(PrefKeys::FreeBox);
    return true;
}

// A clock that is set back counts as time that has passed, as for all that the shop gives for ads.
float TravelBox::SecondsOfCycle() const {
    return std::abs(std::chrono::duration<float>(_needs->clock.Now() - _cycleStartTime).count());
}
float TravelBox::SecondsLeft() const { return _cycleTimeouts[_currentLevel] - SecondsOfCycle(); }
int TravelBox::BoxesLeft() const { return CycleBoxes() - (_state == TravelBoxState::Free ? 0 : _cycleAttempts); }

void TravelBox::EndCycle() {
    _cycleAttempts = 0;
    _needs->prefsManager.DeleteKey(PrefKeys::CycleStart);
}

void TravelBox::Look() {
    _isFree = IsFreeBoxThere();
    _state = _isFree                          ? TravelBoxState::Free
             : _cycleAttempts >= CycleBoxes() ? TravelBoxState::Locked
                                              : TravelBoxState::AdsLeft;
    CanShowMainOffer.Set(_state == TravelBoxState::AdsLeft);
    Changed.Raise();
}

void TravelBox::Update() {
    const bool isOver = _cycleAttempts != 0 && SecondsLeft() < 0;
    if (isOver) EndCycle();
    if (isOver || (!_isFree && IsFreeBoxThere())) Look();
}

void TravelBox::GiveReward() {
    if (!CheckForLoading()) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    GiveBox();
    TakeFromCycle();
    Look();
}

void TravelBox::GiveForAd() {
    _isFree = false;
    GiveReward();
}

void TravelBox::GiveBox() {
    OpenBox();
    RewardReceived.Raise();
    if (_totalWatched < BoxesOfAllLevels()) _needs->prefsManager.SetInt(PrefKeys::TotalWatched, ++_totalWatched);
}

void TravelBox::OpenBox() {
    if (_keptBox) _needs->lootBoxInventory.GiveUpKept(*std::exchange(_keptBox, {})); // this one takes its place
    _needs->economyEvents.OnLootBoxInteraction("get", "travel", "travel_box");
    _openedLootBox = true;
    _needs->lootBoxProvider.OpenNew({&LootBoxData(), LootBoxSource::travel_box}, 1);
}

// Or the free one, while it is there.
void TravelBox::TakeFromCycle() {
    if (std::exchange(_isFree, false)) return SaveTime(_needs->prefsManager, _needs->clock, PrefKeys::FreeBox);
    ++_cycleAttempts;
    SaveCycle();
}

// It begins with the first box that isn't the free one.
void TravelBox::SaveCycle() {
    PrefsManager& prefs = _needs->prefsManager;
    prefs.SetInt(PrefKeys::Attempts, _cycleAttempts);
    if (prefs.HasKey(PrefKeys::CycleStart)) return;
    _cycleStartTime = _needs->clock.Now();
    SaveTime(prefs, _needs->clock, PrefKeys::CycleStart);
}

void TravelBox::GiveFromCalendar(int boxes) {
    if (!CheckForLoading()) return;
    const PrefsManager::Batch together(_needs->prefsManager);
    spdlog::info("give reward 1");
    GiveBox();
    SaveCycle();
    if (boxes < 2) return;
    _keptBox = {&LootBoxData(), LootBoxSource::travel_box};
    _needs->lootBoxInventory.KeepUntilOpened(*_keptBox);
}

void TravelBox::OnLootBoxClosed() {
    if (!std::exchange(_openedLootBox, false)) return;
    UpdateLevel();
    Look();
    if (_keptBox) return GiveKept();
    BoxClosed.Raise(std::exchange(_knownLevel, _currentLevel) < _currentLevel);
}

void TravelBox::GiveKept() {
    spdlog::info("Give reward 2");
    const PrefsManager::Batch together(_needs->prefsManager);
    GiveBox();
}
