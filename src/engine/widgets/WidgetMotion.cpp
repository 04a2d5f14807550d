#include "engine/widgets/WidgetMotion.h"

#include "engine/widgets/CanvasGroup.h"
#include "engine/widgets/Panel.h"

template <class T, class Widget, class Get, class Set>
static ValueTween<T> Aimed(Tweens& tweens, Widget& widget, Get get, Set set, T to, double seconds) {
    const ValueTween<T> tween = tweens.To([&widget, get] { return T(get(widget)); },
                                          [&widget, set](const T& value) { set(widget, value); }, to, seconds);
    tween.On(widget);
    return tween;
}

ValueTween<float> FadeTo(Tweens& tweens, CanvasGroup& group, float alpha, double seconds) {
    return Aimed<float>(
        tweens, group, [](const CanvasGroup& g) { return g._alpha; }, [](CanvasGroup& g, float a) { g._alpha = a; },
        alpha, seconds);
}

ValueTween<float> FadeTo(Tweens& tweens, Graphic& graphic, float alpha, double seconds) {
    return Aimed<float>(
        tweens, graphic, [](const Graphic& g) { return g._tint.a; }, [](Graphic& g, float a) { g._tint.a = a; }, alpha,
        seconds);
}

ValueTween<float> FillTo(Tweens& tweens, Panel& bar, float part, double seconds) {
    return Aimed<float>(
        tweens, bar, [](const Panel& p) { return p._fill; }, [](Panel& p, float f) { p._fill = f; }, part, seconds);
}

ValueTween<Vec2> MoveTo(Tweens& tweens, Rect& rect, Vec2 anchoredPosition, double seconds) {
    return Aimed<Vec2>(
        tweens, rect, [](const Rect& r) { return r.AnchoredPosition(); },
        [](Rect& r, Vec2 place) { r.SetAnchoredPosition(place); }, anchoredPosition, seconds);
}

ValueTween<float> MoveTo(Tweens& tweens, Rect& rect, Axis axis, float anchoredPosition, double seconds) {
    const int along = axis == Axis::X ? 0 : 1;
    return Aimed<float>(
        tweens, rect, [along](const Rect& r) { return r.AnchoredPosition()[along]; },
        [along](Rect& r, float value) {
            Vec2 place = r.AnchoredPosition();
            place[along] = value;
            r.SetAnchoredPosition(place);
        },
        anchoredPosition, seconds);
}

Tween PunchTurn(Tweens& tweens, Object& object, float degrees, double seconds, int vibrato) {
    const auto turn = [&object](const float& by) { object.SetLocalRotation(Turned({0, 0, by})); };
    return tweens.Punch([] { return 0.f; }, turn, degrees, seconds, vibrato).On(object);
}
