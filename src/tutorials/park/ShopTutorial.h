#pragma once
#include "tutorials/WindowTutorial.h"

class IMovablePointOwner;
class MUI;
class ShopButton;
class ShopWindow;
class Texts;

// The first way to the shop, where the first gems for an ad are free.
class ShopTutorial : public WindowTutorial {
public:
    ShopTutorial(TutorialSystem& mainTutorial, QueuedEventsController& queue, const MUI& ui, ShopButton& button,
                 Texts& texts);

    Signal<> ShopVisited, ShopOfferBought;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    bool CanTeachNow() const override;
    void TeachThere() override;
    void OnShopFaderShown();
    void OnShopOpened();
    Task<> ShowArrowDelayed();
    void OnOfferBought();

    ShopButton& _button;
    Texts& _texts;
    ShopWindow& _shopScreen;
    IMovablePointOwner& _gameScreen;
};
