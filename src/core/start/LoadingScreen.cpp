/*
 * Writes the version into the labels and fades the loading screen out.
 */
#include "core/start/LoadingScreen.h"

#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"

void LoadingScreen::ShowVersion(const std::string& version) {
    for (const Ref<Label>& label : _versionTexts) label->SetText(version);
}

void LoadingScreen::FadeLoadingUI() {
    const auto seconds = static_cast<double>(_fadeOutDur);
    FadeTo(*_tweens, *_canvasGroup, _fadeOutEndValue, seconds).From(1).With(_fadeOutEase).Unscaled();
    // Runs as long as the fade and unscaled like it, so the object goes when the fade ends.
    _tweens->Wait(seconds).Unscaled().Then([this] { Owner().Destroy(); }).On(*this);
}
