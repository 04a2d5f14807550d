#pragma once
#include <string>
#include <vector>

#include "engine/frame/Task.h"
#include "tutorials/BaseTutorial.h"
#include "tutorials/steps/TutorialKey.h"

class IMovablePointOwner;
class IdleRunningConfig;
class IdleRunningProgress;
class MResearchCenter;
class MUI;
class MetaController;
class MetaInventory;
class MetaMainScreen;
class MetaTutorialStepsLogger;
class PrefsManager;
class Rect;
class Templates;
class Texts;

// A lesson of Wharf Street, told from its beginning to its end. It counts as learnt when it begins.
class StreetTutorial : public BaseTutorial {
public:
    StreetTutorial(TutorialSystem& mainTutorial, MetaController& metaController, MUI& ui, PrefsManager& prefs,
                   Texts& texts, MetaTutorialStepsLogger& steps, const IdleRunningProgress& progress,
                   const IdleRunningConfig& runningConfig, const MetaInventory& inventory, MResearchCenter& research,
                   Templates& templates);

    bool IsNotEnded() const override;
    void Subscribe() override;

protected:
    virtual const char* Key() const = 0; // in players' saves
    virtual void Prepare() {}            // before the player comes
    virtual Task<> Teach() = 0;
    void Begin() const;

    MetaMainScreen& City() const;
    bool IsInCity() const;  // and nothing else is open there
    int CardAmount() const; // with all copies

    Task<> Say(std::vector<std::string> terms, float delay);         // goes on once he has said it,
    Task<> SayAndLeave(std::vector<std::string> terms, float delay); // or once he is gone
    void PointAt(const Rect& target, IMovablePointOwner& owner);
    void PointFromBelow(const Rect& target, IMovablePointOwner& owner);
    void HideArrow();
    void Reached(TutorialKey step) const;

    MetaController& _metaController;
    MUI& _ui;
    PrefsManager& _prefs;
    Texts& _texts;
    MetaTutorialStepsLogger& _steps;
    const IdleRunningProgress& _progress;
    const IdleRunningConfig& _runningConfig;
    const MetaInventory& _inventory;
    MResearchCenter& _research;
    Templates& _templates;
};

// As long as it lives nobody goes back to the park.
class ExitHold {
public:
    explicit ExitHold(MetaMainScreen& city);
    ~ExitHold() { Release(); }
    ExitHold(const ExitHold&) = delete;
    void Release();

private:
    MetaMainScreen* _city;
    Subscription _holding;
};
