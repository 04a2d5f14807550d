#pragma once
#include "engine/content/Templates.h"
#include "meta/street/StreetPlace.h"

class BaseUI;

// Leads the player through Wharf Street: from the city onto the road, from there into the office of the Big Fish, and
// back. Each place is made at the first visit, and kept.
class BossRunningController : public Component {
public:
    TemplateOf<StreetPlace> _idleRunning, _bossFight;

    Signal<> Leaving;  // the city: it goes to sleep
    Signal<> Returned; // to the city
    Signal<> SwitchedToIdle, SwitchedToBoss;

    void GoToIdle();
    void GoToBoss();
    void Leave(); // wherever he is: the whole street goes to sleep

    StreetPlace* IdleRunning() const { return _places[0].Get(); } // none: he was never there
    StreetPlace* BossFight() const { return _places[1].Get(); }

private:
    void GoTo(std::size_t place);
    void OpenDoors();

    friend Container;
    struct Needs {
        Templates& templates;
        BaseUI& baseUI;
    };
    Given<Needs> _needs;
    std::array<Ref<StreetPlace>, 2> _places; // the road, the office
    Subscriptions _visit;
};
BOOST_DESCRIBE_STRUCT(BossRunningController, (), (_idleRunning, _bossFight))
