#pragma once
#include "core/systems/BaseSystem.h"
#include "park/characters/CharacterInfo.h"

class MPool;
class Tweens;

// Shows by a character's movement what it is doing.
class SCharactersView : public BaseSystem<CharacterInfo> {
public:
protected:
    void OnInfoRegistered(CharacterInfo& info) override;

private:
    void ShowProgressBar(CharacterInfo& info, float duration);
    void SetCharacterAnimation(CharacterInfo& character);
    static void SetProcessingAnimation(const CharacterInfo& character);

    friend Container;
    struct Needs {
        MPool& mPool;
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
