#pragma once
#include "core/systems/BaseSystem.h"
#include "park/characters/CharacterInfo.h"

class MPool;
class Tweens;

// Shows by a character's movement what it is doing.
class SCharactersView : public BaseSystem<CharacterInfo> {
public:
    void Construct(MPool& pool, Tweens& tweens);
    static constexpr auto Inject = &SCharactersView::Construct;

protected:
    void OnInfoRegistered(CharacterInfo& info) override;

private:
    void ShowProgressBar(CharacterInfo& info, float duration);
    void SetCharacterAnimation(CharacterInfo& character);
    static void SetProcessingAnimation(const CharacterInfo& character);

    MPool* _pool = nullptr;
    Tweens* _tweens = nullptr;
};
