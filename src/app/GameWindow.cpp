#include "app/GameWindow.h"

#include <SDL.h>

#include <stdexcept>
#include <thread>

#include "app/Game.h"

using namespace std::chrono_literals;
static constexpr auto StepTime = std::chrono::duration_cast<std::chrono::steady_clock::duration>(1s) / 60;
static constexpr auto MostBehind = 250ms; // what is missed beyond this never happens

static std::runtime_error SdlFailure(const char* what) {
    return std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

GameWindow::GameWindow(Game& game) : _game(game) {
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (SDL_Init(SDL_INIT_VIDEO)) throw SdlFailure("no window can be opened here");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);

    SDL_Rect room{0, 0, 720, 1280};
    SDL_GetDisplayUsableBounds(0, &room);
    const int height = std::min(1280, room.h * 9 / 10);
    _window = SDL_CreateWindow("Splashvale", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, height * 9 / 16, height,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!_window) throw SdlFailure("no window");
    SDL_SetWindowMinimumSize(_window, 270, 480);
    _context = SDL_GL_CreateContext(_window);
    if (!_context) throw SdlFailure("no OpenGL ES 3.0");
    SDL_GL_SetSwapInterval(0); // the steps set the pace
    SDL_StartTextInput();
    _due = std::chrono::steady_clock::now();
}

GameWindow::~GameWindow() {
    SDL_GL_DeleteContext(_context);
    SDL_DestroyWindow(_window);
    SDL_Quit();
}

void GameWindow::Step() {
    for (SDL_Event event; SDL_PollEvent(&event);) Receive(event);
    if (_game.IsOver()) return;
    _game.Step();

    _due += StepTime;
    const Time now = std::chrono::steady_clock::now();
    if (now < _due || now - _lastDrawn > MostBehind) Draw();
    _due = std::max(_due, std::chrono::steady_clock::now() - MostBehind);
    std::this_thread::sleep_until(_due);
}

void GameWindow::Draw() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(_window, &width, &height);
    _game.process.screen.Size.Set({width, height});
    SDL_GL_SwapWindow(_window);
    _lastDrawn = std::chrono::steady_clock::now();
}

Vec2 GameWindow::Pixels(float x, float y) const {
    int width = 0, height = 0;
    SDL_GetWindowSize(_window, &width, &height);
    return Vec2(x / static_cast<float>(width), 1 - y / static_cast<float>(height)) * _game.process.screen.Size.Get();
}

void GameWindow::Receive(const SDL_Event& event) {
    Process& process = _game.process;
    const auto mouse = [&](TouchPhase phase, Sint32 x, Sint32 y) {
        process.touches.Add({0, phase, Pixels(static_cast<float>(x), static_cast<float>(y))});
    };
    const auto finger = [&](TouchPhase phase) {
        const SDL_TouchFingerEvent& touch = event.tfinger;
        process.touches.Add(
            {static_cast<int>(touch.fingerId), phase, Vec2(touch.x, 1 - touch.y) * process.screen.Size.Get()});
    };
    switch (event.type) {
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) mouse(TouchPhase::Down, event.button.x, event.button.y);
            break;
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) mouse(TouchPhase::Up, event.button.x, event.button.y);
            break;
        case SDL_MOUSEMOTION:
            if (event.motion.state & SDL_BUTTON_LMASK) mouse(TouchPhase::Move, event.motion.x, event.motion.y);
            break;
        case SDL_MOUSEWHEEL: {
            int x = 0, y = 0;
            SDL_GetMouseState(&x, &y);
            process.touches.Add(
                {0, TouchPhase::Wheel, Pixels(static_cast<float>(x), static_cast<float>(y)), event.wheel.preciseY});
            break;
        }
        case SDL_FINGERDOWN:
            finger(TouchPhase::Down);
            break;
        case SDL_FINGERMOTION:
            finger(TouchPhase::Move);
            break;
        case SDL_FINGERUP:
            finger(TouchPhase::Up);
            break;
        case SDL_TEXTINPUT:
            process.application.Typed.Raise(event.text.text);
            break;
        case SDL_KEYDOWN:
            if (event.key.keysym.sym == SDLK_BACKSPACE) process.application.Typed.Raise("\b");
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) _game.Pause();
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) _game.Resume();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) process.application.FocusChanged.Raise(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) process.application.FocusChanged.Raise(false);
            break;
        case SDL_QUIT:
            _game.Quit();
            break;
    }
}
