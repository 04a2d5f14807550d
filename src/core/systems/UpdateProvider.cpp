#include "core/systems/UpdateProvider.h"

#include <algorithm>

#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"

UpdateProvider::UpdateProvider(const Clock& clock, PhaseList& phases) : _clock(clock) {
    phases.Add(Phase::Updates, [this] {
        Round(_onUpdate, [dt = _clock.DeltaTime()](UpdatableBehaviour& who) { who.OnProviderUpdate(dt); });
    });
    phases.Add(Phase::Physics,
               [this] { Round(_onFixedUpdate, [](UpdatableBehaviour& who) { who.OnProviderFixedUpdate(); }); });
    phases.Add(Phase::LateUpdates,
               [this] { Round(_onLateUpdate, [](UpdatableBehaviour& who) { who.OnProviderLateUpdate(); }); });
}

void UpdateProvider::Add(List& list, UpdatableBehaviour& who, double from) {
    if (std::ranges::find(list, &who, &Turn::who) == list.end()) list.push_back({&who, from});
}

void UpdateProvider::UnSubscribe(UpdatableBehaviour& who) {
    for (List* list : {&_onUpdate, &_onFixedUpdate, &_onLateUpdate})
        if (const auto turn = std::ranges::find(*list, &who, &Turn::who); turn != list->end()) turn->who = nullptr;
}

template <class Call>
void UpdateProvider::Round(List& list, Call call) const {
    const std::size_t count = list.size();
    const double now = _clock.GameTime();
    for (std::size_t i = 0; i < count; ++i) {
        if (!list[i].who || now < list[i].from) continue;
        try {
            call(*list[i].who);
        } catch (const std::exception& failure) {
            LogFailure(list[i].who ? list[i].who->Owner().name : "a system", failure);
        }
    }
    std::erase_if(list, [](const Turn& turn) { return !turn.who; });
}
