#pragma once
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class CanvasGroup;
class Label;
class LevelQuestContentController;
class MLevelQuest;

// The quests of the park, and the reward track that they fill.
class LevelQuestPopup : public Window, public IMovablePointOwner {
public:
    using Super = Window;

    Ref<Label> _progressLabel;
    Ref<CanvasGroup> _moreQuests; // the notice that others follow
    Ref<LevelQuestContentController> _contentController;
    Ref<Rect> _movablePoint;

    Signal<> ClosedClicked; // the player wants to leave

    WindowType _windowType() const override { return {"LevelQuestPopup"}; }
    void CloseByButton() override { ClosedClicked.Raise(); }
    LevelQuestContentController& ContentController() const { return *_contentController; }
    Rect& MovablePoint() override { return *_movablePoint; }

private:
    void OnOpened() override;
    void UpdateCount() const;
    int Remaining() const;

    friend Container;
    struct Needs {
        const MLevelQuest& mLevelQuest;
    };
    Given<Needs> _needs;
};
BOOST_DESCRIBE_STRUCT(LevelQuestPopup, (), (_progressLabel, _moreQuests, _contentController, _movablePoint))
