#pragma once
#include <deque>
#include <vector>

#include "engine/content/Templates.h"
#include "meta/road/track/IdleRunningStageChunk.h"

class BaseLevelEnding;
class MPool;
class Random;

struct IdleRunningLevelStage {
    float _speed = 4; // of who walks, in units a second
    std::vector<TemplateOf<IdleRunningStageChunk>> _chunks;
};
BOOST_DESCRIBE_STRUCT(IdleRunningLevelStage, (), (_speed, _chunks))

// A street that comes towards the runner, who stays where he is. What he has passed goes back to the pool, and more
// appears at the far end. It stands unturned.
class IdleRunningLevel : public Component {
public:
    std::vector<IdleRunningLevelStage> _levelStages;
    int _chunkAmount = 7;           // in the row
    float _mainPoint = -7;          // where the row begins, in units ahead of the runner; so are the next ones
    float _horizonDistance = 44;    // units
    float _currencySpawnPoint = 20; // where coins appear
    Color _sky{1}, _haze{1};        // above; and where it meets the street
    Ref<Object> _characterPoint;
    Ref<BaseLevelEnding> _ending;

    void Initialize(int stage);                     // a new row
    void ChangeStage(int stage) { _stage = stage; } // what comes from now on
    void Move(float way);
    void Clear();
    void StopSpawnChunk() { _isChunkSpawnStopped = true; } // the end is near

    const IdleRunningLevelStage& CurrentStage() const;
    float CurrencySpawnZ() const;
    IdleRunningStageChunk* ChunkAt(float z) const; // none: there is no road
    IdleRunningStageChunk& LastChunk() const { return *_currentChunks.back(); }
    Object& CharacterPoint() const { return *_characterPoint; }
    BaseLevelEnding& Ending() const { return *_ending; }

private:
    void AddChunks();
    void Place(const IdleRunningStageChunk& chunk, float z) const;

    friend Container;
    struct Needs {
        MPool& mPool;
        Random& random;
    };
    Given<Needs> _needs;
    std::deque<IdleRunningStageChunk*> _currentChunks; // the nearest first
    int _stage = 0;
    bool _isChunkSpawnStopped = false;
};
BOOST_DESCRIBE_STRUCT(IdleRunningLevel, (),
                      (_levelStages, _chunkAmount, _mainPoint, _horizonDistance, _currencySpawnPoint, _sky, _haze,
                       _characterPoint, _ending))
