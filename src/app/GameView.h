#pragma once
#include "render/Graphics.h"
#include "render/Quality.h"
#include "render/Renderer.h"
#include "render/interface/InterfaceRenderer.h"

class Game;

// Draws the game: the park, and the interface over it.
class GameView {
public:
    // What is shown nowhere is drawn off screen, as large as the game's screen.
    GameView(Game& game, const Quality& quality);
    GameView(Game& game, const std::string& title, int width, int height); // as fine as the device can afford

    void Show();
    Picture Shoot(); // without showing it
    SDL_Window* Window() const { return _graphics.Window(); }

private:
    void Draw();

    Game& _game;
    Graphics _graphics;
    Renderer _renderer;
    InterfaceRenderer _interface;
};
