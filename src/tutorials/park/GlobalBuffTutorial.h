#pragma once
#include "tutorials/WindowTutorial.h"

class GameScreen;
class GameStats;
class GlobalBuffButton;
class GlobalBuffList;
class GlobalBuffMediator;
class GlobalBuffPopup;
class MUI;
class PrefsManager;
struct GlobalBuffStats;

// What gems are for: the first perk, bought step by step as soon as it can be paid.
class GlobalBuffTutorial : public WindowTutorial {
public:
    using WindowTutorial::WindowTutorial;
    void Construct();
    static constexpr auto Inject = &GlobalBuffTutorial::Construct;

    Signal<> OpenButtonClicked, GlobalBuffBought;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void WaitForGems();
    void StartTutorial() override;
    bool CanTeachNow() const override;
    void TeachThere() override;
    void End() const; // it never comes back
    void OnBuffButtonFaderShown();
    void OnBuffPopupOpened();
    Task<> ShowTheFirst();
    Task<> ShowToVisitor();
    void PointAtTheFirst();
    void OnBuffBought();

    friend Container;
    struct Needs {
        MUI& mUI;
        const GlobalBuffMediator& globalBuffMediator;
        const GlobalBuffStats& globalBuffStats;
        PrefsManager& prefsManager;
        const GameStats& gameStats;
    };
    Given<Needs> _needs;
    Ref<GameScreen> _gameScreen;
    Ref<GlobalBuffButton> _button;
    Ref<GlobalBuffPopup> _globalBuffPopup;
    const GlobalBuffList* _first = nullptr;
};
