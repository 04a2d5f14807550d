#pragma once
#include <boost/describe.hpp>

#include "core/pool/PFXParams.h"
#include "core/systems/BaseInfo.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Object.h"
#include "park/characters/CharacterState.h"
#include "park/characters/IPoolResetable.h"

class Tube;

// The swim tube of a visitor.
class CharacterTubeInfo : public BaseInfo<CharacterTubeInfo>, public IPoolResetable {
public:
    Object *TubeSlideParent = nullptr, *TubeBodyParent = nullptr, *TubeSwimmingParent = nullptr; // where it is worn
    PFXParams SmokeEffect; // as it is put on and taken off

    Reactive<CharacterTubeState> State;
    Reactive<::Tube*> Tube;
    bool ProcessingTube = false; // it took its one tube of this visit

    void LeaveTube(); // on the pile of used ones

    void PoolReset() override;
    Task<> OnInfoEnable() override;
};
BOOST_DESCRIBE_STRUCT(CharacterTubeInfo, (), (TubeSlideParent, TubeBodyParent, TubeSwimmingParent, SmokeEffect))
