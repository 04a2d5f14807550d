#include "render/interface/SheetShaders.h"

#include "engine/widgets/drawing/FieldAtlas.h"

// A quad is given by its middle and the directions of its sides; everything else is measured in its own units.
static const char* const SheetCorner = R"(
layout(location = 0) in vec4 axes;
layout(location = 1) in vec4 middleAndHalf;
layout(location = 2) in vec4 source;
layout(location = 3) in vec4 clip;
layout(location = 4) in vec4 clipFadeAndRadius;
layout(location = 5) in vec4 edgeShadowAlphaFade;
layout(location = 6) in vec4 top;
layout(location = 7) in vec4 bottom;
layout(location = 8) in vec4 edgeColor;
uniform vec2 screen;
out vec2 place;  // from the middle, units
out vec2 pixel;  // on the screen
out vec2 inSource;
out vec4 color;
flat out vec4 shownIn;
flat out vec4 fadeRadius;
flat out vec4 halfEdgeShadow;
flat out vec3 unitAlphaFade;
flat out vec4 rim;
void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1), middle = middleAndHalf.xy, halfSize = middleAndHalf.zw;
    mat2 toScreen = mat2(axes.xy, axes.zw);
    float area = abs(determinant(toScreen)), unit = sqrt(area);
#ifdef HOLE // round it everything is covered
    pixel = corner * screen;
    place = area > 0.0 ? inverse(toScreen) * (pixel - middle) : vec2(1e6);
#else
#ifdef BOX
    halfSize += edgeShadowAlphaFade.y * 1.6 + 1.0 / max(unit, 1e-4); // room for its shadow
#endif
    if (area > 0.0 && axes.y == 0.0 && axes.z == 0.0) { // upright: nothing is drawn of what is clipped
        vec2 onScreen = vec2(axes.x, axes.w) * halfSize;
        vec2 kept = clamp(middle + (corner * 2.0 - 1.0) * onScreen, clip.xy - 1.0, clip.zw + 1.0);
        corner = (kept - middle) / onScreen * 0.5 + 0.5;
    }
    place = (corner * 2.0 - 1.0) * halfSize;
    pixel = middle + toScreen * place;
#endif
    inSource = mix(source.xy, source.zw, corner);
    color = mix(bottom, top, clamp(place.y / max(middleAndHalf.w, 1e-4) * 0.5 + 0.5, 0.0, 1.0));
    shownIn = clip;
    fadeRadius = clipFadeAndRadius;
    halfEdgeShadow = vec4(middleAndHalf.zw, edgeShadowAlphaFade.xy);
    unitAlphaFade = vec3(unit, edgeShadowAlphaFade.zw);
    rim = edgeColor;
    gl_Position = vec4(pixel / screen * 2.0 - 1.0, 0, 1);
})";

static const char* const SheetPixel = R"(
in vec2 place;
in vec2 pixel;
in vec2 inSource;
in vec4 color;
flat in vec4 shownIn;
flat in vec4 fadeRadius;
flat in vec4 halfEdgeShadow;
flat in vec3 unitAlphaFade;
flat in vec4 rim;
out vec4 result;
float shownPart() {
    vec2 low = pixel - shownIn.xy, high = shownIn.zw - pixel;
    float shown = clamp(min(min(low.x, high.x), min(low.y, high.y)) + 0.5, 0.0, 1.0) * unitAlphaFade.y;
    if (fadeRadius.x > 0.0) shown *= clamp(low.y / fadeRadius.x, 0.0, 1.0);
    if (fadeRadius.y > 0.0) shown *= clamp(high.y / fadeRadius.y, 0.0, 1.0);
    return shown;
}
float toBox(vec2 p) { // negative inside
    float radius = p.y > 0.0 ? fadeRadius.z : fadeRadius.w;
    vec2 q = abs(p) - halfEdgeShadow.xy + radius;
    return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
}
float covered(float away) { return clamp(0.5 - away * unitAlphaFade.x, 0.0, 1.0); }
vec4 filled(float away, float reach) { // with its edge; `reach` is how much larger the quad is than the shape
    float all = covered(away), inner = covered(away + halfEdgeShadow.z), fade = unitAlphaFade.z;
    vec4 look = vec4(color.rgb, 1) * (color.a * inner) + vec4(rim.rgb, 1) * (rim.a * (all - inner));
    return fade > 0.0 ? look * clamp((1.0 - length(place / halfEdgeShadow.xy) * reach) / fade, 0.0, 1.0) : look;
}
)";

// By SheetQuad::Kind: its name, and how a pixel of it looks. Its color is multiplied with its alpha.
// clang-format off
static const struct {
    const char *name, *look;
} Kinds[] = {
    {"BOX", R"(
vec4 look() {
    float away = toBox(place), soft = halfEdgeShadow.w;
    vec4 box = filled(away, 1.0);
    if (soft <= 0.0) return box;
    float shadow = 0.3 * smoothstep(soft, -soft, toBox(place + vec2(0, soft * 0.55))) * (1.0 - covered(away));
    return box + vec4(vec3(0.05, 0.13, 0.28) * shadow, shadow);
})"},
    {"FIELD", R"(
uniform sampler2D atlas;
vec4 look() {
    return filled((0.5 - texture(atlas, inSource).r) * fadeRadius.w - fadeRadius.z, SHAPE_REACH);
})"},
    {"PICTURE", R"(
uniform highp sampler2DArray pictures;
vec4 look() { return texture(pictures, vec3(inSource, fadeRadius.z)) * vec4(color.rgb * color.a, color.a); })"},
    {"HOLE", R"(
vec4 look() {
    float away = toBox(place), soft = halfEdgeShadow.w;
    return vec4(color.rgb, 1) * (color.a * (soft > 0.0 ? smoothstep(0.4, 0.7, away / soft) : 1.0 - covered(away)));
})"},
    {"SCENERY", R"(
uniform sampler2D scenery;
vec4 look() { return texture(scenery, inSource) * vec4(color.rgb * color.a, color.a); })"},
    {"LIGHT", R"(
vec4 look() {
    float light = clamp(1.0 - length(place / halfEdgeShadow.xy), 0.0, 1.0), rays = halfEdgeShadow.z;
    float fade = unitAlphaFade.z;
    if (fade > 0.0) { // clear-cut, one of them upwards
        float inside = cos(atan(place.x, place.y) * rays) * length(place) * unitAlphaFade.x / rays;
        return vec4(color.rgb, 1) * (color.a * clamp(inside + 0.5, 0.0, 1.0) * clamp(light / fade, 0.0, 1.0));
    }
    light *= light * color.a;
    if (rays > 0.0) light *= smoothstep(-0.2, 0.2, sin(atan(place.y, place.x) * rays));
    return vec4(color.rgb * light, light * 0.6); // brightens what is behind
})"}};
// clang-format on

SheetShaders::SheetShaders() {
    const std::string reach = "\nSHAPE_REACH " + std::to_string(FieldAtlas::ShapeReach);
    for (const auto& [name, look] : Kinds) {
        const std::string pixel = std::string(SheetPixel) + look + "\nvoid main() { result = look() * shownPart(); }";
        const Program& program = _programs.emplace_back(SheetCorner, pixel, name + reach);
        program.Use();
        glUniform1i(program.Uniform("atlas"), AtlasUnit);
        glUniform1i(program.Uniform("pictures"), PicturesUnit);
        glUniform1i(program.Uniform("scenery"), SceneryUnit);
    }
}

void SheetShaders::Begin(int width, int height) const {
    for (const Program& program : _programs) {
        program.Use();
        glUniform2f(program.Uniform("screen"), static_cast<float>(width), static_cast<float>(height));
    }
}
