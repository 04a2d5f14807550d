#pragma once
#include "render/Graphics.h"
#include "render/ModelPictures.h"
#include "render/RenderQuality.h"
#include "render/Renderer.h"
#include "render/interface/InterfaceRenderer.h"

class Process;

// Draws the game: the park, and the interface over it.
class GameView {
public:
    // What is shown nowhere is drawn off screen, as large as the game's screen.
    GameView(Process& process, const RenderQuality& quality);
    GameView(Process& process, const std::string& title, int width, int height); // as fine as the device can afford

    void Show();
    Picture Shoot(); // without showing it
    SDL_Window* Window() const { return _graphics.Window(); }

private:
    void Draw();

    Process& _process;
    Graphics _graphics;
    Renderer _renderer;
    ModelPictures _pictures;
    InterfaceRenderer _interface;
};
