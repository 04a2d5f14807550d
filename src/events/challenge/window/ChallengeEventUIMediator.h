#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

class ChallengeEventPopup;
class LootBoxUIMediator;
class MAudio;
class MChallengeEvent;
class MUI;
class OpenEventButton;

// Joins the challenge to its button on the main screen and to its windows.
class ChallengeEventUIMediator : public Component {
public:
    Signal<> Opening; // the player is on the way into its window

    void Wake() override;
    void OnDestroy() override { _lifetimeDisposables.Clear(); }

    OpenEventButton& Button() const;
    ChallengeEventPopup& Popup() const;
    void OpenEventWindow();

private:
    void OnAwake();
    void OpenLeaderBoard() const;
    void ClaimChest();

    friend Container;
    struct Needs {
        MChallengeEvent& mChallengeEvent;
        MUI& mUI;
        MAudio& mAudio;
        const LootBoxUIMediator& lootBoxUIMediator;
    };
    Given<Needs> _needs;
    Subscriptions _lifetimeDisposables;
};
BOOST_DESCRIBE_STRUCT(ChallengeEventUIMediator, (), ())
