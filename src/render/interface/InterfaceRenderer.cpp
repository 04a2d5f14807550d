#include "render/interface/InterfaceRenderer.h"

#include <algorithm>
#include <cstddef>

#include "engine/widgets/Interface.h"
#include "engine/widgets/drawing/WidgetArt.h"
#include "render/ModelPictures.h"

InterfaceRenderer::InterfaceRenderer(const Interface& interface, WidgetArt& art, ModelPictures& models,
                                     const Clock& clock)
    : _interface(interface),
      _models(models),
      _sheet(art),
      _pictures(models, clock),
      _rewording(art.WordsChanged.Subscribe([this] { _pictures.Forget(); })) {}

void InterfaceRenderer::BeginAt(std::size_t quad) const {
    const auto point = [quad](GLuint location, GLint count, GLenum type, std::size_t offset) {
        const auto* at = reinterpret_cast<const void*>(quad * sizeof(SheetQuad) + offset);
        glEnableVertexAttribArray(location);
        glVertexAttribDivisor(location, 1);
        glVertexAttribPointer(location, count, type, type == GL_UNSIGNED_BYTE, sizeof(SheetQuad), at);
    };
    point(0, 4, GL_FLOAT, offsetof(SheetQuad, right));
    point(1, 4, GL_FLOAT, offsetof(SheetQuad, middle));
    point(2, 4, GL_FLOAT, offsetof(SheetQuad, source));
    point(3, 4, GL_FLOAT, offsetof(SheetQuad, clip));
    point(4, 4, GL_FLOAT, offsetof(SheetQuad, clipFade));
    point(5, 4, GL_FLOAT, offsetof(SheetQuad, edge));
    point(6, 4, GL_UNSIGNED_BYTE, offsetof(SheetQuad, top));
    point(7, 4, GL_UNSIGNED_BYTE, offsetof(SheetQuad, bottom));
    point(8, 4, GL_UNSIGNED_BYTE, offsetof(SheetQuad, edgeColor));
}

void InterfaceRenderer::UpdateAtlas() {
    const FieldAtlas& atlas = _sheet.art.atlas;
    glActiveTexture(GL_TEXTURE0 + SheetShaders::AtlasUnit);
    glBindTexture(GL_TEXTURE_2D, _atlas);
    if (_atlasVersion == atlas.Version()) return;
    _atlasVersion = atlas.Version();
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, FieldAtlas::Size, FieldAtlas::Size, 0, GL_RED, GL_UNSIGNED_BYTE,
                 atlas.Pixels().data());
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void InterfaceRenderer::UpdatePictures(bool isComplete) {
    _pictures.Show(_sheet.Models(), isComplete);
    for (SheetQuad& quad : _sheet.Quads()) {
        if (quad.kind != SheetQuad::Picture) continue;
        const PictureLayers::Shown& picture = _pictures.Of(static_cast<std::size_t>(quad.radius.x));
        quad.radius.x = picture.layer;
        quad.alpha *= picture.alpha;
    }
    glActiveTexture(GL_TEXTURE0 + SheetShaders::PicturesUnit);
    glBindTexture(GL_TEXTURE_2D_ARRAY, _pictures.Texture());
}

// In pixels. One that lives keeps its picture while its window pops up, as far as it can.
static glm::ivec2 PictureSize(const Sheet::SceneryLook& look) {
    static constexpr float Step = 64;
    return glm::max(glm::ivec2(look.living ? glm::ceil(look.size / Step) * Step : look.size), 1);
}

void InterfaceRenderer::UpdateSceneries() {
    const std::vector<Sheet::SceneryLook>& all = _sheet.Sceneries();
    if (std::ranges::all_of(all, &Sheet::SceneryLook::living)) _models.EndScenery();
    _sceneries.resize(all.size());
    for (std::size_t i = 0; i < all.size(); ++i) {
        const Sheet::SceneryLook& wanted = all[i];
        auto& [look, pixels] = _sceneries[i];
        if (wanted == look && !wanted.living) continue;
        look = wanted;
        const glm::ivec2 size = PictureSize(wanted);
        if (!pixels || size != glm::ivec2(pixels->Width(), pixels->Height())) pixels.emplace(size.x, size.y);
        if (wanted.living)
            _models.DrawLiving(*wanted.living, *pixels);
        else
            _models.DrawScenery(wanted.name, wanted.seconds, *pixels);
    }
}

void InterfaceRenderer::Draw(const Surface& into, bool isComplete) {
    _interface.Draw(_sheet);
    UpdatePictures(isComplete);
    UpdateSceneries();
    std::vector<SheetQuad>& quads = _sheet.Quads();
    if (quads.empty()) return;
    into.Bind();
    UpdateAtlas();
    _shaders.Begin(into.width, into.height);
    glBindVertexArray(_quad);
    glBindBuffer(GL_ARRAY_BUFFER, _quads);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(quads.size() * sizeof(SheetQuad)), quads.data(),
                 GL_STREAM_DRAW);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    auto scenery = _sceneries.begin();
    glActiveTexture(GL_TEXTURE0 + SheetShaders::SceneryUnit);
    for (auto first = quads.begin(); first != quads.end();) { // runs of one kind; each scenery has its own picture
        auto end = std::find_if(first, quads.end(), [&](const SheetQuad& quad) { return quad.kind != first->kind; });
        if (first->kind == SheetQuad::Scenery) {
            end = first + 1;
            glBindTexture(GL_TEXTURE_2D, (scenery++)->pixels->Pixels());
        }
        _shaders.Of(first->kind).Use();
        BeginAt(static_cast<std::size_t>(first - quads.begin()));
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(end - first));
        first = end;
    }
    glDisable(GL_BLEND);
    glBindVertexArray(0);
}
