#pragma once
#include <memory>
#include <string>

#include "render/Picture.h"
#include "render/gl/RenderTarget.h"

struct SDL_Window;

// Where the game is drawn: a window, or, where there is no display, a picture in memory.
class Graphics {
public:
    Graphics(); // off screen
    Graphics(const std::string& title, int width, int height);
    ~Graphics();
    Graphics(const Graphics&) = delete;

    SDL_Window* Window() const { return _window; }

    // What the next picture is drawn into. A window says itself how large it is; off screen it is as asked.
    Surface Begin(Vec2 size);
    Picture Read() const; // what was drawn since Begin, before it is shown
    void Present();

private:
    Graphics(const std::string& title, int width, int height, unsigned flags);

    SDL_Window* _window = nullptr;
    void* _context = nullptr;
    bool _isOffScreen = false;
    std::unique_ptr<RenderTarget> _offScreen;
    Surface _surface;
};
