#pragma once
#include <map>
#include <memory>
#include <string>

#include "engine/scene/Scene.h"
#include "render/Renderer.h"

class Templates;

// Pictures of things for the interface, each drawn once: on nothing, seen a little from the side, as large as fits.
// Their colours are multiplied with their alpha.
class ModelPictures {
public:
    static constexpr int Pixels = 512; // along each side

    // What the templates need is taken from the container: best that of the process.
    ModelPictures(const Renderer& renderer, Templates& templates, Container& container);
    ~ModelPictures();

    bool Has(const std::string& name) const { return _pictures.contains(name); } // else the first takes a moment
    void Forget() { _pictures.clear(); }                                         // signs speak another language now
    GLuint Of(const std::string& name); // the texture of a template, or of a recipe as "models/slide/Castle"

    // A whole scene, as the camera in its template sees it so many seconds after it began. It goes on from there.
    void DrawScenery(const std::string& name, double seconds, const RenderTarget& into);
    void EndScenery();
    void DrawLiving(const Scene& scene, const RenderTarget& into); // one that others keep going

private:
    struct Stage;
    void Draw(const std::string& name, const RenderTarget& into);

    Templates& _templates;
    Container& _container;
    Renderer _renderer;
    std::map<std::string, std::unique_ptr<RenderTarget>> _pictures;
    std::unique_ptr<Stage> _scenery;
};
