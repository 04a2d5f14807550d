#pragma once
#include "platform/haptics/Haptics.h"

typedef struct _SDL_Haptic SDL_Haptic;

// The motor of this device. It stays still until somebody opens it, and where there is none.
class DeviceHaptics : public Haptics {
public:
    DeviceHaptics() = default;
    ~DeviceHaptics() override;
    DeviceHaptics(const DeviceHaptics&) = delete;

    void Open();
    void Play(HapticPreset preset) override;

private:
    SDL_Haptic* _motor = nullptr;
};
