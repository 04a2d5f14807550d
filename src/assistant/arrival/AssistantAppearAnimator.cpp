/*
 * Stages the assistant's arrival as one timed sequence: the shower flies to his point, swings and
 * pours, the figure is revealed from the ground up and waves, and the shower flies off.
 * CreateAssistantEvent builds the sequence, and its callbacks run Pour, Appear and LeaveAgain,
 * which start short tweens of their own. ForceSpawnAssistant skips the show and has him stand
 * there at once. Both stop a running sequence first and leave the placing to PutInPlace.
 */
#include "assistant/arrival/AssistantAppearAnimator.h"

#include "assistant/arrival/AssistantLevelInfo.h"
#include "core/audio/MAudio.h"
#include "engine/content/Services.h"
#include "engine/motion/ApplyPose.h"
#include "engine/motion/Tweens.h"
#include "engine/world/models/Figure.h"
#include "engine/world/navigation/Walker.h"
#include "park/characters/CharacterAnimator.h"
#include "park/characters/CharacterInfo.h"
#include "park/characters/WalkableInfo.h"
#include "park/employees/AssistantInfo.h"
#include "park/employees/EmployeeInfo.h"

static const ContentKind<AssistantLevelInfo> assistantLevelInfoKind;
static const ServiceKind<AssistantAppearAnimator> assistantAppearAnimatorKind;

static constexpr Color ShowerGel(0.48f, 1, 0.16f, 1);
static constexpr float Tall = 3.2f;              // units, with the highest hat
static constexpr double Leaves = 2.35, Gone = 3; // seconds after the shower stopped

void AssistantAppearAnimator::Construct(Templates& templates) {
    // Only the address of the template is kept, so the template has to outlive this animator.
    _splash.Particle.it = &templates.Get("effects/SmallSplash");
}

// Tweens still moving the body are killed first, or they would pull it away from the point again.
// The walker is off while the pose is set from outside and comes back on once he stands there.
void AssistantAppearAnimator::PutInPlace(AssistantInfo& assistant, const AssistantLevelInfo& park) const {
    Object& body = assistant.Owner();
    _needs->tweens.Kill(body);
    Walker& agent = *assistant.EmployeeInfo->CharacterInfo->WalkableComponent->Agent;
    agent.SetEnabled(false);
    ApplyPose(body, *park._assistantPoint);
    body.SetLocalScale(Vec3(1));
    agent.SetEnabled(true);
}

// Stopping comes first, since a callback left from a begun arrival could still play its step on
// him. Clearing the finish removes a flash or sweep that such an arrival left half done.
void AssistantAppearAnimator::ForceSpawnAssistant(AssistantInfo& assistant, const AssistantLevelInfo& park) {
    Stop();
    PutInPlace(assistant, park);
    assistant.Owner().SetActive(true);
    assistant.Owner().FindBelow<Figure>()->finish = {};
}

void AssistantAppearAnimator::CreateAssistantEvent(AssistantInfo& assistant, const AssistantLevelInfo& park) {
    static constexpr double Seen = 1.45, Waves = 1.75; // seconds after it stopped
    Stop();
    PutInPlace(assistant, park);
    assistant.Owner().SetActive(false);
    Object& shower = *park._ufoParent;
    shower.SetPosition(park._assistantPoint->Position() + park._defaultAppearOffset);
    shower.SetActive(true);
    park._pour->SetActive(false);
    _needs->mAudio.PlaySound(AudioEvent::InvestorShow);
    _arrival =
        _needs->tweens.InOrder()
            .Append(_needs->tweens.MoveInWorld(shower, park._assistantPoint->Position(), Flight).With(Ease::InSine))
            .CallAt(Flight, [this, &park] { Pour(park); })
            .CallAt(Flight + Seen, [this, &assistant, &park] { Appear(assistant, park); })
            .CallAt(Flight + Waves,
                    [&assistant] {
                        assistant.EmployeeInfo->CharacterInfo->Animator->SetTrigger("Waving");
                        assistant.SetColliderStatus(true);
                    })
            .CallAt(Flight + Leaves, [this, &park] { LeaveAgain(park); })
            .CallAt(Flight + Gone, [&shower] { shower.SetActive(false); });
}

// It swings as it stops, and the water falls.
void AssistantAppearAnimator::Pour(const AssistantLevelInfo& park) const {
    // The water waits 0.75 seconds and falls for 0.35, so it is at full length after 1.1, just as
    // the swing ends and before he appears at 1.45.
    static constexpr double Falls = 0.35; // seconds
    Object &body = *park._ufoBody, &water = *park._pour;
    _needs->tweens.Turn(body, Turned({0, 0, 0}), 1.1).From(Turned({-14, 0, 9})).With({Ease::OutBack, 4}).On(body);
    _needs->tweens.Scale(water, Vec3(1), Falls)
        .From(Vec3(1, 0.02f, 1))
        .With(Ease::InQuad)
        .After(0.75)
        .OnStart([&water] { water.SetActive(true); });
}

void AssistantAppearAnimator::Appear(AssistantInfo& assistant, const AssistantLevelInfo& park) const {
    static constexpr double Filled = 0.5, Dries = 0.35; // seconds
    assistant.Owner().SetActive(true);
    _splash.GetWithoutParent(*park._assistantPoint, _needs->mPool);
    Figure& figure = *assistant.Owner().FindBelow<Figure>();
    const float ground = park._assistantPoint->Position().y;
    figure.finish = {.flash = ShowerGel, .sweepColor = Color(1), .sweepWidth = 0.25f, .endsAtSweep = true};
    figure.finish.flash.a = 0.75f;
    _needs->tweens
        .Value(ground - 0.2f, ground + Tall, Filled, [&figure](float height) { figure.finish.sweepPlace = height; })
        .With(Ease::Linear)
        .On(figure);
    // The flash holds for 0.25 seconds and fades for 0.35, ending at 0.6. That is after the sweep
    // ends at 0.5, so the sweep no longer writes into the finish once it is cleared.
    _needs->tweens.Value(0.75f, 0, Dries, [&figure](float strength) { figure.finish.flash.a = strength; })
        .After(Filled / 2)
        .On(figure)
        .Then([&figure] { figure.finish = {}; });
}

void AssistantAppearAnimator::LeaveAgain(const AssistantLevelInfo& park) const {
    Object &shower = *park._ufoParent, &water = *park._pour;
    _needs->tweens.Scale(water, Vec3(0.02f, 1, 0.02f), 0.25).Then([&water] { water.SetActive(false); });
    // Mirrored in x and a little higher, so it flies on instead of turning back: an offset of (10,
    // 5, 2) gives (-10, 6, 2).
    const Vec3 away = park._defaultAppearOffset * Vec3(-1, 1.2f, 1);
    _needs->tweens.MoveInWorld(shower, park._assistantPoint->Position() + away, Gone - Leaves).With(Ease::InQuad);
}

void AssistantAppearAnimator::Stop() { _arrival.Kill(); }
