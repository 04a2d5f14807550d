#pragma once
#include <string>

#include "engine/frame/Task.h"

// By this number advertisers know a device. Players can forbid them to use it.
struct AdvertisingId {
    std::string id;
    bool isLimited = true;
};

// What the game runs on.
class IDevice {
public:
    virtual ~IDevice() = default;
    virtual std::string Platform() const = 0; // "Android"
    virtual std::string Kind() const = 0;     // "Handheld"
    virtual std::string Model() const = 0;
    virtual std::string OperatingSystem() const = 0;
    virtual std::string Language() const = 0;               // in English: "German"
    virtual Task<AdvertisingId> RequestAdvertisingId() = 0; // may never answer
};
