#pragma once
#include <map>
#include <vector>

#include "engine/content/Templates.h"
#include "ui/base/Window.h"

class Button;
class CandyShopAchievements;
class CandyShopDifficulty;
class CandyShopEvents;
class CandyShopProgress;
class CandyShopQuestView;
class CandyShopQuestZoom;
class CandyShopQuests;
class CandyShopQuestsConfig;
class CandyShopRivals;
class Label;
class MCandyShopEvent;
class MPool;
class MUI;
class Rect;
class ScrollView;
class Texts;

enum class CandyShopEventPopupState { Enter = 0, Exit = 1, Completed = 2 }; // what its main button does
BOOST_DESCRIBE_ENUM(CandyShopEventPopupState, Enter, Exit, Completed)

// The candy event: its quests, how long it lasts, and the way into its park, or there the way back.
class CandyShopEventPopup : public Window {
public:
    using Super = Window;

    bool _isInBay = false; // the button leads home, and quests lead to where they are done
    Ref<Button> _enterButton;
    std::map<CandyShopEventPopupState, Ref<Object>> _buttonVisuals;
    Ref<Button> _achievementsButton, _leaderBoardButton;
    Ref<Object> _achievementBoardMarker, _leaderBoardMarker;
    Ref<Label> _difficultyHint; // until one was chosen
    Ref<Label> _difficultyText, _timerLabel, _rewardsLabel;
    Ref<Object> _questsParent;
    TemplateOf<CandyShopQuestView> _questView;
    Ref<ScrollView> _scrollView;
    Ref<Button> _closeButton;
    Ref<Button> _bigButton; // over the quests, for the lesson about them

    Signal<> OpenLeaderBoardClicked, QuestAreaClicked;
    bool CanZoom = true;

    WindowType _windowType() const override { return {"CandyShopEventPopup"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"CandyShopEventPopup", 25}}; }

    ScrollView& Scroll() const { return *_scrollView; }
    void ActivateBigButton(bool isOn) const;
    void SetExitButtonInteractable(bool isOn) const;
    void SetCloseButtonInteractable(bool isOn) const;

private:
    void OnOpened() override;
    void OnClosed() override;
    void SendClosedEvent() override;
    CandyShopEventPopupState State() const;
    void ShowQuests();
    void ShowNextQuest() const;
    void OnEnterButtonClicked();
    void ChooseDifficulty();
    void ZoomToQuest(const CandyShopQuestView& view);

    friend Container;
    struct Needs {
        MCandyShopEvent& mCandyShopEvent;
        CandyShopDifficulty& candyShopDifficulty;
        const CandyShopProgress& candyShopProgress;
        const CandyShopQuests& candyShopQuests;
        const CandyShopQuestsConfig& candyShopQuestsConfig;
        const CandyShopAchievements& candyShopAchievements;
        const CandyShopRivals& candyShopRivals;
        const CandyShopQuestZoom& candyShopQuestZoom;
        CandyShopEvents& candyShopEvents;
        MPool& mPool;
        MUI& mUI;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::vector<CandyShopQuestView*> _views;
    bool _hasMadeWay = false; // for the choice of the difficulty: to the player it is closed
};
BOOST_DESCRIBE_STRUCT(CandyShopEventPopup, (),
                      (_isInBay, _enterButton, _buttonVisuals, _achievementsButton, _leaderBoardButton,
                       _achievementBoardMarker, _leaderBoardMarker, _difficultyHint, _difficultyText, _timerLabel,
                       _rewardsLabel, _questsParent, _questView, _scrollView, _closeButton, _bigButton))
