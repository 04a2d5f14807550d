/*
 * Writes the version into the labels and, at the end of loading, fades the screen and destroys its
 * object.
 */
#include "start/loading/LoadingScreen.h"

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetMotion.h"
#include "start/loading/BootstrapIconFitter.h"
#include "ui/elements/ProgressBarUIElement.h"

static const ContentKind<LoadingScreen> loadingScreenKind;

void LoadingScreen::ShowVersion(const std::string& version) {
    for (const Ref<Label>& label : _versionTexts) label->SetText(version);
}

void LoadingScreen::FadeLoadingUI() {
    const auto seconds = static_cast<double>(_fadeOutDur);
    // Fade and wait take the same unscaled time, so a time scale of 0 holds up neither. With the
    // defaults the screen goes from 1 to 0.2 in 0.2 seconds, and the rest vanishes with the
    // object.
    FadeTo(_needs->tweens, *_canvasGroup, _fadeOutEndValue, seconds).From(1).With(_fadeOutEase).Unscaled();
    _needs->tweens.Wait(seconds).Unscaled().Then([this] { Owner().Destroy(); }).On(*this);
}
