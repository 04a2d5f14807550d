#pragma once
#include <functional>

#include "tutorials/TutorialSystem.h"

class DialogueBubbleController;
class GameScreen;
class Infos;
class MCamera;
class MUI;
class QuietMoment;
class UIClickableZone;

// The tutorials of a park.
class STutorial : public TutorialSystem {
public:
    using Super = TutorialSystem;
    void Construct(const MCamera& camera);
    static constexpr auto Inject = &STutorial::Construct;

    bool CanOpenFader() const override;
    void LockInteractive() override; // nothing in the park can be tapped
    void UnlockInteractive() override;
    bool IsPlayerBusy() const override;
    Task<> Quiet(double seconds) const override;

    // The player's own employee says it, for so long or until it is out of date.
    void ShowDialogueBubble(std::string text, double seconds, std::function<bool()> isOutdated = {});

private:
    Task<> Say(std::string text, double seconds, std::function<bool()> isOutdated);

    friend Container;
    struct Needs {
        MUI& mUI;
        const QuietMoment& quietMoment;
        DialogueBubbleController& dialogueBubbleController;
        Infos& infos;
        UIClickableZone& uIClickableZone;
    };
    Given<Needs> _needs;
    GameScreen* _gameScreen = nullptr;
    std::shared_ptr<void> _parkLock; // while nothing there can be tapped
};
BOOST_DESCRIBE_STRUCT(STutorial, (TutorialSystem), ())
