#include "app/GameView.h"

#include <GLES3/gl3.h>

#include <string_view>

#include "app/Game.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/drawing/WidgetArt.h"

static const Quality& AffordableQuality() {
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view card = name ? name : "";
    const bool isSoftware = card.find("llvmpipe") != card.npos || card.find("softpipe") != card.npos ||
                            card.find("SwiftShader") != card.npos;
    return isSoftware ? Quality::Low : Quality::High;
}

GameView::GameView(Game& game, const Quality& quality)
    : _game(game),
      _renderer(quality),
      _interface(game.process.container.Get<Interface>(), game.process.container.Get<WidgetArt>()) {}

GameView::GameView(Game& game, const std::string& title, int width, int height)
    : _game(game),
      _graphics(title, width, height),
      _renderer(AffordableQuality()),
      _interface(game.process.container.Get<Interface>(), game.process.container.Get<WidgetArt>()) {}

void GameView::Draw() {
    const Process& process = _game.process;
    const Surface surface = _graphics.Begin(process.screen.Size.Get());
    _renderer.Draw(process.scenes, process.clock.GameTime(), surface);
    _interface.Draw(surface);
}

void GameView::Show() {
    Draw();
    _graphics.Present();
}

Picture GameView::Shoot() {
    Draw();
    return _graphics.Read();
}
