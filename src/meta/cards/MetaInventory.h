#pragma once
#include <memory>
#include <vector>

#include "engine/reactive/ReactiveList.h"
#include "engine/scene/Given.h"
#include "meta/cards/MetaCard.h"

class CloudBootstrapPart;
class GameStats;
class MetaEvents;
class PrefsManager;
class Random;
struct MetaBuffStats;

// The player's ideas. What can be done with them is done here: each act is one write, with what it costs.
class MetaInventory {
public:
    using Card = std::shared_ptr<MetaCard>;

    void Construct(CloudBootstrapPart& cloudBootstrapPart);
    static constexpr auto Inject = &MetaInventory::Construct;

    const ReactiveList<Card>& Cards() const { return _cards; } // found
    Signal<Card> NewCardOpened;                                // found for the first time
    Card Find(const MetaCardConfig& config) const;             // none: not found yet
    Card CardIn(int slot) const;                               // from 1; none: it is empty. 0: one without a slot
    bool HasFreeSlot() const;                                  // in this park
    std::vector<Card> SortedCards() const;                     // those at work in front, then the highest level
    std::vector<const MetaCardConfig*> LockedCards() const;    // not found yet
    bool CanBeFound(const MetaCardConfig& config) const;       // in this park
    const Reactive<bool>& HasMoreToFind() const { return _hasMoreToFind; } // a new one, or copies for a star
    bool NextParkHasNew() const;

    const Reactive<int>& CurrentPower() const { return _currentPower; }          // of the cards in the park's slots
    const Reactive<float>& CurrentProfitBuff() const;                            // percent of income, likewise
    const Reactive<bool>& UpgradeAvailable() const { return _upgradeAvailable; } // a star can be had

    bool CanUpgrade(const MetaCard& card) const; // its next level can be paid
    bool CanUpgradeAny() const;

    Card AddItem(const MetaCardConfig& config); // a new one, or a copy

    // False, and nothing happens, when that can't be.
    bool Upgrade(MetaCard& card);
    bool UpgradeStarLevel(MetaCard& card);
    bool PutIntoSlot(MetaCard& card, int slot); // from 1; what was there goes out

    void TakeOutOfSlot(MetaCard& card);
    void OnCoreLevelUpped();                                     // the next park begins with empty slots
    void SetCustomPower(int power) { _currentPower.Set(power); } // for developers, until a card or slot changes

    // Any that can be found in this park. None: there is no such card.
    const MetaCardConfig* GetRandomConfig() const;
    const MetaCardConfig* GetRandomConfigOf(MetaCardType type) const;
    const MetaCardConfig* GetRandomConfigFromNotFound() const;
    const MetaCardConfig* GetRandomConfigFromFound() const; // rather one that can have another star

    // For reports: assignment, remove, level_upgrade, star_level_upgrade, boss_game_assignment, boss_game_remove.
    void SendEventToAnalytics(const char* interaction, const MetaCard& card) const;

private:
    void LoadCards();
    void Save(const MetaCard& card) const;
    void SetSlot(MetaCard& card, int slot);
    void OnStatsUpdated(MetaCard& card);
    void UpdateSums();
    template <class Fits>
    const MetaCardConfig* Draw(const Fits& fits) const;

    friend Container;
    struct Needs {
        const MetaConfig& metaConfig;
        MetaBuffStats& metaBuffStats;
        GameStats& gameStats;
        PrefsManager& prefsManager;
        MetaEvents& metaEvents;
        Random& random;
    };
    Given<Needs> _needs;
    ReactiveList<Card> _cards;
    Reactive<int> _currentPower;
    Reactive<bool> _upgradeAvailable, _hasMoreToFind;
    Subscriptions _lifetime;
};
