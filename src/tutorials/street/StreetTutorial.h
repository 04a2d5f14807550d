#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/frame/Task.h"
#include "meta/city/MetaController.h"
#include "tutorials/BaseTutorial.h"
#include "tutorials/steps/TutorialKey.h"

class ExitHold;
class IMovablePointOwner;
class IdleRunningConfig;
class IdleRunningProgress;
class MUI;
class MetaCardUI;
class MetaInventory;
class MetaMainScreen;
class MetaTutorialStepsLogger;
class NoActionsInterstitials;
class Object;
class PrefsManager;
class Rect;
class Texts;
struct CityObjectData;

// A lesson of Wharf Street, told from its beginning to its end. It counts as learnt when it begins.
class StreetTutorial : public BaseTutorial {
public:
    using BaseTutorial::BaseTutorial;

    bool IsNotEnded() const override;
    void Subscribe() override;

protected:
    virtual std::string_view Key() const = 0;                 // in players' saves
    virtual CityObjectData* Opens() const { return nullptr; } // a building that is closed until the lesson leads there
    virtual Task<> Teach() = 0;
    void Begin();

    MetaMainScreen& City() const;
    int CardAmount() const; // with all copies

    // When the player next sees the city and it is time, unless another lesson has just begun there.
    template <class IsTime>
    Task<> UntilInCity(IsTime isTime) const {
        do co_await Next{_needs->metaController.MetaEnabled};
        while (IsLessonOn() || !isTime());
    }
    std::shared_ptr<ExitHold> HoldExit(); // until the lesson ends, or that is released
    void HoldDeck();                      // it can neither be left nor moved

    // What he shows stays bright.
    Task<> Say(std::vector<std::string> terms, float delay, Ref<Object> shows = {}); // goes on once he has said it,
    Task<> SayAndLeave(std::vector<std::string> terms, float delay, Ref<Object> shows = {}); // or once he is gone
    void LetRunnerSay(const char* term, double delay, double duration) const;                // on the road, in seconds
    void PointAt(const Rect& target, IMovablePointOwner& owner);
    void PointFromBelow(const Rect& target, IMovablePointOwner& owner);
    void PointFromBeside(const Rect& target, IMovablePointOwner& owner);
    void HideArrow();
    // In the deck, until it lies open with its buttons locked.
    Task<> LeadToCard(const MetaCardUI& card, TutorialKey step);
    void Reached(TutorialKey step) const;

    friend Container;
    struct Needs {
        MetaController& metaController;
        MUI& mUI;
        PrefsManager& prefsManager;
        Texts& texts;
        MetaTutorialStepsLogger& metaTutorialStepsLogger;
        const IdleRunningProgress& idleRunningProgress;
        const IdleRunningConfig& idleRunningConfig;
        const MetaInventory& metaInventory;
        NoActionsInterstitials& noActionsInterstitials;
    };
    Given<Needs> _needs;

private:
    Task<> TeachAndEnd();
    bool IsLessonOn() const;
};

// As long as it lives nobody goes back to the park.
class ExitHold {
public:
    explicit ExitHold(MetaMainScreen& city);
    ~ExitHold() { Release(); }
    ExitHold(const ExitHold&) = delete;
    void Release();

private:
    Ref<MetaMainScreen> _city;
    Subscription _holding;
};
