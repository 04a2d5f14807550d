#pragma once
#include "tutorials/TutorialSystem.h"

class GameScreen;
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

private:
    friend Container;
    struct Needs {
        MUI& mUI;
        UIClickableZone& uIClickableZone;
    };
    Given<Needs> _needs;
    GameScreen* _gameScreen = nullptr;
};
BOOST_DESCRIBE_STRUCT(STutorial, (TutorialSystem), ())
