#pragma once

// Everything else counts as an Android device, a desktop too.
#ifdef __APPLE__
inline constexpr bool IsIos = true;
#else
inline constexpr bool IsIos = false;
#endif
