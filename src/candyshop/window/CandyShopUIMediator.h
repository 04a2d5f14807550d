/*
 * Declares a component that reaches its collaborators through _needs and keeps its subscriptions
 * in one store. OnDestroy clears that store, so what was subscribed into it ends together with the
 * component.
 */
#pragma once
#include <boost/describe.hpp>
#include <optional>

#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class CandyShopAchievements;
class CandyShopProgress;
class CandyShopRivals;
class MCandyShopEvent;
class MUI;
class OpenEventButton;

// Joins the candy event to its button on the main screen and to its windows.
class CandyShopUIMediator : public Component {
public:
    void Wake() override;
    void OnDestroy() override { _lifetimeDisposables.Clear(); }

    OpenEventButton& Button() const;
    void OnButtonClicked() const;

private:
    void FollowWindows();
    void FollowButton();
    void OpenLeaderBoard() const;

    friend Container;
    struct Needs {
        MCandyShopEvent& mCandyShopEvent;
        CandyShopProgress& candyShopProgress;
        CandyShopAchievements& candyShopAchievements;
        CandyShopRivals& candyShopRivals;
        MUI& mUI;
    };
    Given<Needs> _needs;
    // Both start out empty and must be given a value before they are read.
    std::optional<Derived<bool>> _isLookedAt, _isMarked;
    Subscriptions _lifetimeDisposables;
};
BOOST_DESCRIBE_STRUCT(CandyShopUIMediator, (), ())
