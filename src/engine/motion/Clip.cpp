/*
 * Samples a clip's keyframes into evenly spaced frames when it is built, so that a pose later
 * takes only one blend per part between two stored frames. The constructor evaluates the keys of
 * each part at each frame; Show finds the two frames around a time and blends them into the
 * caller's pose.
 */
#include "engine/motion/Clip.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <tuple>

namespace {

constexpr float FramesPerSecond = 30;

// The keys must be in order of time. Before the first key and from the last one on, a and b are
// the same key, so its value holds.
Vec3 At(const ClipKeys::Keys& keys, float time, Vec3 atRest) {
    if (keys.empty()) return atRest;
    const auto after = std::ranges::find_if(keys, [&](const auto& key) { return key[0] > time; });
    const auto& b = after == keys.end() ? keys.back() : *after;
    const auto& a = after == keys.begin() ? b : *std::prev(after);
    const float part = b[0] > a[0] ? glm::smoothstep(a[0], b[0], time) : 0;
    return glm::mix(Vec3(a[1], a[2], a[3]), Vec3(b[1], b[2], b[3]), part);
}

} // namespace

Clip::Clip(const ClipKeys& keys, const std::vector<std::string>& partNames) : length(keys.length), loops(keys.loops) {
    if (!(length > 0)) throw std::invalid_argument("an animation needs a length");
    for (const auto& [name, times] : keys.moments)
        for (const float at : times) moments.push_back({at, name});
    std::ranges::sort(moments, {}, [](const Moment& m) { return std::tie(m.at, m.name); });

    // At least two frames, since length is above 0; Show and the division below rely on that. Half
    // a second gives 16.
    _frameCount = static_cast<std::size_t>(std::ceil(length * FramesPerSecond)) + 1;
    for (const auto& [name, part] : keys.parts) {
        const auto known = std::ranges::find(partNames, name);
        if (known == partNames.end()) throw std::invalid_argument("there is no part '" + name + "'");
        _places.push_back(static_cast<std::size_t>(known - partNames.begin()));
    }
    for (std::size_t frame = 0; frame < _frameCount; ++frame) {
        const float time = length * static_cast<float>(frame) / static_cast<float>(_frameCount - 1);
        // The same map order as in `_places`, by which Show matches the stored poses to their
        // parts.
        for (const auto& [name, part] : keys.parts)
            _frames.push_back(
                {At(part.move, time, Vec3(0)), Turned(At(part.turn, time, Vec3(0))), At(part.scale, time, Vec3(1))});
    }
}

void Clip::Show(float time, std::span<PartPose> pose) const {
    const float place = std::clamp(time / length, 0.f, 1.f) * static_cast<float>(_frameCount - 1);
    // At the very end this stays one frame short, so that b exists and part becomes 1.
    const std::size_t frame = std::min(static_cast<std::size_t>(place), _frameCount - 2);
    const float part = place - static_cast<float>(frame);
    const PartPose* a = _frames.data() + frame * _places.size();
    const PartPose* b = a + _places.size();
    for (const std::size_t at : _places) {
        pose[at] = Between(*a++, *b++, part);
    }
}
