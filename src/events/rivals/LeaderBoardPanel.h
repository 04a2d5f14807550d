#pragma once
#include <vector>

#include "core/pool/PooledBehaviour.h"
#include "engine/scene/Object.h"

class Label;
class Panel;
class Texts;
struct LeaderBoardRow;

// A rival in the ranking of an event, or the player: how far they are, or how long it took them.
class LeaderBoardPanel : public PooledBehaviour {
public:
    std::vector<Object*> _firstPlaces; // what the first ones have in place of their number
    Label *_name = nullptr, *_place = nullptr;
    Object *_onTheWay = nullptr, *_done = nullptr;
    Panel* _bar = nullptr;
    Label *_percent = nullptr, *_time = nullptr;

    void UpdateView(const LeaderBoardRow& row, int place); // 1 is the first

private:
    friend Container;
    struct Needs {
        Texts& texts;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(LeaderBoardPanel, (PooledBehaviour),
                      (_firstPlaces, _name, _place, _onTheWay, _done, _bar, _percent, _time))
