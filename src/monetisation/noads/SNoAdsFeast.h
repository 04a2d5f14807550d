#pragma once
#include <boost/describe.hpp>

#include "engine/frame/Task.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class BaseUI;
class MNonConsumables;
class MUI;
class Scenes;

// Whether the player has yet to be thanked for buying the game free of ads: the store may answer while no park is
// there, or as he leaves it.
class NoAdsThanks {
public:
    Reactive<bool> AreDue;

    void Construct(const MNonConsumables& owned);
    static constexpr auto Inject = &NoAdsThanks::Construct;

private:
    Subscriptions _lifetime;
};

// Celebrates that the player has just bought the game free of ads: over the shop in which he did, also on Wharf Street,
// else in his park, as soon as he is there.
class SNoAdsFeast : public Component {
public:
    void Enable() override;
    void Disable() override { _lifetime.Clear(); }

private:
    Task<> ShowSoon();
    BaseUI& Where() const;

    friend Container;
    struct Needs {
        NoAdsThanks& noAdsThanks;
        const Scenes& scenes;
        MUI& mUI;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(SNoAdsFeast, (), ())
