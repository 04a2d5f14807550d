#pragma once
#include "tutorials/TutorialSystem.h"

class DialogueBubbleController;
class GameScreen;
class Infos;
class InputZoned;
class MCamera;
class MUI;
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

    // On somebody or something in the park, until HideWindow. The map stays still: no finger drags it out of the light.
    void ShowInPark(Object& target, TutorialName tutorialName, std::string label = {});
    void ShowDialogueBubble(std::string text, double seconds); // the player's own employee says it

private:
    Task<> Say(std::string text, double seconds);

    friend Container;
    struct Needs {
        MUI& mUI;
        DialogueBubbleController& dialogueBubbleController;
        Infos& infos;
        UIClickableZone& uIClickableZone;
        InputZoned& inputZoned;
    };
    Given<Needs> _needs;
    GameScreen* _gameScreen = nullptr;
    std::shared_ptr<void> _parkLock;   // while nothing there can be tapped
    std::shared_ptr<void> _cameraHeld; // while the light is on something there
};
BOOST_DESCRIBE_STRUCT(STutorial, (TutorialSystem), ())
