#pragma once
#include "core/pool/PFXParams.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Given.h"

class AssistantInfo;
class AssistantLevelInfo;
class Container;
class MAudio;
class MPool;
class Templates;
class Tweens;

// Brings the assistant: a shower flies in over the gate, stops above his place and pours him out, from the feet up.
class AssistantAppearAnimator {
public:
    static constexpr double Flight = 2.5; // seconds

    void Construct(Templates& templates);
    static constexpr auto Inject = &AssistantAppearAnimator::Construct;

    void CreateAssistantEvent(AssistantInfo& assistant, const AssistantLevelInfo& park);
    void ForceSpawnAssistant(AssistantInfo& assistant, const AssistantLevelInfo& park); // was here all the time
    void Stop();

private:
    void PutInPlace(AssistantInfo& assistant, const AssistantLevelInfo& park) const;
    void Pour(const AssistantLevelInfo& park) const;
    void Appear(AssistantInfo& assistant, const AssistantLevelInfo& park) const;
    void LeaveAgain(const AssistantLevelInfo& park) const;

    friend Container;
    struct Needs {
        Tweens& tweens;
        MPool& mPool;
        MAudio& mAudio;
    };
    Given<Needs> _needs;
    PFXParams _splash;
    Tween _arrival;
};
