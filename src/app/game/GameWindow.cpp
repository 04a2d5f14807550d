#include "app/game/GameWindow.h"

#include <SDL.h>

#include <memory>
#include <stdexcept>
#include <string_view>
#include <thread>

#include "app/game/Game.h"
#include "app/game/Links.h"
#include "core/quality/MQuality.h"
#include "engine/world/ScreenCapture.h"

// A phone's shape, as large as the display has room for.
static int FittingHeight() {
    const std::string_view driver = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 ? SDL_GetCurrentVideoDriver() : "";
    if (driver.empty() || (driver == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER")))
        throw std::runtime_error("There is no display here. build/play/playthrough plays without a window.");
    SDL_Rect room{0, 0, 720, 1280};
    SDL_GetDisplayUsableBounds(0, &room);
    return std::min(1280, room.h * 9 / 10);
}

void SpeakLikeTheDevice(Texts& texts) {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    for (const SDL_Locale* locale = locales.get(); locale && locale->language; ++locale)
        if (texts.Languages().contains(locale->language)) return texts.SetLanguage(locale->language);
}

GameWindow::GameWindow(Game& game) : GameWindow(game, FittingHeight()) {}

GameWindow::GameWindow(Game& game, int height)
    : _game(game),
      _view(game.process, "Splashvale", height * 9 / 16, height),
      _rhythm(std::chrono::steady_clock::now()) {
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetWindowMinimumSize(_view.Window(), 270, 480);
    SDL_StartTextInput();
    SpeakLikeTheDevice(game.process.texts);
    game.process.speaker.Open();
    game.process.haptics.Open();
    game.process.application.showLink = ShowLink;
    game.process.container.Make<ScreenCapture>([this](const std::string& file) { _view.Shoot().Save(file); });
    FitScreen();
}

void GameWindow::Step() {
    for (SDL_Event event; SDL_PollEvent(&event);) Receive(event);
    if (_game.IsOver()) return;
    _game.Step();

    using Clock = std::chrono::steady_clock;
    if (_rhythm.HasTimeToDraw(Clock::now()) && !_game.IsPaused()) {
        if (!std::exchange(_hasQuality, true)) ChooseQuality();
        _view.Show();
        _rhythm.EndDrawing(Clock::now());
    }
    std::this_thread::sleep_until(_rhythm.NextStep(Clock::now()));
}

void GameWindow::ChooseQuality() {
    auto& quality = _game.process.container.Get<MQuality>();
    const bool hasCard = _view.HasGraphicsCard();
    quality.ReadQuality({.rating = hasCard ? 2.f : 1.f, .levels = {"Low", "Lumex"}});
    _view.SetQuality(quality.Level() == 0 ? RenderQuality::Low
                     : hasCard            ? RenderQuality::High
                                          : RenderQuality::HighWithoutCard);
}

void GameWindow::FitScreen() {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(_view.Window(), &width, &height);
    _game.process.screen.Size.Set({width, height});
}

Vec2 GameWindow::Pixels(float x, float y) const {
    int width = 0, height = 0;
    SDL_GetWindowSize(_view.Window(), &width, &height);
    return Vec2(x / static_cast<float>(width), 1 - y / static_cast<float>(height)) * _game.process.screen.Size.Get();
}

void GameWindow::Press(const SDL_Keysym& key) const {
    const Signal<std::string>& typed = _game.process.application.Typed;
    const bool pastes =
        (key.sym == SDLK_v && key.mod & (KMOD_CTRL | KMOD_GUI)) || (key.sym == SDLK_INSERT && key.mod & KMOD_SHIFT);
    if (key.sym == SDLK_BACKSPACE) typed.Raise("\b");
    if (key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER) typed.Raise("\n");
    if (pastes) typed.Raise(std::unique_ptr<char, decltype(&SDL_free)>(SDL_GetClipboardText(), SDL_free).get());
}

void GameWindow::ChangeFocus(bool hasFocus) {
    _rhythm.stepsAPicture = hasFocus ? 1 : 2;
    _game.process.application.FocusChanged.Raise(hasFocus);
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
            Press(event.key.keysym);
            break;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) FitScreen();
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) _game.Pause();
            if (event.window.event == SDL_WINDOWEVENT_RESTORED) _game.Resume();
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) ChangeFocus(true);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) ChangeFocus(false);
            break;
        case SDL_QUIT:
            _game.Quit();
            break;
    }
}
