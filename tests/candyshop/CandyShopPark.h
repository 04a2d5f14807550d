#pragma once
#include "candyshop/difficulty/CandyShopDifficulty.h"
#include "candyshop/event/MCandyShopEvent.h"
#include "events/LiveEventPark.h"

// The player's park, in which the candy event takes place on its own cycle: a week of it, and a week without.
struct CandyShopPark : LiveEventPark {
    static constexpr const char* Timings =
        R"({"_timings":[{"_state":1,"_time":43200},{"_state":2,"_time":604800},{"_state":3,"_time":604800}]})";

    MCandyShopEvent& event;

    explicit CandyShopPark(Remotes others = {})
        : LiveEventPark(With(std::move(others))), event(The<MCandyShopEvent>()) {}
    template <class T>
    T& The() {
        return scene->container.Get<T>();
    }
    void Force(ChallengeEventState state) { event.Timer().ForceStateForDebug(state); }
    void Begin(Difficulty difficulty) { // the player is on the way into the bay
        Force(ChallengeEventState::Active);
        The<CandyShopDifficulty>().SetDifficulty(difficulty);
        event.Timer().ForceOnlyState(ChallengeEventState::Undefined); // what follows the event loads anew, as there
        event.Timer().ForceOnlyState(ChallengeEventState::Active);
    }

private:
    static Remotes With(Remotes remotes) {
        remotes.merge(
            Remotes{{"use_calendar", "false"}, {"use_candy_shop", "true"}, {"candy_shop_event_config", Timings}});
        return remotes;
    }
};
