/*
 * Keeps the coins of a moving road in one list, nearest first. Begin must come first, since it
 * sets the level and the interval that spawning and gap filling work with. From then on updates
 * append at the far end, and a dash is no more than a positive _nonIdleSpawnDuration, which
 * quarters the interval and changes the types. A bag takes over the place of a coin already lying
 * there, or waits in _stageRewardsToSpawn until the dash is over or the road ends.
 */
#include "meta/road/coins/CurrencySpawner.h"

#include <algorithm>
#include <cmath>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "meta/road/track/IdleRunningLevel.h"

static const ContentKind<CurrencySpawner> currencySpawnerKind;

using enum IdleRunningCurrencyType;

static constexpr int NonIdleMultiplier = 4; // so many times as many in a dash; one of so many is idle

float CurrencySpawner::GetNewSpawnInterval() const {
    return _minSpawnInterval == _maxSpawnInterval
               ? _maxSpawnInterval
               : _needs->random.Range("RoadCoins", _minSpawnInterval, _maxSpawnInterval);
}

// Of every four indices the last is idle: 3, 7, 11 and so on.
static bool IsNonIdle(int index) { return index % NonIdleMultiplier != NonIdleMultiplier - 1; }

IdleRunningCurrencyType CurrencySpawner::NextType() {
    // The index also moves on outside a dash, where the type is Idle whatever it says.
    return IsNonIdle(++_lastSpawnedIndex) && _nonIdleSpawnDuration > 0 ? NonIdle : Idle;
}

IdleRunningCurrency& CurrencySpawner::SpawnCurrency(IdleRunningCurrencyType type, float z, std::size_t place) {
    // The chunk under z becomes the parent, so the coin travels with it; where there is none, the
    // level takes its place.
    const IdleRunningStageChunk* chunk = _level->ChunkAt(z);
    const Vec3 road = _level->CharacterPoint().Position();
    IdleRunningCurrency& made =
        _needs->mPool.Get(_currencyTemplates.at(type),
                          {.parent = chunk ? &chunk->Owner() : &_level->Owner(), .position = Vec3(road.x, road.y, z)});
    _activeCurrencies.insert(_activeCurrencies.begin() + static_cast<std::ptrdiff_t>(place), &made);
    return made;
}

void CurrencySpawner::Begin(const IdleRunningLevel& level, float currencyCollectionZ) {
    _level = &level;
    _currencyCollectionZ = currencyCollectionZ;
    _isEnabled = true;
    _spawnInterval = GetNewSpawnInterval();
    const float speed = level.CurrentStage()._speed, far = level.CurrencySpawnZ();
    // With 40 units to fill, speed 4 and an interval of 2, k runs from 5 to 0. Every place draws
    // its own interval, so neighbours can come out in the wrong order, and those behind the
    // collection line are left out.
    for (int k = static_cast<int>((far - currencyCollectionZ) / speed / _spawnInterval); k >= 0; --k) {
        const float z = far - speed * static_cast<float>(k) * GetNewSpawnInterval();
        if (z > currencyCollectionZ) SpawnCurrency(NextType(), z, 0);
    }
    // The searches from the back and FillGaps rely on this order.
    std::ranges::sort(_activeCurrencies, {}, [](const auto* currency) { return currency->Owner().Position().z; });
}

void CurrencySpawner::UpdateSpawning(float deltaTime, float speedMultiplier) {
    if (!_isEnabled) return;
    // The dash runs down in plain seconds, the spawn timer in seconds at a walk, which pass faster
    // by the multiplier.
    _nonIdleSpawnDuration -= deltaTime;
    const bool isDash = _nonIdleSpawnDuration > 0;
    if (!isDash) SpawnLeftStageRewards();
    _elapsedTime += deltaTime * speedMultiplier;
    // An interval of 2 becomes 0.5 in a dash. At most one coin comes per call, and time beyond the
    // limit is dropped.
    if (_elapsedTime < _spawnInterval / static_cast<float>(isDash ? NonIdleMultiplier : 1)) return;
    _elapsedTime = 0;
    _spawnInterval = GetNewSpawnInterval();
    SpawnCurrency(NextType(), _level->CurrencySpawnZ(), _activeCurrencies.size()).AnimateAppearing();
}

// The pattern goes on from the quarter that has passed already.
void CurrencySpawner::UpdateNonIdleTimer(float duration, float minDistance) {
    // Asked before the duration is overwritten: a dash that is prolonged keeps its count. For a
    // new one, 1 second of an interval of 2 gives index 2.
    if (_nonIdleSpawnDuration <= 0)
        _lastSpawnedIndex = static_cast<int>(_elapsedTime / _spawnInterval * static_cast<float>(NonIdleMultiplier));
    FillGaps(minDistance);
    _nonIdleSpawnDuration = duration;
}

void CurrencySpawner::SpawnNonIdleCurrency(float z, std::size_t place, float minDistance) {
    // With minDistance 10, a coin 6 units before the far end is left out, and does not count in
    // the pattern either.
    if (_level->CurrencySpawnZ() - z < minDistance) return;
    ++_lastSpawnedIndex;
    SpawnCurrency(NonIdle, z, place).AnimateAppearing();
}

std::vector<std::size_t> CurrencySpawner::IdlePlaces() const {
    std::vector<std::size_t> places;
    for (std::size_t i = 0; i < _activeCurrencies.size(); ++i)
        if (_activeCurrencies[i]->_type == Idle) places.push_back(i);
    return places;
}

// Three between two idle ones, and as densely before the first and after the last; where some lie already, the rest.
void CurrencySpawner::FillGaps(float minDistance) {
    static constexpr float Share = 1.f / NonIdleMultiplier;
    const std::vector<std::size_t> idle = IdlePlaces();
    if (idle.empty()) return;
    const float usual = _level->CurrentStage()._speed * _spawnInterval * Share;

    const std::size_t last = idle.back(), after = _activeCurrencies.size() - 1 - last;
    // Speed 4 and interval 2 make usual 2 units, so a last idle coin 5 units before the far end
    // has room for 2 behind it, less those there already.
    const auto roomAfter = static_cast<std::size_t>((_level->CurrencySpawnZ() - ZOf(last)) / usual);
    for (std::size_t i = after; i < roomAfter; ++i)
        SpawnNonIdleCurrency(ZOf(last) + usual * static_cast<float>(i + 1), _activeCurrencies.size(), minDistance);

    for (std::size_t pair = idle.size() - 1; pair > 0;
         --pair) { // from the far end: places before it stay what they are
        const std::size_t near = idle[pair - 1], far = idle[pair];
        // Read before inserting, because afterwards place far holds a new coin. Idle coins at 10
        // and 18 give a step of 2 and new ones at 16, 14 and 12.
        const float farZ = ZOf(far), step = (farZ - ZOf(near)) * Share;
        for (std::size_t i = 0; i + far - near < NonIdleMultiplier; ++i)
            SpawnNonIdleCurrency(farZ - step * static_cast<float>(i + 1), far, minDistance);
    }

    const std::size_t before = idle.front();
    // Kept in a variable, as each insertion at 0 moves this coin one place on.
    const float firstZ = ZOf(before);
    const auto roomBefore = static_cast<std::size_t>(std::max(firstZ - _currencyCollectionZ, 0.f) / usual);
    for (std::size_t i = before; i < roomBefore; ++i)
        SpawnNonIdleCurrency(firstZ - usual * static_cast<float>(i + 1), 0, minDistance);
}

void CurrencySpawner::SpawnStageReward(double reward, float minDistance) {
    // A negative distance means that the dash outlasts the whole way from the far end, so the bag
    // waits until UpdateSpawning sees it over.
    if (minDistance >= 0)
        SwapLastNonIdleToStageReward(reward);
    else
        _stageRewardsToSpawn.push_back(reward);
}

void CurrencySpawner::SpawnLeftStageRewards() {
    // From the back, so the reward added last gets the farthest place and earlier ones lie nearer.
    for (; !_stageRewardsToSpawn.empty(); _stageRewardsToSpawn.pop_back())
        SwapLastNonIdleToStageReward(_stageRewardsToSpawn.back());
}

// Without a place the reward stays the player's all the same: it comes at the next start.
void CurrencySpawner::SwapLastNonIdleToStageReward(double reward) {
    const auto last = std::ranges::find(_activeCurrencies.rbegin(), _activeCurrencies.rend(), NonIdle,
                                        [](const auto* currency) { return currency->_type; });
    if (last == _activeCurrencies.rend()) return;
    // Of five coins, the last but one gives 4 - 1 = 3. Place and z are read before Take, which
    // makes the iterator invalid.
    const auto place = static_cast<std::size_t>(_activeCurrencies.rend() - last - 1);
    const float z = (*last)->Owner().Position().z;
    Take(**last);
    IdleRunningCurrency& bag = SpawnCurrency(StageReward, z, place);
    bag.reward = reward;
    bag.AnimateAppearing();
}

void CurrencySpawner::BringStageRewardsToEnd() {
    Stop();
    double last = 0;
    if (!_stageRewardsToSpawn.empty()) {
        // The newest waiting reward is held back for the end; it has to be popped before the
        // others are placed, or it would come twice.
        last = _stageRewardsToSpawn.back();
        _stageRewardsToSpawn.pop_back();
        SpawnLeftStageRewards();
    } else if (const auto bag = std::ranges::find(_activeCurrencies.rbegin(), _activeCurrencies.rend(), StageReward,
                                                  [](const auto* currency) { return currency->_type; });
               bag != _activeCurrencies.rend()) {
        last = (*bag)->reward;
        Take(**bag);
    }
    if (last <= 0) return;
    // A last coin at 30 and a road that ends at 50 put the bag at 40.
    const float from = _activeCurrencies.empty() ? _currencyCollectionZ : ZOf(_activeCurrencies.size() - 1);
    IdleRunningCurrency& bag =
        SpawnCurrency(StageReward, glm::mix(from, _level->LastChunk().FarthestZ(), 0.5f), _activeCurrencies.size());
    bag.reward = last;
    bag.AnimateAppearing();
}

void CurrencySpawner::Take(IdleRunningCurrency& currency) {
    // Out of the list first, so that no pointer to a coin in the pool stays behind.
    std::erase(_activeCurrencies, &currency);
    _needs->mPool.Free(currency);
}

void CurrencySpawner::HideAllSpawned() {
    Stop();
    _stageRewardsToSpawn.clear();
    while (!_activeCurrencies.empty()) Take(*_activeCurrencies.back());
}

void CurrencySpawner::Reset() { _nonIdleSpawnDuration = _elapsedTime = 0; }

int CurrencySpawner::GetLeftNonIdleAmount() const {
    auto left = std::ranges::count(_activeCurrencies, NonIdle, [](const auto* currency) { return currency->_type; });
    const float usual = _spawnInterval / static_cast<float>(NonIdleMultiplier);
    // What the dash is still to bring: at an interval of 2 a step is 0.5 seconds, so 2 seconds are
    // four steps and three coins.
    for (int i = 0; i < static_cast<int>(_nonIdleSpawnDuration / usual); ++i) left += IsNonIdle(_lastSpawnedIndex + i);
    // Each waiting bag will replace one coin.
    return std::max(static_cast<int>(left) - static_cast<int>(_stageRewardsToSpawn.size()), 0);
}
