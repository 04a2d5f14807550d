#pragma once
#include <boost/describe.hpp>
#include <vector>

#include "engine/motion/Ease.h"
#include "engine/scene/Object.h"

class BootstrapIconFitter;
class Button;
class CanvasGroup;
class Label;
class ProgressBarUIElement;
class Tweens;

// The loading screen, which the player sees until the park is there. It outlives the scene that starts the game.
class LoadingScreen : public Component {
public:
    Ref<CanvasGroup> _canvasGroup;
    Ref<ProgressBarUIElement> _loadingProgressBar;
    std::vector<Ref<Label>> _versionTexts;
    Ref<BootstrapIconFitter> _bootstrapIconFitter;

    // The choice whether to keep the game in the cloud: shown instead of the bar.
    Ref<Object> _logButtonOptions, _progressBar;
    Ref<Button> _guestButton, _androidButton, _iosButton, _supportButton;
    Ref<Object> _notOpened; // says that the device can't write to the studio

    float _fadeOutDur = 0.2f; // seconds
    BezierEase _fadeOutEase = BezierEase::InOutSine;
    float _fadeOutEndValue = 0.2f; // how much of it is left when it goes

    void ShowVersion(const std::string& version);
    void FadeLoadingUI(); // and away with it

private:
    friend Container;
    struct Needs {
        Tweens& tweens;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(LoadingScreen, (),
                      (_canvasGroup, _loadingProgressBar, _versionTexts, _bootstrapIconFitter, _logButtonOptions,
                       _progressBar, _guestButton, _androidButton, _iosButton, _supportButton, _notOpened, _fadeOutDur,
                       _fadeOutEase, _fadeOutEndValue))
