#include "render/interface/InterfaceRenderer.h"

#include <algorithm>
#include <cstddef>

#include "engine/widgets/Interface.h"
#include "engine/widgets/drawing/WidgetArt.h"
#include "render/ModelPictures.h"

static constexpr GLint AtlasUnit = 6, PicturesUnit = 7, SceneryUnit = 5; // out of the way of the world's
static constexpr int Layers = 32; // as many different things can be on the screen at once

// A quad is given by its middle and the directions of its sides; everything else is measured in its own units.
static const char* const Corner = R"(
layout(location = 0) in vec4 axes;
layout(location = 1) in vec4 middleAndHalf;
layout(location = 2) in vec4 source;
layout(location = 3) in vec4 clip;
layout(location = 4) in vec4 fadeAndRadius;
layout(location = 5) in vec3 edgeShadowAlpha;
layout(location = 6) in uint kind;
layout(location = 7) in vec4 top;
layout(location = 8) in vec4 bottom;
layout(location = 9) in vec4 edgeColor;
uniform vec2 screen;
out vec2 place;  // from the middle, units
out vec2 pixel;  // on the screen
out vec2 inSource;
out vec4 color;
flat out vec4 shownIn;
flat out vec4 fadeRadius;
flat out vec4 halfEdgeShadow;
flat out vec3 unitAlphaKind;
flat out vec4 rim;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1), middle = middleAndHalf.xy, halfSize = middleAndHalf.zw;
    mat2 toScreen = mat2(axes.xy, axes.zw);
    float area = abs(determinant(toScreen)), unit = sqrt(area);
    if (kind == 3u) { // round the hole everything is covered
        pixel = corner * screen;
        place = area > 0.0 ? inverse(toScreen) * (pixel - middle) : vec2(1e6);
    } else {
        float margin = kind == 0u ? edgeShadowAlpha.y * 1.6 + 1.0 / max(unit, 1e-4) : 0.0;
        place = (corner * 2.0 - 1.0) * (halfSize + margin);
        pixel = middle + toScreen * place;
    }
    inSource = mix(source.xy, source.zw, corner);
    color = mix(bottom, top, clamp(place.y / max(halfSize.y, 1e-4) * 0.5 + 0.5, 0.0, 1.0));
    shownIn = clip;
    fadeRadius = fadeAndRadius;
    halfEdgeShadow = vec4(halfSize, edgeShadowAlpha.xy);
    unitAlphaKind = vec3(unit, edgeShadowAlpha.z, float(kind));
    rim = edgeColor;
    gl_Position = vec4(pixel / screen * 2.0 - 1.0, 0, 1);
})";

// How much of a pixel shows.
static const char* const Shown = R"(
in vec2 place;
in vec2 pixel;
in vec2 inSource;
in vec4 color;
flat in vec4 shownIn;
flat in vec4 fadeRadius;
flat in vec4 halfEdgeShadow;
flat in vec3 unitAlphaKind;
flat in vec4 rim;
out vec4 result;
float shownPart() {
    vec2 low = pixel - shownIn.xy, high = shownIn.zw - pixel;
    float shown = clamp(min(min(low.x, high.x), min(low.y, high.y)) + 0.5, 0.0, 1.0) * unitAlphaKind.y;
    if (fadeRadius.x > 0.0) shown *= clamp(low.y / fadeRadius.x, 0.0, 1.0);
    if (fadeRadius.y > 0.0) shown *= clamp(high.y / fadeRadius.y, 0.0, 1.0);
    return shown;
}
)";

static const char* const ShapePixel = R"(
uniform sampler2D atlas;
float toBox(vec2 p) { // negative inside
    float radius = p.y > 0.0 ? fadeRadius.z : fadeRadius.w;
    vec2 q = abs(p) - halfEdgeShadow.xy + radius;
    return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
}
void main() {
    float shown = shownPart(), unit = unitAlphaKind.x;
    if (unitAlphaKind.z == 3.0) {
        float away = toBox(place), soft = halfEdgeShadow.w;
        float covered = soft > 0.0 ? smoothstep(0.4, 0.7, away / soft) : clamp(away * unit + 0.5, 0.0, 1.0);
        result = vec4(color.rgb, 1) * (color.a * covered * shown);
        return;
    }
    if (unitAlphaKind.z == 5.0) {
        float light = clamp(1.0 - length(place / halfEdgeShadow.xy), 0.0, 1.0), rays = halfEdgeShadow.z;
        light *= light;
        if (rays > 0.0) light *= smoothstep(-0.2, 0.2, sin(atan(place.y, place.x) * rays));
        light *= color.a * shown;
        result = vec4(color.rgb * light, light * 0.6); // brightens what is behind
        return;
    }
    bool isBox = unitAlphaKind.z == 0.0;
    float away = isBox ? toBox(place) : (0.5 - texture(atlas, inSource).r) * fadeRadius.w - fadeRadius.z;
    float all = clamp(0.5 - away * unit, 0.0, 1.0);
    float inner = clamp(0.5 - (away + halfEdgeShadow.z) * unit, 0.0, 1.0);
    result = vec4(color.rgb, 1) * (color.a * inner) + vec4(rim.rgb, 1) * (rim.a * (all - inner));
    float soft = isBox ? halfEdgeShadow.w : 0.0;
    if (soft > 0.0) {
        float shadow = 0.3 * smoothstep(soft, -soft, toBox(place + vec2(0, soft * 0.55))) * (1.0 - all);
        result += vec4(vec3(0.05, 0.13, 0.28) * shadow, shadow);
    }
    result *= shown;
})";

static const char* const PicturePixel = R"(
uniform highp sampler2DArray pictures;
uniform sampler2D scenery;
void main() {
    bool isModel = unitAlphaKind.z == 2.0;
    vec4 picture = isModel ? texture(pictures, vec3(inSource, fadeRadius.z)) : texture(scenery, inSource);
    result = picture * vec4(color.rgb * color.a, color.a) * shownPart();
})";

static bool IsPicture(const SheetQuad& quad) {
    return quad.kind == SheetQuad::Picture || quad.kind == SheetQuad::Scenery;
}

InterfaceRenderer::InterfaceRenderer(const Interface& interface, WidgetArt& art, ModelPictures& models)
    : _interface(interface),
      _models(models),
      _sheet(art),
      _shapePainter(Corner, std::string(Shown) + ShapePixel),
      _picturePainter(Corner, std::string(Shown) + PicturePixel) {
    _shapePainter.Use();
    glUniform1i(_shapePainter.Uniform("atlas"), AtlasUnit);
    _picturePainter.Use();
    glUniform1i(_picturePainter.Uniform("pictures"), PicturesUnit);
    glUniform1i(_picturePainter.Uniform("scenery"), SceneryUnit);
}

void InterfaceRenderer::BeginAt(std::size_t quad) const {
    const auto point = [quad](GLuint location, GLint count, GLenum type, std::size_t offset) {
        const auto* at = reinterpret_cast<const void*>(quad * sizeof(SheetQuad) + offset);
        glEnableVertexAttribArray(location);
        glVertexAttribDivisor(location, 1);
        if (type == GL_UNSIGNED_INT)
            glVertexAttribIPointer(location, count, type, sizeof(SheetQuad), at);
        else
            glVertexAttribPointer(location, count, type, type == GL_UNSIGNED_BYTE, sizeof(SheetQuad), at);
    };
    point(0, 4, GL_FLOAT, offsetof(SheetQuad, right));
    point(1, 4, GL_FLOAT, offsetof(SheetQuad, middle));
    point(2, 4, GL_FLOAT, offsetof(SheetQuad, source));
    point(3, 4, GL_FLOAT, offsetof(SheetQuad, clip));
    point(4, 4, GL_FLOAT, offsetof(SheetQuad, clipFade));
    point(5, 3, GL_FLOAT, offsetof(SheetQuad, edge));
    point(6, 1, GL_UNSIGNED_INT, offsetof(SheetQuad, kind));
    point(7, 4, GL_UNSIGNED_BYTE, offsetof(SheetQuad, top));
    point(8, 4, GL_UNSIGNED_BYTE, offsetof(SheetQuad, bottom));
    point(9, 4, GL_UNSIGNED_BYTE, offsetof(SheetQuad, edgeColor));
}

void InterfaceRenderer::UpdateAtlas() {
    const FieldAtlas& atlas = _sheet.art.atlas;
    glActiveTexture(GL_TEXTURE0 + AtlasUnit);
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

int InterfaceRenderer::LayerOf(const std::string& model) {
    const auto [it, isNew] = _layers.try_emplace(model, static_cast<int>(_layers.size()));
    if (!isNew) return it->second;
    GLuint picture = 0;
    try {
        picture = _models.Of(model);
    } catch (const std::exception& error) {
        LogFailure("the picture of " + model, error);
    }
    glActiveTexture(GL_TEXTURE0 + PicturesUnit);
    glBindTexture(GL_TEXTURE_2D_ARRAY, _pictures);
    static constexpr int Pixels = ModelPictures::Pixels;
    if (it->second == 0) {
        glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_RGBA8, Pixels, Pixels, Layers, 0, GL_RGBA, GL_UNSIGNED_BYTE, nullptr);
        glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
    }
    const Framebuffer source;
    glBindFramebuffer(GL_FRAMEBUFFER, source);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
    if (picture) glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, 0, it->second, 0, 0, Pixels, Pixels);
    glGenerateMipmap(GL_TEXTURE_2D_ARRAY);
    return it->second;
}

void InterfaceRenderer::UpdatePictures() {
    const std::vector<std::string>& wanted = _sheet.Models();
    std::size_t missing = 0;
    for (const std::string& model : wanted) missing += !_layers.contains(model);
    if (_layers.size() + missing > Layers) _layers.clear(); // only what is on the screen comes back
    _layerOf.clear();
    for (const std::string& model : wanted) {
        const bool hasRoom = _layers.size() < Layers || _layers.contains(model);
        _layerOf.push_back(hasRoom ? static_cast<float>(LayerOf(model)) : 0);
    }
}

// In pixels. One that lives keeps its picture while its window pops up, as far as it can.
static glm::ivec2 PictureSize(const Sheet::SceneryLook& look) {
    static constexpr float Step = 64;
    return glm::max(glm::ivec2(look.living ? glm::ceil(look.size / Step) * Step : look.size), 1);
}

void InterfaceRenderer::UpdateScenery() {
    const Sheet::SceneryLook& wanted = _sheet.Scenery();
    if (wanted != _sceneryLook || wanted.living) {
        const glm::ivec2 size = PictureSize(wanted);
        if (_scenery && (wanted.name.empty() || size != glm::ivec2(_scenery->Width(), _scenery->Height())))
            _scenery.reset();
        _sceneryLook = wanted;
        if (wanted.name.empty() || wanted.living) _models.EndScenery();
        if (!wanted.name.empty() && !_scenery) _scenery.emplace(size.x, size.y);
        if (wanted.living)
            _models.DrawLiving(*wanted.living, *_scenery);
        else if (!wanted.name.empty())
            _models.DrawScenery(wanted.name, wanted.seconds, *_scenery);
    }
    if (!_scenery) return;
    glActiveTexture(GL_TEXTURE0 + SceneryUnit);
    glBindTexture(GL_TEXTURE_2D, _scenery->Pixels());
}

void InterfaceRenderer::Draw(const Surface& into) {
    _interface.Draw(_sheet);
    UpdatePictures();
    UpdateScenery();
    std::vector<SheetQuad>& quads = _sheet.Quads();
    if (quads.empty()) return;
    for (SheetQuad& quad : quads)
        if (quad.kind == SheetQuad::Picture) quad.radius.x = _layerOf[static_cast<std::size_t>(quad.radius.x)];
    into.Bind();
    UpdateAtlas();
    for (const Program* painter : {&_shapePainter, &_picturePainter}) {
        painter->Use();
        glUniform2f(painter->Uniform("screen"), static_cast<float>(into.width), static_cast<float>(into.height));
    }
    glBindVertexArray(_quad);
    glBindBuffer(GL_ARRAY_BUFFER, _quads);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(quads.size() * sizeof(SheetQuad)), quads.data(),
                 GL_STREAM_DRAW);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (auto first = quads.begin(); first != quads.end();) { // runs of one kind
        const bool arePictures = IsPicture(*first);
        const auto end =
            std::find_if(first, quads.end(), [&](const SheetQuad& quad) { return IsPicture(quad) != arePictures; });
        (arePictures ? _picturePainter : _shapePainter).Use();
        BeginAt(static_cast<std::size_t>(first - quads.begin()));
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(end - first));
        first = end;
    }
    glDisable(GL_BLEND);
    glBindVertexArray(0);
}
