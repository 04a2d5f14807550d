#pragma once
#include <map>
#include <string>
#include <vector>

#include "render/gl/Handle.h"

class Clock;
class ModelPictures;

// Pictures of things, one over the other in one texture, so that all on the screen are drawn at once. Those that nobody
// saw yet follow one after the other, so that the game never stops for them, and come up softly.
class PictureLayers {
public:
    PictureLayers(ModelPictures& models, const Clock& clock) : _models(models), _clock(clock) {}

    void Show(const std::vector<std::string>& things, bool atOnce); // what is on the screen now
    void Forget();                                                  // the models look different now
    struct Shown {
        float layer = 0, alpha = 0;
    };
    const Shown& Of(std::size_t thing) const { return _shown[thing]; } // by its place among those
    GLuint Texture() const { return _texture; }

private:
    struct Layer {
        int number;
        double since; // unscaled time
    };
    using Layers = std::map<std::string, Layer>;
    Layers::iterator Add(const std::string& thing, const std::vector<std::string>& shown, double since);
    void Draw(const std::string& thing, int layer);

    ModelPictures& _models;
    const Clock& _clock;
    ::Texture _texture;
    Layers _layers; // by thing
    std::vector<Shown> _shown;
};
