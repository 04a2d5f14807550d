#pragma once
#include <boost/describe.hpp>
#include <map>
#include <set>
#include <string>

#include "engine/reactive/Signal.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "tutorials/steps/TutorialKey.h"

class Clock;
class PrefsManager;
class ProgressEvents;

// Reports the funnel of new players: each step once, with its number and the seconds of play since the one before.
class TutorialStepsLogger : public Component {
protected:
    void AddTutorialData(TutorialKey key, const char* name, int times = 1); // the next number, or the next ones
    void On(TutorialKey key, const Signal<>& happened);
    void Log(TutorialKey key, int index = 0); // of a step that is taken several times
    void SkipTimeAway(float seconds) const;   // once for all loggers: they share the moment of the last step

    Subscriptions _lifetime;

private:
    struct TutorialData {
        int Number;
        const char* Name;
    };
    float GetTimeDelta() const;

    friend Container;
    struct Needs {
        PrefsManager& prefsManager;
        ProgressEvents& progressEvents;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::map<TutorialKey, TutorialData> _tutorialDatas;
    int _number = 1; // the next one
    std::set<std::pair<TutorialKey, int>> _logged;
};
