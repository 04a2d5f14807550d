#pragma once
#include "engine/frame/Task.h"

class MUI;
class QueuedEventsController;

// The player looks at nothing but the park.
bool IsQuiet(const MUI& ui, const QueuedEventsController& queue);

// Waits until that has been so for so many seconds: who says something then disturbs nobody.
Task<> QuietMoment(const MUI* ui, const QueuedEventsController* queue, double seconds);
