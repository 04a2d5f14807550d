#include "core/systems/UpdateProvider.h"

#include <algorithm>

#include "engine/frame/Clock.h"
#include "engine/scene/Object.h"

UpdateProvider::UpdateProvider(const Clock& clock, PhaseList& phases) {
    phases.Add(Phase::Updates, [this, &clock] {
        Round(_onUpdate, [dt = clock.DeltaTime()](UpdatableBehaviour& who) { who.OnProviderUpdate(dt); });
    });
    phases.Add(Phase::Physics,
               [this] { Round(_onFixedUpdate, [](UpdatableBehaviour& who) { who.OnProviderFixedUpdate(); }); });
    phases.Add(Phase::LateUpdates,
               [this] { Round(_onLateUpdate, [](UpdatableBehaviour& who) { who.OnProviderLateUpdate(); }); });
}

void UpdateProvider::Add(List& list, UpdatableBehaviour& who) {
    if (std::find(list.begin(), list.end(), &who) == list.end()) list.push_back(&who);
}

void UpdateProvider::UnSubscribe(UpdatableBehaviour& who) {
    for (List* list : {&_onUpdate, &_onFixedUpdate, &_onLateUpdate})
        std::replace(list->begin(), list->end(), &who, static_cast<UpdatableBehaviour*>(nullptr));
}

template <class Call>
void UpdateProvider::Round(List& list, Call call) {
    const std::size_t count = list.size();
    for (std::size_t i = 0; i < count; ++i) {
        if (!list[i]) continue;
        try {
            call(*list[i]);
        } catch (const std::exception& failure) {
            LogFailure(list[i] ? list[i]->Owner().name : "a system", failure);
        }
    }
    std::erase(list, nullptr);
}
