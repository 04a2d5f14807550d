#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/frame/Clock.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class Application;
class MInterstitials;
class MRemoteConfig;

// Asks for an ad when the player comes back to a game that was left open.
class UnfoldInterstitials : public Component {
public:
    static constexpr std::chrono::minutes LongAway{5};

    void Wake() override;

private:
    void OnPaused(bool isPaused);

    friend Container;
    struct Needs {
        MInterstitials& mInterstitials;
        const MRemoteConfig& mRemoteConfig;
        const Application& application;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::optional<Instant> _foldTime; // while it is out of sight
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(UnfoldInterstitials, (), ())
