#pragma once
#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

// While it lives, nothing is reported as leaked: drivers keep what they once allocated.
struct [[maybe_unused]] DriverLeaks {
#if __has_feature(address_sanitizer)
    __lsan::ScopedDisabler ignored;
#endif
};
