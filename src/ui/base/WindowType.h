#pragma once
#include <string_view>

// The kind of a window: under this name reports tell of it, and it is loaded when it is first needed. Each window names
// its own.
struct WindowType {
    std::string_view name;
    bool operator==(const WindowType&) const = default;
};
