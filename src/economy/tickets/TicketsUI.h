#pragma once
#include <boost/describe.hpp>

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "ui/elements/CountingBalance.h"

class GameStats;
class Image;
class Label;
class MRemoteConfig;
class Tweens;
struct LevelStats;

// The player's tickets, each of which stands for an ad. Hidden until tickets are known: from the second park on, or
// once a building has come far.
class TicketsUI : public Component, public CountingBalance {
public:
    static constexpr int KnownFromLevel = 35; // of a building

    Ref<Label> _ticketAmount;
    Ref<Image> _icon;

    void Construct(const MRemoteConfig& remotes, const LevelStats& levelStats);
    static constexpr auto Inject = &TicketsUI::Construct;
    void Enable() override;
    void Disable() override;

    ::Image& Icon() const { return *_icon; } // where tickets fly to

private:
    void UpdateAmount(int amount) override;

    friend Container;
    struct Needs {
        const GameStats& gameStats;
        Tweens& tweens;
    };
    Given<Needs> _needs;
    Subscriptions _activation;
};
BOOST_DESCRIBE_STRUCT(TicketsUI, (), (_ticketAmount, _icon))
