#pragma once
#include <optional>

#include "candyshop/visit/EventCompletionChecker.h"
#include "park/levels/MGame.h"

// The candy event's park while the player is there. Who starts the game again begins there, too.
class EventMGame : public MGame {
public:
    using Super = MGame;

    void Wake() override;
    void OnDestroy() override;

    const ::EventCompletionChecker& EventCompletionChecker() const { return *_eventCompletionChecker; }

protected:
    Task<> CheckForEvent() override;

private:
    friend Container;
    struct Needs {
        const LevelConfig& levelConfig;
        const LevelStats& levelStats;
        PrefsManager& prefsManager;
    };
    Given<Needs> _needs;
    std::optional<::EventCompletionChecker> _eventCompletionChecker;
};
