#pragma once
#include "app/game/GameView.h"
#include "app/game/StepRhythm.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Math.h"

class Game;
class Texts;
struct SDL_Keysym;
union SDL_Event;

// Until players choose, the game speaks the language of their device, if it can.
void SpeakLikeTheDevice(Texts& texts);

// Shows the game in a window. Fingers and the mouse become its touches, the window's fate becomes the application's.
class GameWindow {
public:
    explicit GameWindow(Game& game);

    // Lets one step pass at its time: 60 a second. Draws, unless it has to catch up.
    void Step();

    GameView& View() { return _view; }

private:
    GameWindow(Game& game, int height);
    void Receive(const SDL_Event& event);
    void Press(const SDL_Keysym& key) const;
    void ChangeFocus(bool hasFocus);
    void FitScreen();
    void ChooseQuality();
    Vec2 Pixels(float x, float y) const; // from the window's points, which count from the upper left

    Game& _game;
    GameView _view;
    bool _hasQuality = false;
    StepRhythm _rhythm;
    Subscriptions _lifetime;
};
