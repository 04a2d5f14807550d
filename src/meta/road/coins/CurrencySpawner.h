#pragma once
#include <map>
#include <vector>

#include "engine/content/Templates.h"
#include "meta/road/coins/IdleRunningCurrency.h"

class IdleRunningLevel;
class MPool;
class Random;

// Spawns coins at the road's far end. A dash makes them four times as many, and three of every four are then coins that
// the runner earned; it also fills the gaps between those that lie there already, as far as it will carry him.
class CurrencySpawner : public Component {
public:
    std::map<IdleRunningCurrencyType, TemplateOf<IdleRunningCurrency>> _currencyTemplates;
    float _minSpawnInterval = 1.5f, _maxSpawnInterval = 2.5f; // seconds at a walk

    void Begin(const IdleRunningLevel& level, float currencyCollectionZ); // with a road full of coins
    void UpdateSpawning(float deltaTime, float speedMultiplier);
    void Stop() { _isEnabled = false; }
    void HideAllSpawned();
    void Reset(); // no dash runs

    // Places no nearer to the far end than `minDistance` are passed before the dash is over.
    void UpdateNonIdleTimer(float duration, float minDistance);
    void SpawnStageReward(double reward, float minDistance);
    void BringStageRewardsToEnd(); // the road ends: nothing lies behind the last bag, halfway to its end

    void Take(IdleRunningCurrency& currency); // off the road
    int GetLeftNonIdleAmount() const;         // still to be collected

private:
    using Currencies = std::vector<IdleRunningCurrency*>;
    float GetNewSpawnInterval() const;
    float ZOf(std::size_t place) const { return _activeCurrencies[place]->Owner().Position().z; }
    IdleRunningCurrencyType NextType();
    IdleRunningCurrency& SpawnCurrency(IdleRunningCurrencyType type, float z, std::size_t place);
    std::vector<std::size_t> IdlePlaces() const;
    void SpawnNonIdleCurrency(float z, std::size_t place, float minDistance);
    void FillGaps(float minDistance);
    void SpawnLeftStageRewards();
    void SwapLastNonIdleToStageReward(double reward);

    friend Container;
    struct Needs {
        MPool& mPool;
        Random& random;
    };
    Given<Needs> _needs;
    const IdleRunningLevel* _level = nullptr;
    float _currencyCollectionZ = 0;
    bool _isEnabled = false;
    float _spawnInterval = 0, _elapsedTime = 0; // at a walk
    float _nonIdleSpawnDuration = 0;            // seconds for which the dash still brings coins
    int _lastSpawnedIndex = 0;
    std::vector<double> _stageRewardsToSpawn; // no place on the road yet
    Currencies _activeCurrencies;             // the nearest first
};
BOOST_DESCRIBE_STRUCT(CurrencySpawner, (), (_currencyTemplates, _minSpawnInterval, _maxSpawnInterval))
