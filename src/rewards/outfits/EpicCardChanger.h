#pragma once
#include "engine/scene/Given.h"

class LootBoxOpener;
class PrefsManager;
class Scene;
struct LootBoxOpenerData;

// The first big box that was paid with real money ends with an epic piece, whatever chance says.
class EpicCardChanger {
public:
    static constexpr bool IsPerScene = true;

    void Construct(LootBoxOpener& opener);
    static constexpr auto Inject = &EpicCardChanger::Construct;

    bool CardWasChanged() const;
    void PutEpicCard(LootBoxOpenerData& box) const;

private:
    friend Container;
    struct Needs {
        Scene& scene;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
};
