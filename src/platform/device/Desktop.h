#pragma once
#include "platform/device/IDevice.h"

// A desktop has no advertising id. Its model isn't told: its name may be its owner's.
class Desktop : public IDevice {
public:
    std::string Platform() const override;
    std::string Kind() const override { return "Desktop"; }
    std::string Model() const override { return "PC"; }
    std::string OperatingSystem() const override;
    std::string Language() const override;
    Task<AdvertisingId> RequestAdvertisingId() override;
};
