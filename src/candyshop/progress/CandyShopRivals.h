#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/reactive/Reactive.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "events/periods/EventPeriod.h"
#include "events/rivals/MFakeLeaderBoard.h"

class CandyShopProgress;
class MCandyShopEvent;
class PrefsManager;

// The leaderboard of the candy event: whom the player races.
class CandyShopRivals : public Component {
public:
    void Construct(MCandyShopEvent& event, CandyShopProgress& progress, PrefsManager& prefs);
    void OnDestroy() override { _lifetime.Clear(); }
    static constexpr auto Inject = &CandyShopRivals::Construct;

    MFakeLeaderBoard& Board() { return *_board; }
    const Reactive<bool>& IsMarked() const { return _isMarked; } // there is something new to see in the ranking
    void Mark(bool isOn) { _isMarked.Set(isOn); }
    int LastPlace() const; // of the player when the last event ended; 0: unknown

private:
    PrefsManager* _prefs = nullptr;
    std::optional<MFakeLeaderBoard> _board;
    Reactive<bool> _isMarked;
    ChallengeEventState _previousState = ChallengeEventState::Undefined;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(CandyShopRivals, (), ())
