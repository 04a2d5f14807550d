/*
 * Runs two endless routines while the banner is enabled, one for the shine and one for the stars.
 * Each starts its motions and then waits by its own clock, not for the motions to end, so Disable
 * has to stop those still running.
 */
#include "outfits/window/UIOutfitsSetPanel.h"

#include "engine/content/ContentKind.h"
#include "engine/frame/Random.h"
#include "engine/widgets/WidgetMotion.h"

static const ContentKind<UIOutfitsSetPanel> uIOutfitsSetPanelKind;

static constexpr const char* Rule = "SetBanner";

void UIOutfitsSetPanel::Enable() {
    StartRoutine("a shine over the set", Shine());
    StartRoutine("stars on the set", Twinkle());
}

void UIOutfitsSetPanel::Disable() {
    if (_blink) _needs->tweens.Kill(*_blink);
    for (const Ref<Rect>& star : _stars)
        if (star) _needs->tweens.Kill(star->Owner());
}

Task<> UIOutfitsSetPanel::Shine() {
    static constexpr float StartX = -57.6f, EndX = 579.5f; // units
    static constexpr float Duration = 0.57f, Pause = 3.6f; // seconds
    while (true) {
        _blink->SetAnchoredPosition({StartX, 0});
        // The factor varies the sweep between about 0.55 s and 0.60 s. The pause of 3.6 s counts
        // from its start, so the shine has arrived well before it is set back.
        const float seconds = _needs->random.Range(Rule, 0.96f, 1.05f) * Duration;
        MoveTo(_needs->tweens, *_blink, Axis::X, EndX, static_cast<double>(seconds)).With(Ease::InQuad);
        co_await Seconds{Pause};
    }
}

Task<> UIOutfitsSetPanel::Twinkle() {
    static constexpr float Duration = 1.01f, Delay = 0.21f; // seconds
    static constexpr double Half = static_cast<double>(Duration) / 2;
    // Stars stay invisible until their first turn.
    for (const Ref<Rect>& star : _stars) star->Owner().SetLocalScale(Vec3(0));
    while (true)
        for (const Ref<Rect>& star : _stars) {
            Object& object = star->Owner();
            star->SetAnchoredPosition({star->AnchoredPosition().x, _needs->random.Range(Rule, -18, 18)});
            const float turning = _needs->random.Range(Rule, 1.1f, 1.2f) * Duration;
            _needs->tweens.TurnBy(object, {0, 0, 180}, static_cast<double>(turning));
            _needs->tweens.InOrder()
                .Append(_needs->tweens.Scale(object, Vec3(1), Half).From(Vec3(0.03f)))
                .Append(_needs->tweens.Scale(object, Vec3(0), Half));
            // A star grows and shrinks for 1.01 s, but the next one follows after 0.16 to 0.26 s,
            // so their twinkling overlaps.
            co_await Seconds{_needs->random.Range(Rule, Delay - 0.05f, Delay + 0.05f)};
        }
}
