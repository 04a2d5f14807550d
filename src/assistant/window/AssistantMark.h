#pragma once
#include <boost/describe.hpp>

#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "engine/scene/Given.h"
#include "engine/scene/Math.h"
#include "engine/widgets/UpdatedOnSight.h"
#include "ui/elements/CoversPark.h"

class AssistantItemsController;
class AssistantTimer;
class AssistantUIMediator;
class Clock;
class Infos;
class Label;
class MCamera;
class MUI;
class Rect;
class Texts;
enum class AssistantState;

// Over the assistant's head, from near and afar: he can be asked, or what he brings; where he left, when he is back.
// A tap on it is one on him, but while he works buildings, tips and people come first.
class AssistantMark : public Component, public UpdatedOnSight {
public:
    Ref<Rect> _bubble; // the tip of its tail is where this stands
    Ref<Label> _text;
    double _goodbye = 5; // seconds

    void Wake() override;
    void OnSight() override;

private:
    void FollowState(AssistantState state);
    std::string Words(AssistantState state) const; // none: there is nothing to say
    void Place();
    bool IsOtherMeantAt(Vec2 onScreen) const; // something in the park that can be tapped

    friend Container;
    struct Needs {
        const AssistantTimer& assistantTimer;
        const AssistantItemsController& assistantItemsController;
        const AssistantUIMediator& assistantUIMediator;
        const MCamera& mCamera;
        const MUI& mUI;
        const Clock& clock;
        Infos& infos;
        Texts& texts;
    };
    Given<Needs> _needs;
    Sidestep _aside;
    Vec3 _head{0};                // where it is, or was last
    bool _wasHere = false;        // in the step before
    bool _isPassing = false;      // over what it makes way for
    double _saysGoodbyeUntil = 0; // game time
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(AssistantMark, (), (_bubble, _text, _goodbye))
