#pragma once
#include <vector>

#include "engine/scene/Component.h"

class Clock;
class PhaseList;

// Gets a call each step although it is no part of any one scene's updates.
class UpdatableBehaviour : public Component {
public:
    virtual void OnProviderUpdate(float dt) = 0;
    virtual void OnProviderFixedUpdate() = 0;
    virtual void OnProviderLateUpdate() = 0;
};

// Hands the frame, physics and late callbacks of the process on to whoever subscribed, in order; twice counts once.
class UpdateProvider {
public:
    UpdateProvider(const Clock& clock, PhaseList& phases);

    void SubscribeUpdate(UpdatableBehaviour& who, double from = 0) { Add(_onUpdate, who, from); } // in game time
    void SubscribeFixedUpdate(UpdatableBehaviour& who) { Add(_onFixedUpdate, who); }
    void SubscribeLateUpdate(UpdatableBehaviour& who) { Add(_onLateUpdate, who); }
    void UnSubscribe(UpdatableBehaviour& who); // from all three

private:
    struct Turn {
        UpdatableBehaviour* who; // none: it left
        double from;             // game time
    };
    using List = std::vector<Turn>;
    static void Add(List& list, UpdatableBehaviour& who, double from = 0);
    template <class Call>
    void Round(List& list, Call call) const;

    const Clock& _clock;

    List _onUpdate, _onFixedUpdate, _onLateUpdate;
};
