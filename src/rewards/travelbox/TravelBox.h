#pragma once
#include <array>
#include <optional>
#include <vector>

#include "engine/frame/Clock.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Given.h"
#include "rewards/boxes/LootBoxInventory.h"

class BaseUI;
class EconomyEvents;
class LootBoxConfig;
class LootBoxProvider;
class MRemoteConfig;
class Texts;

enum class TravelBoxState { Free, Locked, AdsLeft };

// A box for an ad, and one a day for nothing. So many boxes lead to the next of ten levels, whose box is better; at
// each level there are only so many in a cycle, which begins with the first one that isn't free. Killed at any moment,
// the player has what was in the box, or can still take it.
class TravelBox {
public:
    static constexpr std::size_t Levels = 10;

    Signal<> RewardReceived;         // a box was given; level and progress are still those from before it
    Signal<> Changed;                // there is another state to be shown
    Signal<bool> BoxClosed;          // the player has seen what was in it; true: that led to a new level
    Reactive<bool> CanShowMainOffer; // there is something left for an ad, and the main screen may say so

    void Construct(const BaseUI& ui);
    static constexpr auto Inject = &TravelBox::Construct;

    // Reads configuration and saves. False, with the reason logged, when there is no sound configuration.
    bool Load();
    bool CheckForLoading() { return _loaded || Load(); }
    bool IsLoaded() const { return _loaded; }
    void ForgetLoaded() { _loaded = false; } // the next look reads them again

    void GiveReward(); // one box, which opens at once
    void GiveForAd();  // the same; the free one is still there if it came during the ad
    // Besides the free one and the cycle's, though a cycle may begin with it; each opens after the one before it.
    void GiveFromCalendar(int boxes);

    void Look();   // finds out the state, as time may have changed it
    void Update(); // each step while somebody looks
    TravelBoxState State() const { return _state; }
    bool HasFreeBox() const; // of today, whether or not somebody looks
    bool IsAvailable() const { return _state != TravelBoxState::Locked; }
    int BoxesLeft() const; // in this cycle
    int CycleBoxes() const { return _cycleAdsAmount[_currentLevel]; }
    float SecondsLeft() const; // until the next cycle

    const ::LootBoxData& LootBoxData() const { return *_boxes[_currentLevel]; } // what is given now
    const std::vector<const ::LootBoxData*>& Boxes() const { return _boxes; }   // of each level
    bool BoughtOnce() const;
    std::size_t CurrentLevel() const { return _currentLevel; } // from 0
    bool IsLastLevel() const { return _currentLevel + 1 == Levels; }
    int LevelBoxes() const { return _levelAds[_currentLevel]; }
    float Fill() const; // how far the next level has come, from 0 to 1
    std::string ProgressText(Texts& texts) const;

private:
    void ParseInput();
    void UpdateLevel();
    bool IsFreeBoxThere();
    float SecondsOfCycle() const;
    void EndCycle();
    void TakeFromCycle();
    void SaveCycle();
    void GiveBox();
    void OpenBox();
    void OnLootBoxClosed();
    void GiveKept();
    int BoxesOfAllLevels() const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        const Clock& clock;
        const MRemoteConfig& mRemoteConfig;
        const LootBoxConfig& lootBoxConfig;
        LootBoxInventory& lootBoxInventory;
        LootBoxProvider& lootBoxProvider;
        EconomyEvents& economyEvents;
    };
    Given<Needs> _needs;
    std::vector<const ::LootBoxData*> _boxes;
    std::array<int, Levels> _levelAds{}, _cycleAdsAmount{};
    std::array<float, Levels> _cycleTimeouts{}; // seconds
    int _totalWatched = 0;
    std::size_t _currentLevel = 0, _knownLevel = 0; // the player has heard of that one
    int _currentProgress = 0;                       // boxes within the level
    int _cycleAttempts = 0;
    Instant _cycleStartTime{};
    TravelBoxState _state = TravelBoxState::Locked;
    bool _isFree = false; // the next one is today's free one
    bool _loaded = false, _openedLootBox = false;
    std::optional<LootBoxDataToOpen> _keptBox; // is given once the one before it is closed
    Subscriptions _lifetime;
};
