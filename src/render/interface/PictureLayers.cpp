#include "render/interface/PictureLayers.h"

#include <algorithm>
#include <bit>

#include "engine/frame/Clock.h"
#include "engine/reactive/Failure.h"
#include "render/ModelPictures.h"

static constexpr int MostLayers = 32;    // as many different things can be on the screen at once
static constexpr int NewAtOnce = 1;      // pictures that have to be drawn
static constexpr double Softness = 0.15; // seconds until a new one is there
static constexpr int Pixels = ModelPictures::Pixels;

void PictureLayers::Show(const std::vector<std::string>& things, bool atOnce) {
    const double now = _clock.UnscaledTime();
    int drawn = 0;
    _shown.clear();
    for (const std::string& thing : things) {
        auto layer = _layers.find(thing);
        if (layer == _layers.end()) {
            const bool isNew = !atOnce && !_models.Has(thing);
            if (!isNew || drawn++ < NewAtOnce) layer = Add(thing, things, isNew ? now : now - Softness);
        }
        Shown& shown = _shown.emplace_back();
        if (layer == _layers.end()) continue;
        shown.layer = static_cast<float>(layer->second.number);
        shown.alpha = atOnce ? 1 : static_cast<float>(std::min((now - layer->second.since) / Softness, 1.));
    }
}

void PictureLayers::Forget() {
    _models.Forget();
    _layers.clear();
    _texture = ::Texture();
}

PictureLayers::Layers::iterator PictureLayers::Add(const std::string& thing, const std::vector<std::string>& shown,
                                                   double since) {
    int number = static_cast<int>(_layers.size());
    if (number == MostLayers) { // takes the place of what isn't on the screen
        const auto isHidden = [&](const auto& layer) { return std::ranges::find(shown, layer.first) == shown.end(); };
        const auto hidden = std::ranges::find_if(_layers, isHidden);
        if (hidden == _layers.end()) return hidden;
        number = hidden->second.number;
        _layers.erase(hidden);
    }
    Draw(thing, number);
    return _layers.emplace(thing, Layer{number, since}).first;
}

// To half its size again and again. glGenerateMipmap would do so with all layers, and take a moment for each new one.
static void Shrink(GLuint texture, int layer) {
    const Framebuffer large, small;
    glBindFramebuffer(GL_READ_FRAMEBUFFER, large);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, small);
    for (int level = 1, size = Pixels / 2; size > 0; ++level, size /= 2) {
        glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, texture, level - 1, layer);
        glFramebufferTextureLayer(GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, texture, level, layer);
        glBlitFramebuffer(0, 0, size * 2, size * 2, 0, 0, size, size, GL_COLOR_BUFFER_BIT, GL_LINEAR);
    }
}

void PictureLayers::Draw(const std::string& thing, int layer) {
    GLuint picture = 0;
    try {
        picture = _models.Of(thing);
    } catch (const std::exception& error) {
        LogFailure("the picture of " + thing, error);
    }
    glBindTexture(GL_TEXTURE_2D_ARRAY, _texture);
    if (_layers.empty() && layer == 0) {
        glTexStorage3D(GL_TEXTURE_2D_ARRAY, std::bit_width(unsigned{Pixels}), GL_RGBA8, Pixels, Pixels, MostLayers);
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    }
    const Framebuffer framebuffer;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    if (picture) {
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
        glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, layer, 0, 0, Pixels, Pixels);
    } else { // not what was there before
        glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, _texture, 0, layer);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    Shrink(_texture, layer);
}
