#pragma once
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class TubeStationInfo;

enum class TubeState {
    New = 0,        // in a rack
    Using = 1,      // with a visitor
    Delivering = 2, // with an employee, on its way back
    Dirty = 3       // on the pile
};

// A swim tube. The park has those that its racks began with, and each is in one place only.
class Tube : public Component {
public:
    Reactive<TubeState> State;
    TubeStationInfo* Station = nullptr; // its rack
    int Index = -1;                     // of its slot there
};
