#pragma once
#include <optional>

#include "engine/reactive/Subscription.h"
#include "engine/widgets/drawing/Sheet.h"
#include "render/gl/Handle.h"
#include "render/gl/RenderTarget.h"
#include "render/interface/PictureLayers.h"
#include "render/interface/SheetShaders.h"

class Interface;
class ModelPictures;
class WidgetArt;

// Draws the whole interface over what is there already.
class InterfaceRenderer {
public:
    InterfaceRenderer(const Interface& interface, WidgetArt& art, ModelPictures& models, const Clock& clock);

    // New pictures of things follow by and by, unless the whole has to be complete.
    void Draw(const Surface& into, bool isComplete);

private:
    void UpdateAtlas();
    void UpdatePictures(bool isComplete);
    void UpdateSceneries();
    void BeginAt(std::size_t quad) const; // the next draw: ES 3.0 knows no first instance

    const Interface& _interface;
    ModelPictures& _models;
    Sheet _sheet;
    SheetShaders _shaders;
    VertexArray _quad;
    Buffer _quads;
    Texture _atlas;
    unsigned _atlasVersion = 0;
    PictureLayers _pictures;
    Subscription _rewording;
    struct SceneryPicture {
        Sheet::SceneryLook look;
        std::optional<RenderTarget> pixels;
    };
    std::vector<SceneryPicture> _sceneries; // in the order in which they lie over each other
};
