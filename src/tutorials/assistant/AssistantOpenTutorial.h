#pragma once
#include "engine/frame/CancelToken.h"
#include "tutorials/QueuedTutorial.h"

class AssistantItemsController;
class AssistantPopup;
class Button;
class MCamera;
class MGame;
class MRemoteConfig;
class MUI;
class PlayerDialogueScreen;
class PrefsManager;
class SAssistant;
class Texts;
struct LevelStats;

// Introduces the first assistant: he is tapped, two others are looked at, and the best one is invited. He comes only
// when the player has tried the last new thing, and waits until he is asked.
class AssistantOpenTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &AssistantOpenTutorial::Construct;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    Task<> LetHimCome();
    Task<> Greet();
    void Begin();
    void StartTutorial() override;
    void Leave() override;

    void LookAtHim(float behind) const;
    Task<> ShowHim();
    void OnTapped();
    void Teach();
    Task<> LeadToTheBest();
    void PointAt(Button& button, const char* term); // and says that, with what the one in front brings
    void OnPopupClosed();
    void Release() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        const MGame& mGame;
        const LevelStats& levelStats;
        const MCamera& mCamera;
        SAssistant& sAssistant;
        const AssistantItemsController& assistantItemsController;
        const MRemoteConfig& mRemoteConfig;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
    Ref<AssistantPopup> _popup;
    Ref<PlayerDialogueScreen> _dialogue;
    CancelSource _teaching;
    bool _hasBegun = false;  // it is in the queue, or has been
    bool _isAwaited = false; // the light is on him
    bool _wasTapped = false; // before that
};
