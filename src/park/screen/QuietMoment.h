#pragma once
#include "engine/frame/Task.h"

class MUI;
class QueuedEventsController;

// Waits until the player has looked at nothing but the park for so many seconds: who says something then disturbs
// nobody.
Task<> QuietMoment(const MUI* ui, const QueuedEventsController* queue, double seconds);
