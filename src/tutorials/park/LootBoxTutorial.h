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
    LootBoxTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui,
                    const LootBoxUIMediator& boxes, const LootBoxOpener& opener, const MGame& game, PrefsManager& prefs,
                    Tweens& tweens);

    Signal<> Clicked;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> BeginAfterGreetings();
    void CreateEvent();
    void StartTutorial() override;
    void AnimateAppearance() const;
    void EndTutorial() const;
    void OnFadeShown();
    void OnClicked();

    GameScreen& _gameScreen;
    ShopWindow& _shopWindow;
    OpenLootBoxButton& _openLootBoxButton;
    const LootBoxUIMediator& _lootBoxUIMediator;
    const LootBoxOpener& _opener;
    const MGame& _game;
    PrefsManager& _prefs;
    Tweens& _tweens;
};
