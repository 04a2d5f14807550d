/*
 * Declares the tutorial that leads to the shop and its free gems, with a signal for each of the
 * two things the player does there.
 */
#pragma once
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class MUI;
class ShopButton;
class ShopWindow;
class Texts;

// The first way to the shop, where the first gems for an ad are free.
class ShopTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &ShopTutorial::Construct;

    // The first is raised when the shop is open, the second when the free reward has been
    // received, which doesn't happen where no gems are offered.
    Signal<> ShopVisited, ShopOfferBought;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    void OnShopFaderShown();
    void OnShopOpened();
    Task<> ShowArrowDelayed();
    void OnOfferBought();

    friend Container;
    struct Needs {
        const MUI& mUI;
        ShopButton& shopButton;
        Texts& texts;
    };
    Given<Needs> _needs;
    Ref<ShopWindow> _shopScreen;
    Ref<GameScreen> _gameScreen;
};
