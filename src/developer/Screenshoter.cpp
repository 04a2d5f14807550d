/*
 * Turns typed keys into a pause and, during it, into pictures: a key is dropped while a text field
 * listens, and otherwise it flips the clock or has ScreenCapture keep a file.
 */
#include "developer/Screenshoter.h"

#include <spdlog/spdlog.h>

#include "core/Process.h"
#include "engine/widgets/TextField.h"
#include "engine/world/ScreenCapture.h"

bool Screenshoter::IsSomebodyWriting(const Process& process) {
    for (const auto& scene : process.scenes.All())
        for (const TextField* field : scene->Root().FindAllBelow<TextField>())
            if (field->IsListening()) return true;
    return false;
}

void Screenshoter::Type(const std::string& typed) {
    const bool pauses = typed == " ", shoots = typed == "\n" && _paused;
    if ((!pauses && !shoots) || IsSomebodyWriting(_process)) return;
    if (pauses) {
        _paused = !_paused;
        // Going on sets the scale to 1, whatever it was before the pause.
        _process.clock.TimeScale = _paused ? 0 : 1;
    } else if (_process.container.Has<ScreenCapture>()) {
        const Vec2 size = _process.screen.Size.Get();
        // The counter rises before it is used, so the first file is, say, Screen1_1080x1920.png.
        const std::string file = fmt::format("Screen{}_{}x{}.png", ++_counter, size.x, size.y);
        _process.container.Get<ScreenCapture>().Keep(file);
        spdlog::info("Screenshot {} saved.", file);
    }
}
