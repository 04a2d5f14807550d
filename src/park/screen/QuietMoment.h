#pragma once
#include "engine/frame/Task.h"

class MUI;
class QueuedEventsController;
class Window;

// The player looks at nothing but the park.
bool IsQuiet(const MUI& ui, const QueuedEventsController& queue);
bool IsAloneOverPark(const MUI& ui, const Window& window); // or not even that is open

// Waits until that has been so for so many seconds: who says something then disturbs nobody.
Task<> QuietMoment(const MUI* ui, const QueuedEventsController* queue, double seconds);
