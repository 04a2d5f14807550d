#pragma once
#include <map>
#include <vector>

#include "candyshop/difficulty/DifficultySavedData.h"
#include "engine/content/Templates.h"
#include "ui/base/Window.h"

class Button;
class CandyShopDifficulty;
class CandyShopQuestView;
class CandyShopQuestsConfig;
class Label;
class MCandyShopEvent;
class MPool;
class MUI;
class ScrollView;
class Texts;

// One way to play the event: a card that is a button as a whole.
class DifficultyButton : public Component {
public:
    Ref<Button> _mainButton, _infoButton;
    Ref<Object> _recommendedView; // the player never finished it
};
BOOST_DESCRIBE_STRUCT(DifficultyButton, (), (_mainButton, _infoButton, _recommendedView))

// How hard the candy event is to be, for who has finished one. Before choosing they can see what each way pays.
class CandyShopDifficultyPopup : public Window {
public:
    using Super = Window;

    std::map<Difficulty, Ref<DifficultyButton>> _buttons;
    Ref<Object> _choice, _info; // of which one is shown
    Ref<Button> _infoCloseButton;
    Ref<Label> _infoLabel;
    Ref<Object> _questsInfoParent;
    Ref<ScrollView> _infoScroll;
    TemplateOf<CandyShopQuestView> _questViewPrefab;

    WindowType _windowType() const override { return {"CandyShopDifficultyPopup"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void OpenEvent(Difficulty difficulty);
    void OpenInfoPopup(Difficulty difficulty);
    void CloseInfoPopup();

    friend Container;
    struct Needs {
        MCandyShopEvent& mCandyShopEvent;
        CandyShopDifficulty& candyShopDifficulty;
        const CandyShopQuestsConfig& candyShopQuestsConfig;
        MPool& mPool;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::vector<CandyShopQuestView*> _questViews;
};
BOOST_DESCRIBE_STRUCT(CandyShopDifficultyPopup, (),
                      (_buttons, _choice, _info, _infoCloseButton, _infoLabel, _questsInfoParent, _infoScroll,
                       _questViewPrefab))
