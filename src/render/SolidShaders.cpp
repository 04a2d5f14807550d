#include "render/SolidShaders.h"

#include "render/Light.h"

// What is muted loses its colours before its light and shade, so that it can still be told: what can be built next lies
// in warm light, closed zones in a cool haze. StillModels does the same.
static const char* const Muted = R"(
vec3 mutedColor(vec3 c, float muted) {
    vec3 light = mix(vec3(1.12, 1.0, 0.74), vec3(0.84, 0.90, 0.95), smoothstep(0.26, 0.34, muted));
    vec3 haze = min(light * (0.74 + 0.30 * dot(c, vec3(0.3, 0.5, 0.2))), vec3(1));
    return mix(c, haze, smoothstep(0.0, 0.8, muted));
})";

static const std::string SolidPlace = std::string(Muted) + R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normalAndTint;
layout(location = 2) in vec4 color;
#ifdef MOVING
layout(location = 3) in vec4 row0;
layout(location = 4) in vec4 row1;
layout(location = 5) in vec4 row2;
layout(location = 6) in vec4 tint1; // its alpha: how muted
layout(location = 7) in vec4 tint2; // its alpha: 0 for people
layout(location = 8) in vec4 tint3;
vec3 inWorld() { vec4 p = vec4(position, 1); return vec3(dot(row0, p), dot(row1, p), dot(row2, p)); }
vec3 normalInWorld() {
    vec3 n = normalAndTint.xyz * 2.0 - 1.0;
    return normalize(vec3(dot(row0.xyz, n), dot(row1.xyz, n), dot(row2.xyz, n)));
}
vec3 ownColor() {
    float t = normalAndTint.w;
    vec3 c = color.rgb * (t < 0.17 ? vec3(1) : t < 0.5 ? tint1.rgb : t < 0.83 ? tint2.rgb : tint3.rgb);
    return mutedColor(c, tint1.a);
}
#else
vec3 inWorld() { return position; }
vec3 normalInWorld() { return normalAndTint.xyz * 2.0 - 1.0; }
vec3 ownColor() { return color.rgb; }
#endif
)";

// Light is worked out in the corners: flat toy shapes look the same, and each pixel stays cheap. Only two values pass
// to the pixels: without a graphics card each one costs time a triangle.
static const char* const SolidCorner = R"(
out vec4 colorAndSky;   // how much of the sky it sees
out vec4 shadowAndSun;  // its place in the shadow map, and how much it faces the sun
#ifdef SHEER
out float opacity;
#endif
#ifdef MARKED
uniform vec4 wave;
uniform vec4 sweepPlane;
out vec3 place;
float taller(float passed) { // by which share of its height; 0: where the wave is, 1: where all rests again
    if (wave.z > 0.0)        // what it brings ducks before it, and pops up out of the ground
        return passed < 0.0 ? clamp(-6.0 * passed, 0.12, 1.0) - 1.0 : -0.88 * exp(-5.0 * passed) * cos(13.0 * passed);
    float behind = clamp(passed + 0.1, 0.0, 1.0); // up, down and up again
    return 0.7 * sin(9.42 * behind) * (1.0 - behind) * (1.0 - behind);
}
#endif
void main() {
    vec3 real = inWorld(), p = real, n = normalInWorld(), c = ownColor();
#ifdef MARKED
    place = p;
    if (wave.w > 0.0) p.y += max(p.y - 0.1, 0.0) * taller((sweepPlane.w - length(p.xz - wave.xy)) / wave.w);
#endif
    gl_Position = onScreen(p);
    float shine = max(dot(n, halfway.xyz), 0.0);
    shine *= shine; shine *= shine; shine *= shine; shine *= shine;
#ifdef MOVING
    float facing = dot(n, cross(up.xyz, right.xyz)); // people have darker edges, so that they stand out from the paving
    c *= mix(mix(vec3(0.75, 0.62, 0.70), vec3(1.17), clamp(facing * 1.8 + 0.15, 0.0, 1.0)), vec3(1), tint2.a);
#endif
    float low = 1.0 - clamp(p.y / 1.7, 0.0, 1.0); // little light comes to where things meet the ground
    colorAndSky = vec4(c * c * (1.0 - 0.26 * low * (1.0 - max(n.y, 0.0))), n.y * 0.5 + 0.5);
    shadowAndSun = vec4(inShadowMap(real + n * 0.07), max(dot(n, toSun.xyz), 0.0) + shine * 0.3);
#ifdef SHEER
    opacity = color.a;
#endif
})";

static const char* const SolidPixel = R"(
in vec4 colorAndSky;
in vec4 shadowAndSun;
out vec4 result;
#ifdef SHEER
in float opacity;
#endif
#ifdef MARKED
uniform vec4 flash, glow, sweep; // their alpha is their strength
uniform vec2 sweepWidthAndAlpha;
uniform vec4 sweepPlane;
uniform vec4 wave; // its middle, x and z, how muted is what lies beyond it, and how far behind it things leap
uniform vec2 ends; // so far beyond the band: what is there, and what shines
in vec3 place;
#endif
void main() {
    float sun = shadowAndSun.w * sunlight(shadowAndSun.xyz);
    vec3 light = mix(groundColor, skyColor, colorAndSky.a) + sunColor * sun;
    vec3 own = colorAndSky.rgb;
#ifdef MARKED
    float fromSweep = (wave.w > 0.0 ? length(place.xz - wave.xy) : dot(place, sweepPlane.xyz)) - sweepPlane.w;
    own = mutedColor(sqrt(own), fromSweep > 0.0 ? wave.z : 0.0);
    own *= own;
#endif
    vec3 c = sqrt(own * light);
    float a = 1.0;
#ifdef SHEER
    a = opacity;
#endif
#ifdef MARKED
    if (fromSweep > ends.x) discard;
    float band = smoothstep(1.0, 0.0, abs(fromSweep) / sweepWidthAndAlpha.x);
    vec3 shine = sweep.rgb;
    if (wave.w > 0.0) { // white at its crest; what it has passed glows on, or colours are at their strongest at first
        float fresh = fromSweep < 0.0 ? max(0.65 + 0.67 * fromSweep / wave.w, 0.0) : 0.0;
        shine = mix(shine, vec3(1), band * band * band);
        if (wave.z > 0.0)
            c = max(mix(vec3(dot(c, vec3(0.333))), c, 1.0 + fresh), 0.0);
        else
            band = max(band, fresh);
    }
    c = mix(c, shine, sweep.a * band);
    float shines = fromSweep > ends.y ? 0.0 : 1.0;
    c += shines * glow.a * glow.rgb * (0.15 + c);
    c = mix(c, flash.rgb, shines * flash.a);
    a *= sweepWidthAndAlpha.y;
#endif
#ifdef KEPT
    result = vec4(c / BRIGHTEST, sun / MOST_SUN);
#else
    result = vec4(c, 1) * a;
#endif
})";

// The far side of things, a little larger than they are: all that is seen of it is a line round them. That of people is
// a warm, darker shade of their own colours.
static const char* const ContourCorner = R"(
uniform float width;
uniform vec4 rim; // its alpha: 1 when it has this colour
out vec3 shade;
void main() {
    gl_Position = onScreen(inWorld() + normalInWorld() * width);
    shade = mix(ownColor() * vec3(0.62, 0.42, 0.42), rim.rgb, rim.a);
})";

static const char* const ContourPixel = R"(
in vec3 shade;
out vec4 result;
void main() { result = vec4(shade, 1); })";

static Program Lit(int shadowTaps, const std::string& defines) {
    return LitProgram(SolidPlace + SolidCorner, std::string(Muted) + SolidPixel,
                      "TAPS " + std::to_string(shadowTaps) + "\n" + defines);
}

static Program Shadow(const std::string& defines) {
    return LitProgram(SolidPlace + "void main() { gl_Position = shadowProjection * vec4(inWorld(), 1); }",
                      "void main() {}", defines);
}

SolidShaders::SolidShaders(int shadowTaps)
    : still(Lit(shadowTaps, "")),
      stillGlass(Lit(shadowTaps, "SHEER")),
      keptStill(Lit(shadowTaps, "KEPT")),
      moving(Lit(shadowTaps, "MOVING")),
      movingGlass(Lit(shadowTaps, "MOVING\nSHEER")),
      contour(LitProgram(SolidPlace + ContourCorner, ContourPixel, "MOVING")),
      marked(Lit(shadowTaps, "MOVING\nSHEER\nMARKED")),
      stillShadow(Shadow("")),
      movingShadow(Shadow("MOVING")) {}

void SolidShaders::BeginContour(float width, std::optional<Vec3> color) const {
    contour.Use();
    glUniform1f(contour.Uniform("width"), width);
    const Vec4 rim(color.value_or(Vec3(0)), color ? 1 : 0);
    glUniform4fv(contour.Uniform("rim"), 1, &rim.x);
}

void SolidShaders::BeginMarked(const Finish& finish) const {
    marked.Use();
    const auto set = [&](const char* name, Vec4 value) { glUniform4fv(marked.Uniform(name), 1, &value.x); };
    set("flash", finish.flash);
    set("glow", finish.glow);
    set("sweep", finish.sweepColor);
    set("sweepPlane", Vec4(finish.sweepNormal, finish.sweepPlace));
    set("wave", Vec4(finish.waveFrom, finish.waveClears, finish.waveReach));
    glUniform2f(marked.Uniform("sweepWidthAndAlpha"), finish.sweepWidth, finish.alpha);
    glUniform2f(marked.Uniform("ends"), finish.endsAtSweep ? 0.f : 1e6f, finish.shinesToSweep ? 0.f : 1e6f);
}
