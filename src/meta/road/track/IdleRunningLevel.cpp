/*
 * Moves a row of pooled chunks past a character who stays in place. The row runs from nearest to
 * farthest: a chunk that has passed is freed at the front, and a new one joins on at the far end
 * of the last. Once spawning is stopped the row only gets shorter.
 */
#include "meta/road/track/IdleRunningLevel.h"

#include <algorithm>

#include "core/pool/MPool.h"
#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "meta/road/track/BaseLevelEnding.h"

static const ContentKind<IdleRunningStageChunk> idleRunningStageChunkKind;
static const ContentKind<IdleRunningLevel> idleRunningLevelKind;

static constexpr float PassedBy = 1; // units that a chunk has to be past the beginning of the row

void IdleRunningLevel::Initialize(int stage) {
    Clear();
    _stage = stage;
    // Stage and flag are set before AddChunks, which picks chunks by the one and adds none while
    // the other is true.
    _isChunkSpawnStopped = false;
    AddChunks();
}

const IdleRunningLevelStage& IdleRunningLevel::CurrentStage() const {
    // Stages past the end repeat the last one: with 5 of them, stage 7 uses index 4.
    return _levelStages[std::min(static_cast<std::size_t>(_stage), _levelStages.size() - 1)];
}
float IdleRunningLevel::CurrencySpawnZ() const { return _characterPoint->Position().z + _currencySpawnPoint; }

void IdleRunningLevel::AddChunks() {
    while (!_isChunkSpawnStopped && static_cast<int>(_currentChunks.size()) < _chunkAmount) {
        const float begins = _characterPoint->Position().z + _mainPoint;
        // Worked out before the new chunk is added, since LastChunk then means the new one.
        const float z = _currentChunks.empty() ? begins : LastChunk().FarthestZ();
        _currentChunks.push_back(
            &_needs->mPool.Get(_needs->random.Pick("RoadChunk", CurrentStage()._chunks), {.parent = &Owner()}));
        Place(LastChunk(), z);
    }
}

// What is new comes up from behind the horizon.
void IdleRunningLevel::Place(const IdleRunningStageChunk& chunk, float z) const {
    static constexpr float Steepness = 0.5f;
    const Vec3 road = _characterPoint->Position();
    // A chunk 10 units past the horizon lies 5 lower; Move places it anew each time, so it rises
    // as it comes near.
    const float beyond = std::max(z - road.z - _horizonDistance, 0.f);
    chunk.Owner().SetPosition({road.x, road.y - beyond * Steepness, z});
}

void IdleRunningLevel::Move(float way) {
    for (const IdleRunningStageChunk* chunk : _currentChunks) Place(*chunk, chunk->ClosestZ() - way);
    const float begins = _characterPoint->Position().z + _mainPoint;
    // The row must not be empty here. At most one chunk is freed per call.
    if (_currentChunks.front()->FarthestZ() > begins - PassedBy) return;
    _needs->mPool.Free(*_currentChunks.front());
    _currentChunks.pop_front();
    AddChunks();
}

void IdleRunningLevel::Clear() {
    for (IdleRunningStageChunk* chunk : std::exchange(_currentChunks, {})) _needs->mPool.Free(*chunk);
}

IdleRunningStageChunk* IdleRunningLevel::ChunkAt(float z) const {
    // Both ends count, so where two chunks meet the nearer one is found.
    const auto at = std::ranges::find_if(
        _currentChunks, [z](const auto* chunk) { return chunk->ClosestZ() <= z && z <= chunk->FarthestZ(); });
    return at == _currentChunks.end() ? nullptr : *at;
}
