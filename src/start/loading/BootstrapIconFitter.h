#pragma once
#include "engine/content/Templates.h"

class Backdrop;
class CanvasGroup;
class Rect;
class Tweens;

// Makes the picture of the loading screen and lets it cover the whole canvas, without distorting it.
class BootstrapIconFitter : public Component {
public:
    static constexpr double Appearing = 1; // seconds

    Ref<CanvasGroup> _preLoadBlocker; // in front until the picture is there
    TemplateOf<Backdrop> _loaderReference;
    Ref<Rect> _canvasRect;

    void Initialize();
    void Update() override;
    static Vec2 GetBackSize(bool basedOnHeight, Vec2 rect, float backAspect);

private:
    void Fit() const;

    friend Container;
    struct Needs {
        Templates& templates;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Ref<Backdrop> _picture;
};
BOOST_DESCRIBE_STRUCT(BootstrapIconFitter, (), (_preLoadBlocker, _loaderReference, _canvasRect))
