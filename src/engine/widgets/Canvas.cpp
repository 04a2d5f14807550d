/*
 * Fits the canvas anew to each screen size: one scale from pixels to units, with its object in the
 * middle of the screen.
 */
#include "engine/widgets/Canvas.h"

#include <cmath>

#include "engine/content/ContentKind.h"
#include "engine/scene/Object.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"

static const PictureKind<Canvas> canvasKind;

void Canvas::Construct(Screen& screen) {
    _lifetime.Add(screen.Size.Subscribe([this](Vec2 pixels) { Fit(pixels); }));
}

// An aspect of 0.45 or less gives 0, so width alone decides; 0.8 or more gives 1, so height does.
float Canvas::Match(float aspect) { return glm::clamp((aspect - 0.45f) / (0.8f - 0.45f), 0.f, 1.f); }

void Canvas::Fit(Vec2 pixels) {
    // Mixed as logarithms, so that twice and half as large even out to 1. At 621 by 1104 pixels
    // both are -1, the scale is 0.5 and the rect 1242 by 2208.
    const Vec2 byEach = glm::log2(pixels / TargetResolution);
    _scale = std::exp2(glm::mix(byEach.x, byEach.y, Match(pixels.x / pixels.y)));
    Owner().SetLocalPosition(Vec3(pixels * 0.5f, 0));
    Owner().SetLocalScale({_scale, _scale, 1});
    if (auto* rect = Owner().Find<Rect>()) rect->SetSize(pixels / _scale);
}
