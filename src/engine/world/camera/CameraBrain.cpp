/*
 * Picks the virtual camera that counts on each LateUpdate, mixes its view with the one on screen
 * when it took over, and writes the result with its shake to this object and the Camera beside it.
 * The change has to be noticed before the new view is stored, as the glide starts from the last
 * one shown.
 */
#include "engine/world/camera/CameraBrain.h"

#include <cmath>
#include <tuple>

#include "engine/content/ContentKind.h"
#include "engine/frame/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/world/camera/Camera.h"

static const PictureKind<CameraBrain> cameraBrainKind;

static VirtualCamera::View Mixed(const VirtualCamera::View& from, const VirtualCamera::View& to, float part) {
    return {glm::mix(from.position, to.position, part), glm::slerp(from.rotation, to.rotation, part),
            glm::mix(from.size, to.size, part),         glm::mix(from.fieldOfView, to.fieldOfView, part),
            glm::mix(from.shake, to.shake, part),       glm::mix(from.shakeAngles, to.shakeAngles, part)};
}

// From -1 to 1. Two swings that never meet again in the same way, others for each direction.
static float Sway(double swings, double direction) {
    static constexpr double Golden = 1.618034;
    const double at = glm::two_pi<double>() * (swings * (1 + 0.1 * direction) + 0.37 * direction);
    return static_cast<float>(0.6 * std::sin(at) + 0.4 * std::sin(Golden * at));
}

static constexpr float Stays = 0.6f; // share of a slow way's time

VirtualCamera* CameraBrain::Live() const {
    VirtualCamera* live = nullptr;
    // Of two equal in both, the one listed first stays.
    for (VirtualCamera* camera : In().All<VirtualCamera>())
        if (!live || std::tuple(camera->Priority(), camera->Raised()) > std::tuple(live->Priority(), live->Raised()))
            live = camera;
    return live;
}

void CameraBrain::LateUpdate() {
    VirtualCamera* live = Live();
    if (!live) return;
    const VirtualCamera::View now = live->Now();
    if (_live.Get() != live) {
        // Mixing a field of view of 0 with a real one would pass through tiny angles, so such a
        // change cuts.
        const bool glides = _live && (_shown.fieldOfView > 0) == (now.fieldOfView > 0);
        _blended = glides ? 0.f : 1.f; // the first one is simply there
        _isSlow = _live && _live.Get() == _slowlyFrom.Get();
        // Taken from what is shown, so that a change in the middle of a glide doesn't jump.
        _left = _shown;
        _goal = now.position;
        _live = live;
    }
    // Glide doesn't move before this share: a slow way of 1 second rests for 0.6 and moves for
    // 0.4. If the goal moves, the rest is skipped.
    if (_isSlow && now.position != _goal) _blended = std::max(_blended, Stays); // the player wants to see it move
    _goal = now.position;
    _shown = now;
    if (_blended < 1) _shown = Mixed(_left, now, Glide());
    // Summed up step by step, so that another frequency changes the pace without a jump in the
    // shake.
    _swings += live->_shake.frequency * live->_shakeFrequency * Clock::UnscaledDeltaTime();
    Show();
}

// On towards the live one: the share of the way.
float CameraBrain::Glide() {
    const float seconds = _isSlow ? _slowBlendTime : _blendTime;
    // The lower bound keeps a blend time of 0 from dividing by zero.
    _blended = std::min(1.f, _blended + Clock::UnscaledDeltaTime() / std::max(seconds, 0.001f));
    return glm::smoothstep(_isSlow ? Stays : 0, 1.f, _blended);
}

void CameraBrain::Show() const {
    const auto sway = [this](Vec3 most, double first) {
        if (most == Vec3(0)) return most; // nearly always
        return most * Vec3(Sway(_swings, first), Sway(_swings, first + 1), Sway(_swings, first + 2));
    };
    // The shake is added only here and not kept in _shown, so it neither piles up nor gets into
    // the next glide.
    Owner().SetPosition(_shown.position + _shown.rotation * sway(_shown.shake, 0));
    Owner().SetRotation(_shown.rotation * Turned(sway(_shown.shakeAngles, 3)));
    if (Camera* camera = Owner().Find<Camera>()) {
        camera->_orthographicSize = _shown.size;
        camera->_fieldOfView = _shown.fieldOfView;
    }
}
