/*
 * Keeps a strip at the top or bottom of the screen. Show starts Live, which waits for a good
 * answer and then calls Place every frame to make the strip if there is none and to fit it to the
 * screen. Hide cancels that task and destroys the strip.
 */
#include "platform/ads/LocalBannerAd.h"

#include "engine/content/Templates.h"
#include "engine/scene/Object.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Rect.h"
#include "engine/world/Screen.h"
#include "platform/OutsideServices.h"

static constexpr float Share = 50.f / 360; // its height, of the width of a phone

void LocalBannerAd::Show(bool isAtBottom) {
    // Ends the earlier task, or two of them would place the same strip.
    Hide();
    _life = CancelSource(_device.scenes.life.Token());
    _device.scenes.tasks.Start("banner ad", _life.Token(), Live(isAtBottom));
}

void LocalBannerAd::Hide() {
    _life.Cancel();
    if (_strip) _strip->Destroy();
}

Task<> LocalBannerAd::Live(bool isAtBottom) {
    if (co_await _device.services.Call("ads") != ServiceAnswer::Good) co_return;
    for (float shown = 0;; co_await Frames{1}) {
        if (_device.scenes.All().empty()) continue;
        // Told only when the height changes; the first one counts as a change from 0.
        if (const float height = Place(isAtBottom); height != std::exchange(shown, height)) Loaded.Raise(height);
    }
}

float LocalBannerAd::Place(bool isAtBottom) {
    if (!_strip) {
        _strip = _device.templates.Instantiate("windows/ads/LocalBanner", _device.scenes.All().back()->Root());
        _strip->SetActive(true);
    }
    const Vec2 size = _screen.Size.Get();
    const Screen::Margins& cut = _screen.Safe.Get();
    // Taken from the shorter side, so turning the phone keeps it: 1080 by 1920 gives 150 pixels.
    const float height = std::round(std::min(size.x, size.y) * Share);
    const float low = isAtBottom ? cut.bottom : size.y - cut.top - height;
    Rect& strip = *_strip->Children().front()->Find<Rect>();
    // Anchors are shares of the screen, counted from its bottom, so the pixels are divided by its
    // height.
    const Anchors wanted{{0, low / size.y}, {1, (low + height) / size.y}};
    if (strip.GetAnchors().low != wanted.low || strip.GetAnchors().high != wanted.high) strip.SetAnchors(wanted);
    return height;
}
