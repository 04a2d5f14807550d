#pragma once
#include "core/systems/BaseSystem.h"
#include "park/employees/EmployeeInfo.h"
#include "park/smalltalk/RandomDialogueParams.h"
#include "park/visitors/VisitorInfo.h"

class Clock;
class DialogueBubbleController;
class GameConfig;
class LevelConfig;
class MRemoteConfig;
class MUI;
class QueuedEventsController;
class Random;
class Templates;
class Texts;

// Now and then somebody in the park says something, unless the player is busy with a window.
class SRandomDialogueShower : public BaseSystem<VisitorInfo, EmployeeInfo> {
public:
    Vec2 _dialogueRange{20, 40};              // seconds from one to the next
    float _dialogueDuration = 3;              // seconds that one stays
    std::size_t _minimalCharactersAmount = 5; // fewer are too shy: the next pause begins once there are as many

    void Construct(const GameConfig& gameConfig, const LevelConfig& levelConfig, const MRemoteConfig& remotes,
                   Texts& texts, const Templates& templates);
    static constexpr auto Inject = &SRandomDialogueShower::Construct;

    static const char* SituationAt(StationType station); // of a visitor

private:
    Task<> OnSystemEnable() override;
    Task<> Chatter();
    bool AreEnough() const;
    bool IsParkInView() const; // no window hides it
    void SaySomething();
    void LetSpeak(VisitorInfo& visitor);
    void LetSpeak(const EmployeeInfo& employee);
    Task<> Show(const CharacterInfo* character, std::string line, Ref<SpeechBubble> inTheWay);

    friend Container;
    struct Needs {
        const MUI& mUI;
        const QueuedEventsController& queuedEventsController;
        DialogueBubbleController& dialogueBubbleController;
        Random& random;
        const Clock& clock;
    };
    Given<Needs> _needs;
    RandomDialogueParams _dialogueParams;
    int _parkIndex = 0;
};
