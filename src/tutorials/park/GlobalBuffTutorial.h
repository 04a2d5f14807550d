/*
 * Declares a queued tutorial that finds its windows and perk in Construct, then runs from the
 * unlocking of a button to a purchase in the popup.
 */
#pragma once
#include "tutorials/QueuedTutorial.h"

class GameScreen;
class GameStats;
class GlobalBuffButton;
class GlobalBuffList;
class GlobalBuffMediator;
class GlobalBuffPopup;
class MUI;
class PrefsManager;
struct GlobalBuffStats;

// What gems are for: the first perk, bought step by step as soon as there are any.
class GlobalBuffTutorial : public QueuedTutorial {
public:
    using QueuedTutorial::QueuedTutorial;
    void Construct();
    static constexpr auto Inject = &GlobalBuffTutorial::Construct;

    // Raised for listeners outside: the first shortly after the popup has opened, not at the press
    // itself, the second when the first perk's level rises above 0.
    Signal<> OpenButtonClicked, GlobalBuffBought;

    bool IsNotEnded() const override;
    void Subscribe() override;

private:
    void StartTutorial() override;
    void OnBuffButtonFaderShown();
    Task<> OnBuffPopupOpened();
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
    // Not owned; null until Construct has run, and IsNotEnded reads it unchecked.
    const GlobalBuffList* _firstPerk = nullptr;
};
