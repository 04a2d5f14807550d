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
class Object;
class PrefsManager;
class Rect;
class Texts;

// A lesson of Wharf Street, told from its beginning to its end. It counts as learnt when it begins.
class StreetTutorial : public BaseTutorial {
public:
    StreetTutorial(TutorialSystem& mainTutorial, MetaController& metaController, MUI& ui, PrefsManager& prefs,
                   Texts& texts, MetaTutorialStepsLogger& steps, const IdleRunningProgress& progress,
                   const IdleRunningConfig& runningConfig, const MetaInventory& inventory, MResearchCenter& research);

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

    // What he shows stays bright.
    Task<> Say(std::vector<std::string> terms, float delay, Ref<Object> shows = {}); // goes on once he has said it,
    Task<> SayAndLeave(std::vector<std::string> terms, float delay, Ref<Object> shows = {}); // or once he is gone
    void LetRunnerSay(const char* term);                                                     // on the road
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
