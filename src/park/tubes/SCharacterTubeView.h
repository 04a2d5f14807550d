/*
 * Declares the view of worn and carried tubes, with one handler for each of the two kinds of info.
 */
#pragma once
#include "core/systems/BaseSystem.h"
#include "park/characters/CharacterTubeInfo.h"
#include "park/characters/EmployeeTubeInfo.h"

class MPool;
class Tweens;

// Puts swim tubes where visitors wear them and employees carry them.
class SCharacterTubeView : public BaseSystem<CharacterTubeInfo, EmployeeTubeInfo> {
private:
    void OnInfoRegistered(CharacterTubeInfo& info) override;
    void OnInfoRegistered(EmployeeTubeInfo& info) override;
    // Reads both Tube and State, so it depends on the order in which they are set.
    void SetView(const CharacterTubeInfo& info) const;

    friend Container;
    struct Needs {
        // Smoke effects come from here for visitors and employees alike; the tweens serve just the
        // carried tubes.
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
