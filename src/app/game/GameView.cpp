#include "app/game/GameView.h"

#include <GLES3/gl3.h>

#include <string_view>

#include "core/Process.h"
#include "engine/widgets/Interface.h"
#include "engine/widgets/drawing/WidgetArt.h"

GameView::Painters::Painters(Process& process, const RenderQuality& quality)
    : renderer(quality),
      pictures(renderer, process.templates, process.container),
      interface(process.container.Get<Interface>(), process.container.Get<WidgetArt>(), pictures, process.clock) {}

void GameView::SetQuality(const RenderQuality& quality) {
    if (!(quality == _quality)) _painters.reset();
    _quality = quality;
}

bool GameView::HasGraphicsCard() const {
    const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    const std::string_view card = name ? name : "";
    return card.find("llvmpipe") == card.npos && card.find("softpipe") == card.npos &&
           card.find("SwiftShader") == card.npos;
}

void GameView::Draw(bool withInterface, bool isComplete) {
    if (!_painters) _painters.emplace(_process, _quality);
    for (const auto& scene : _process.scenes.All()) scene->container.Get<Tweens>().Show();
    const Surface surface = _graphics.Begin(_process.screen.Size.Get());
    _painters->renderer.Draw(_process.scenes, _process.clock.GameTime(), surface);
    if (withInterface) _painters->interface.Draw(surface, isComplete);
}

void GameView::Show() {
    Draw(true, false);
    _graphics.Present();
    ++_process.screen.PicturesShown;
}

Picture GameView::Shoot(bool withInterface) {
    Draw(withInterface, true);
    return _graphics.Read();
}
