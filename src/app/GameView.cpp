#include "app/GameView.h"

#include <GLES3/gl3.h>

#include <string_view>

#include "core/Process.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/drawing/WidgetArt.h"

static const RenderQuality& AffordableQuality() {
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view card = name ? name : "";
    const bool isSoftware = card.find("llvmpipe") != card.npos || card.find("softpipe") != card.npos ||
                            card.find("SwiftShader") != card.npos;
    return isSoftware ? RenderQuality::Low : RenderQuality::High;
}

GameView::GameView(Process& process, const RenderQuality& quality)
    : _process(process),
      _renderer(quality),
      _pictures(_renderer, process.templates, process.clock, process.container),
      _interface(process.container.Get<Interface>(), process.container.Get<WidgetArt>(), _pictures) {}

GameView::GameView(Process& process, const std::string& title, int width, int height)
    : _process(process),
      _graphics(title, width, height),
      _renderer(AffordableQuality()),
      _pictures(_renderer, process.templates, process.clock, process.container),
      _interface(process.container.Get<Interface>(), process.container.Get<WidgetArt>(), _pictures) {}

void GameView::Draw() {
    const Surface surface = _graphics.Begin(_process.screen.Size.Get());
    _renderer.Draw(_process.scenes, _process.clock.GameTime(), surface);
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
