#pragma once
#include <string>
#include <vector>

#include "tutorials/QueuedTutorial.h"

class AssistantItemsController;
class AssistantPopup;
class MCamera;
class MGame;
class MRemoteConfig;
class MUI;
class OutfitsConfig;
class PrefsManager;
class SAssistant;
class STutorial;
class Texts;

// Introduces the first assistant: he is tapped, two are passed over, and the third is invited.
class AssistantOpenTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    Task<> Introduce();
    Task<> Meet(); // until he is tapped
    void LookAtHim() const;
    Task<> Choose();
    Task<> Say(std::vector<std::string> texts, Ref<Object> about);
    Task<> SayWhatHeBrings(const char* term); // who is in front
    AssistantPopup& Candidates() const;

    friend Container;
    struct Needs {
        MUI& mUI;
        const MGame& mGame;
        const MCamera& mCamera;
        STutorial& sTutorial;
        SAssistant& sAssistant;
        const AssistantItemsController& assistantItemsController;
        const MRemoteConfig& mRemoteConfig;
        const OutfitsConfig& outfitsConfig;
        PrefsManager& prefsManager;
        Texts& texts;
    };
    Given<Needs> _needs;
};
