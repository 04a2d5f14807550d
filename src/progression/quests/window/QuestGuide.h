#pragma once
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"

class Fingers;
class Infos;
class MCamera;
class MGame;
class MUI;
class ParkMarks;
class Quest;
class QuietMoment;
class Texts;
struct ZoomTargetOutput;

// Leads the player to what a quest is about: a place in the park, helpers to tap, or a button of the main screen.
class QuestGuide : public Component {
public:
    Signal<const Quest*> Visiting; // the helpers that it wants tapped; none: the player is done with them

    bool LeadIntoPark(const Quest& quest); // false: nothing there belongs to it
    void LeadToButton(const Quest& quest); // as soon as the window of the quests has closed

private:
    void FlyTo(ZoomTargetOutput goal) const;
    bool LeadToLockedPerks() const;
    Task<> VisitUntilDone(const Quest* quest, Vec3 there);
    bool InviteToTap(Vec3 there) const;

    friend Container;
    struct Needs {
        MUI& mUI;
        MCamera& mCamera;
        const QuietMoment& quietMoment;
        const Fingers& fingers;
        const MGame& mGame;
        Infos& infos;
        ParkMarks& parkMarks;
        Texts& texts;
    };
    Given<Needs> _needs;
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(QuestGuide, (), ())
