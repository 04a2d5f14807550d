#pragma once
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class LootBoxOpener;
class LootBoxUIMediator;
class MGame;
class MUI;
class OpenLootBoxButton;
class PrefsManager;
class ShopWindow;
class Tweens;

// The first box that waits: the player is led to it, and opens it. From then on boxes are sold.
class LootBoxTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &LootBoxTutorial::Construct;

    Signal<> Clicked;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> BeginWithPark();
    void StartTutorial() override;
    void AnimateAppearance() const;
    void EndTutorial() const;
    void OnFadeShown();
    void OnClicked();

    friend Container;
    struct Needs {
        const MUI& mUI;
        const LootBoxUIMediator& lootBoxUIMediator;
        const LootBoxOpener& lootBoxOpener;
        const MGame& mGame;
        PrefsManager& prefsManager;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<ShopWindow> _shopWindow;
    Ref<OpenLootBoxButton> _openLootBoxButton;
};
