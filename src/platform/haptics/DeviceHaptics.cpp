#include "platform/haptics/DeviceHaptics.h"

#include <SDL.h>

#include <array>
#include <utility>

namespace {
struct Buzz {
    float strength;
    Uint32 milliseconds;
};
constexpr std::array<Buzz, 9> Buzzes{{
    {0.25f, 10}, // Selection
    {0.6f, 60},  // Success
    {0.7f, 90},  // Warning
    {0.9f, 140}, // Failure
    {0.35f, 15}, // LightImpact
    {0.6f, 25},  // MediumImpact
    {1, 40},     // HeavyImpact
    {0.9f, 12},  // RigidImpact
    {0.4f, 35},  // SoftImpact
}};
} // namespace

void DeviceHaptics::Open() {
    if (_motor || SDL_InitSubSystem(SDL_INIT_HAPTIC) != 0) return;
    _motor = SDL_NumHaptics() > 0 ? SDL_HapticOpen(0) : nullptr;
    if (_motor && SDL_HapticRumbleInit(_motor) == 0) return;
    if (_motor) SDL_HapticClose(std::exchange(_motor, nullptr));
    SDL_QuitSubSystem(SDL_INIT_HAPTIC);
}

DeviceHaptics::~DeviceHaptics() {
    if (!_motor) return;
    SDL_HapticClose(_motor);
    SDL_QuitSubSystem(SDL_INIT_HAPTIC);
}

void DeviceHaptics::Play(HapticPreset preset) {
    if (!_motor || preset == HapticPreset::None) return;
    const Buzz buzz = Buzzes.at(static_cast<std::size_t>(preset));
    SDL_HapticRumblePlay(_motor, buzz.strength, buzz.milliseconds);
}
