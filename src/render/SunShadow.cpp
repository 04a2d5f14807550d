#include "render/SunShadow.h"

#include <glm/gtc/matrix_transform.hpp>
#include <stdexcept>

#include "engine/scene/Object.h"
#include "engine/world/camera/Camera.h"

static constexpr float EdgeWidth = 0.07f; // units over which a shadow fades
static constexpr float Spare = 0.2f; // how much further than the camera sees the map reaches, so that it can be kept

SunShadow::SunShadow(int size) : _width(size), _height(size * 3 / 2) {
    Make(_still);
    Make(_all);
}

static const Mat4& FromSun() {
    static const Mat4 turned = glm::mat4_cast(glm::conjugate(LookingAlong(-ToSun, {0, 0, 1})));
    return turned;
}

void SunShadow::Make(Map& map) const {
    glActiveTexture(GL_TEXTURE0 + ShadowMapUnit);
    glBindTexture(GL_TEXTURE_2D, map.texture);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, _width, _height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glBindFramebuffer(GL_FRAMEBUFFER, map.framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, map.texture, 0);
    const GLenum none = GL_NONE;
    glDrawBuffers(1, &none);
    glReadBuffer(GL_NONE);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("this device can't draw shadows");
    glClear(GL_DEPTH_BUFFER_BIT);
}

// As the sun sees it: the world between the ground and this height.
static Mesh::Box SeenBy(const Camera& camera, float height) {
    Mesh::Box seen{Vec3(1e9f), Vec3(-1e9f)};
    const auto add = [&](Vec3 inWorld) {
        const Vec3 place(FromSun() * Vec4(inWorld, 1));
        seen = {glm::min(seen.low, place), glm::max(seen.high, place)};
    };
    const Mat4 toWorld = glm::inverse(camera.ViewProjection());
    const Vec3 eye = camera.Owner().Position();
    for (const float y : {0.f, height})
        for (const Vec2 corner : {Vec2(-1, -1), Vec2(1, -1), Vec2(-1, 1), Vec2(1, 1)}) {
            const Vec4 from = toWorld * Vec4(corner, -1, 1), to = toWorld * Vec4(corner, 1, 1);
            if (!camera.HasPerspective()) {
                add(glm::mix(Vec3(from), Vec3(to), (y - from.y) / (to.y - from.y)));
                continue;
            }
            const Vec3 way = glm::normalize(Vec3(to) / to.w - eye) * camera._shadowReach;
            const float toGround = way.y < 0 ? std::clamp(-eye.y / way.y, 0.f, 1.f) : 1.f;
            add({eye.x, y, eye.z});
            add({eye.x + way.x * toGround, y, eye.z + way.z * toGround});
        }
    return seen;
}

bool SunShadow::Follow(const Camera& camera, float height) {
    const Mesh::Box box = SeenBy(camera, height);
    const Region wanted{Vec2(box.low) - EdgeWidth, Vec2(box.high) + EdgeWidth};
    const Vec2 seen = wanted.high - wanted.low, covered = _covered.high - _covered.low;
    const bool holds = glm::all(glm::greaterThanEqual(wanted.low, _covered.low)) &&
                       glm::all(glm::lessThanEqual(wanted.high, _covered.high));
    if (holds && covered.x < seen.x * (1 + 4 * Spare)) return false;

    // Whole steps of a pixel: else the edges of shadows would crawl whenever the map moves on.
    const Vec2 pixels(_width, _height);
    const Vec2 size = glm::exp2(glm::ceil(glm::log2(seen * (1 + Spare)) * 4.f) / 4.f);
    const Vec2 pixel = size / pixels;
    _covered.low = glm::floor((wanted.low + seen * 0.5f - size * 0.5f) / pixel) * pixel;
    _covered.high = _covered.low + size;
    _projection =
        glm::ortho(_covered.low.x, _covered.high.x, _covered.low.y, _covered.high.y, box.low.z - 40, box.high.z + 40) *
        FromSun();
    return true;
}

Vec2 SunShadow::Softness() const {
    const Vec2 pixel = 1.f / Vec2(_width, _height);
    return glm::max(pixel, EdgeWidth / 3 / (_covered.high - _covered.low));
}

void SunShadow::Begin(const Map& map) const {
    glBindFramebuffer(GL_FRAMEBUFFER, map.framebuffer);
    glViewport(0, 0, _width, _height);
    glEnable(GL_POLYGON_OFFSET_FILL); // keeps things from shading themselves
    glPolygonOffset(1.5f, 4);
    glEnable(GL_SCISSOR_TEST); // its border stays empty: what lies beyond it finds no shadow there
    glScissor(1, 1, _width - 2, _height - 2);
}

void SunShadow::BeginStill() {
    Begin(_still);
    glClear(GL_DEPTH_BUFFER_BIT);
}

void SunShadow::BeginMoving() {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _still.framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _all.framebuffer);
    glBlitFramebuffer(0, 0, _width, _height, 0, 0, _width, _height, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    Begin(_all);
}

void SunShadow::End() {
    glDisable(GL_POLYGON_OFFSET_FILL);
    glDisable(GL_SCISSOR_TEST);
}

void SunShadow::Use() const {
    glActiveTexture(GL_TEXTURE0 + ShadowMapUnit);
    glBindTexture(GL_TEXTURE_2D, _all.texture);
}

void SunShadow::UseStill(TextureUnit unit) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, _still.texture);
}
