#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/widgets/drawing/Sheet.h"
#include "render/gl/Handle.h"
#include "render/gl/Program.h"
#include "render/gl/RenderTarget.h"

class Interface;
class ModelPictures;
class WidgetArt;

// Draws the whole interface over what is there already.
class InterfaceRenderer {
public:
    InterfaceRenderer(const Interface& interface, WidgetArt& art, ModelPictures& models);

    void Draw(const Surface& into);

private:
    void UpdateAtlas();
    void UpdatePictures();
    int LayerOf(const std::string& model);
    void UpdateScenery();
    void BeginAt(std::size_t quad) const; // the next draw: ES 3.0 knows no first instance

    const Interface& _interface;
    ModelPictures& _models;
    Sheet _sheet;
    Program _shapePainter, _picturePainter; // one for both would do the work of both for each pixel
    VertexArray _quad;
    Buffer _quads;
    Texture _atlas;
    unsigned _atlasVersion = 0;
    Texture _pictures;                  // one over the other
    std::map<std::string, int> _layers; // of things
    std::vector<float> _layerOf;        // by their numbers on the sheet
    Sheet::SceneryLook _sceneryLook;
    std::optional<RenderTarget> _scenery;
};
