#pragma once
#include "engine/motion/Tweens.h"
#include "engine/widgets/Rect.h"

class CanvasGroup;
class Graphic;
class Panel;

// Movements of widgets, each aimed at what it moves. To scale or turn one, move its object.
ValueTween<float> FadeTo(Tweens& tweens, CanvasGroup& group, float alpha, double seconds);
ValueTween<float> FadeTo(Tweens& tweens, Graphic& graphic, float alpha, double seconds);
ValueTween<float> FillTo(Tweens& tweens, Panel& bar, float part, double seconds);
ValueTween<Vec2> MoveTo(Tweens& tweens, Rect& rect, Vec2 anchoredPosition, double seconds);
ValueTween<float> MoveTo(Tweens& tweens, Rect& rect, Axis axis, float anchoredPosition, double seconds);

// It quivers by so many degrees, and stands straight again.
Tween PunchTurn(Tweens& tweens, Object& object, float degrees, double seconds, int vibrato = 10);
