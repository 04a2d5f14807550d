#pragma once
#include <optional>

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
    GameView(Process& process, const RenderQuality& quality) : _process(process), _quality(quality) {}
    GameView(Process& process, const std::string& title, int width, int height)
        : _process(process), _graphics(title, width, height) {}

    void SetQuality(const RenderQuality& quality); // else it is high
    bool HasGraphicsCard() const;

    void Show();
    Picture Shoot(bool withInterface = true); // without showing it
    SDL_Window* Window() const { return _graphics.Window(); }

private:
    struct Painters {
        Painters(Process& process, const RenderQuality& quality);
        Renderer renderer;
        ModelPictures pictures;
        InterfaceRenderer interface;
    };
    void Draw(bool withInterface, bool isComplete);

    Process& _process;
    Graphics _graphics;
    RenderQuality _quality = RenderQuality::High;
    std::optional<Painters> _painters; // made for the first picture
};
