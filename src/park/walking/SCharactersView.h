#pragma once
#include <vector>

#include "core/systems/BaseSystem.h"
#include "engine/motion/ShownMotion.h"
#include "park/characters/CharacterInfo.h"

class MPool;

// Shows by a character's movement what it is doing.
class SCharactersView : public BaseSystem<CharacterInfo>, public ShownMotion {
public:
    void Show(double) override;

protected:
    void OnInfoRegistered(CharacterInfo& info) override;
    void OnInfoRemoved(CharacterInfo& info) override { WakeUp(info); }

private:
    void WakeUp(CharacterInfo& info);
    void SetCharacterAnimation(CharacterInfo& character);
    static void SetProcessingAnimation(const CharacterInfo& character);

    friend Container;
    struct Needs {
        MPool& mPool;
    };
    Given<Needs> _needs;
    std::vector<Ref<CharacterInfo>> _fallenAsleep; // and nobody has seen it yet
};
