#pragma once
#include "ui/base/IAnimatorTarget.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class CanvasGroup;
class Graphic;
class GemsUI;
class Image;
class Label;
class LevelConfig;
class LevelQuestContentController;
class LevelQuestReward;
class MLevelQuest;
class MoneyUI;
class TicketsUI;

// The quests of the park, and the reward track that they fill.
class LevelQuestPopup : public Window, public IMovablePointOwner, public IAnimatorTarget {
public:
    using Super = Window;

    Ref<Image> _levelIcon; // the park
    Ref<Graphic> _glow;    // behind it
    Ref<Label> _progressLabel;
    Ref<Object> _ofLastPark;      // says whose prizes are shown while some are left from there
    Ref<CanvasGroup> _moreQuests; // the notice that others follow
    Ref<LevelQuestContentController> _contentController;
    Ref<Rect> _cardsRect;        // as high as the cards, and that notice
    float _moreQuestsHeight = 0; // units
    Ref<Rect> _movablePoint;
    Ref<::MoneyUI> _moneyUI; // where rewards fly to
    Ref<::GemsUI> _gemsUI;
    Ref<::TicketsUI> _ticketsUI;

    Signal<> ClosedClicked; // the player wants to leave

    WindowType _windowType() const override { return {"LevelQuestPopup"}; }
    void CloseByButton() override { ClosedClicked.Raise(); }
    LevelQuestContentController& ContentController() const { return *_contentController; }
    Rect& MovablePoint() override { return *_movablePoint; }

    Rect* MoneyTarget() override;
    Rect* GemsTarget() override;
    Rect* TicketsTarget() override;
    ::GemsUI* GemsUI() override { return _gemsUI.Get(); }
    ::TicketsUI* TicketsUI() override { return _ticketsUI.Get(); }

private:
    void OnOpened() override;
    void FadeIn() override;
    void UpdateCount() const;
    bool HasMore() const;

    friend Container;
    struct Needs {
        const LevelConfig& levelConfig;
        const MLevelQuest& mLevelQuest;
        const LevelQuestReward& levelQuestReward;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(LevelQuestPopup, (),
                      (_levelIcon, _glow, _progressLabel, _ofLastPark, _moreQuests, _contentController, _cardsRect,
                       _moreQuestsHeight, _movablePoint, _moneyUI, _gemsUI, _ticketsUI))
