#include "platform/device/Desktop.h"

#include <sys/utsname.h>

#include "engine/content/Services.h"

static const ServiceKind<Desktop, IDevice> desktopKind;

static utsname System() {
    utsname system{};
    uname(&system);
    return system;
}

std::string Desktop::Platform() const { return System().sysname; }
std::string Desktop::OperatingSystem() const { return std::string(System().sysname) + ' ' + System().release; }

Task<AdvertisingId> Desktop::RequestAdvertisingId() {
    co_return AdvertisingId{.id = "00000000-0000-0000-0000-000000000000", .isLimited = true};
}
