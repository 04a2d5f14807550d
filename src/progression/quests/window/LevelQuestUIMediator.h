#pragma once
#include "engine/motion/Tween.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"
#include "ui/queue/IQueuedEvent.h"

class GameStats;
class LevelQuestButton;
class LevelQuestPopup;
class MAudio;
class MCamera;
class MLevelQuest;
class MUI;
class Quest;
class QueuedEventsController;
class Texts;
struct LevelStats;

// Connects the park's quests with what the player sees of them: the button on the main screen, the window, and once all
// is taken the way to the next park.
class LevelQuestUIMediator : public Component, public IQueuedEventsHolder {
public:
    static constexpr int MinStationLevel = 6; // of the reception: then the very first park shows the button

    Signal<> ShouldOpenLevelUpScreen; // each reward was taken: on to the next park

    void OpenPopup(); // once it has the screen
    void CloseAsClicked();
    bool opensAtOnce = false; // a tutorial has the screen already

    void Wake() override;
    void OnDestroy() override;

private:
    class LevelQuestUIEvent;

    void ShowButtonFirstly();
    void FollowQuests();
    void UpdateButton();
    void OpenAtOnce();
    void ClosePopup();
    void OnQuestZoomClicked(const Quest& quest);
    template <class T>
    void LeadTo();
    Task<> LeadOn();
    void FollowCards();
    LevelQuestPopup& Popup() const;
    LevelQuestButton& Button() const;

    friend Container;
    struct Needs {
        MLevelQuest& mLevelQuest;
        MUI& mUI;
        MCamera& mCamera;
        QueuedEventsController& queuedEventsController;
        MAudio& mAudio;
        Texts& texts;
        const GameStats& gameStats;
        const LevelStats& levelStats;
    };
    Given<Needs> _needs;
    Signal<> _closeClicked;
    Subscriptions _lifetime, _shown;
};
