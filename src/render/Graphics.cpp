#include "render/Graphics.h"

#include <SDL.h>

#include <algorithm>
#include <stdexcept>

static std::runtime_error SdlFailure(const char* what) {
    return std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// SDL's own driver for this draws without a display.
static unsigned OffScreen() {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    return SDL_WINDOW_OPENGL;
}

Graphics::Graphics() : Graphics("Splashvale", 16, 16, OffScreen()) { _isOffScreen = true; }

Graphics::Graphics(const std::string& title, int width, int height)
    : Graphics(title, width, height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI) {}

Graphics::Graphics(const std::string& title, int width, int height, unsigned flags) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw SdlFailure("nothing can be shown here");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    _window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height, flags);
    if (!_window) throw SdlFailure("no window can be opened");
    _context = SDL_GL_CreateContext(_window);
    if (!_context) throw SdlFailure("no OpenGL ES 3.0");
    SDL_GL_SetSwapInterval(0); // the steps set the pace
}

Graphics::~Graphics() {
    _offScreen.reset();
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Surface Graphics::Begin(Vec2 size) {
    if (_isOffScreen) {
        const int width = std::max(1, static_cast<int>(size.x)), height = std::max(1, static_cast<int>(size.y));
        if (!_offScreen || _offScreen->Width() != width || _offScreen->Height() != height)
            _offScreen = std::make_unique<RenderTarget>(width, height);
        _surface = _offScreen->Drawing();
    } else {
        _surface = {};
        SDL_GL_GetDrawableSize(_window, &_surface.width, &_surface.height);
    }
    return _surface;
}

Picture Graphics::Read() const {
    Picture picture{_surface.width, _surface.height, {}};
    const std::size_t row = static_cast<std::size_t>(picture.width);
    picture.pixels.resize(row * static_cast<std::size_t>(picture.height));
    glBindFramebuffer(GL_FRAMEBUFFER, _surface.framebuffer);
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, picture.width, picture.height, GL_RGBA, GL_UNSIGNED_BYTE, picture.pixels.data());
    for (auto& pixel : picture.pixels) pixel.a = 255;
    for (std::size_t low = 0, high = picture.pixels.size(); low + row < high; low += row) { // rows came from below
        high -= row;
        std::swap_ranges(&picture.pixels[low], &picture.pixels[low] + row, &picture.pixels[high]);
    }
    return picture;
}

void Graphics::Present() { SDL_GL_SwapWindow(_window); }
