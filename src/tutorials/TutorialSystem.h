#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "engine/content/Templates.h"
#include "engine/frame/CancelToken.h"
#include "engine/frame/Task.h"
#include "tutorials/TutorialKind.h"
#include "ui/fade/FadeMaskMode.h"

class BaseTutorial;
class BaseUI;
class FadeScreen;
class Clock;
class GameConfig;
class IMovablePointOwner;
class Interface;
class MPool;
class LessonGuard;
class ParkSession;
class QueuedEventsController;
class UIArrow;

// The tutorials of a scene, and what they share: a spotlight on what to tap, and arrows.
class TutorialSystem : public Component {
public:
    static constexpr bool IsPerScene = true;

    NamedList<TutorialMaker> _order; // of two that begin at the same moment the later one is shown first

    TutorialSystem();
    ~TutorialSystem() override;
    void Construct(Templates& templates);
    static constexpr auto Inject = &TutorialSystem::Construct;
    void Update() override;
    void OnDestroy() override;

    LessonGuard& Guard() const { return *_guard; }

    virtual bool CanOpenFader() const = 0; // now
    virtual void LockInteractive() = 0;    // from when a spotlight is asked for until it goes
    virtual void UnlockInteractive() = 0;

    // The spotlight. `onShow` is called as it opens.
    void WaitAndShow(Object& target, TutorialName tutorialName, std::function<void()> onShow, double delay = 0);
    void WaitAndShowCard(const Rect& card, float radius, TutorialName tutorialName, std::function<void()> onShow);
    void WaitAndShowRect(Vec2 size, float radius, Object& target, TutorialName tutorialName,
                         std::function<void()> onShow, double delay = 0);
    void ReanimateToRect(Vec2 size, float radius, Object& target, TutorialName tutorialName); // while it is open
    void HideWindow(); // also one that hasn't come yet
    void HideWindowFast();
    void SetWindowFadeOutDur(float seconds); // of the next time only

    // Above what to tap, or below it, with words that say why: these are for the dark.
    Ref<UIArrow> ShowArrowAt(const Rect& target, IMovablePointOwner& owner, std::string words = {});
    Ref<UIArrow> ShowArrowBelow(const Rect& target, IMovablePointOwner& owner, std::string words = {});
    Ref<UIArrow> ShowArrowInFront(const Rect& target, IMovablePointOwner& owner); // of the dark, above it
    Ref<UIArrow> ShowArrowBeside(const Rect& target, IMovablePointOwner& owner,
                                 std::string words = {});            // where there is room
    Ref<UIArrow> ShowArrowAt(Vec2 place, IMovablePointOwner& owner); // on the canvas, from its middle
    void HideArrow(const Ref<UIArrow>& arrow);

protected:
    void MakeTutorials();
    void Add(BaseTutorial& tutorial) { _tutorials.push_back(&tutorial); }
    void SubscribeAll(); // those that are not over, in their order
    void CloseWhatCovers(const Object& target);

    friend Container;
    struct Needs {
        BaseUI& baseUI;
        const Interface& interface;
        const Clock& clock;
        const GameConfig& gameConfig;
        MPool& mPool;
        const ParkSession& parkSession;
        const QueuedEventsController& queuedEventsController;
    };
    Given<Needs> _needs;

private:
    Vec2 MiddleOf(const Rect& target) const;                          // on the canvas
    void BringInFront(UIArrow& arrow, Vec2 place, std::string words); // of the dark
    Ref<UIArrow> ShowArrow(const Rect& target, IMovablePointOwner& owner, bool isAbove, bool isInFront,
                           std::string words);
    void Ask(FadeMaskModeData data, std::function<void()> onShow, double delay);
    Task<> WaitAndShowRow(FadeMaskModeData data, std::function<void()> onShow, double delay);
    void Forget(); // the spotlight

    FadeScreen* _fadeScreen = nullptr;
    std::unique_ptr<LessonGuard> _guard;
    std::optional<CancelSource> _spotlightWait;
    std::shared_ptr<void> _inFront; // while the spotlight is on a button of the main screen
    TemplateOf<UIArrow> _arrowTemplate;
    std::vector<BaseTutorial*> _tutorials;
};
BOOST_DESCRIBE_STRUCT(TutorialSystem, (), (_order))
