/*
 * Tells whether any window is open besides the main screen and an EmptyWindow, pooled ones
 * included.
 */
#include "ui/base/OpenWindows.h"

#include <algorithm>

#include "ui/base/EmptyWindow.h"
#include "ui/base/MUI.h"

bool IsWindowOpen(const MUI& ui) {
    return std::ranges::any_of(ui.GetOpenedWindows(), [&ui](const Window* window) {
        return window != ui.MainScreen() && !dynamic_cast<const EmptyWindow*>(window);
    });
}
