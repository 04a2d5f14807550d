#pragma once
#include "events/periods/EventPeriod.h"
#include "ui/base/IMovablePointOwner.h"
#include "ui/base/Window.h"

class Button;
class ChallengeContentController;
class Image;
class Label;
class LevelQuestPanelButton;
class LiveEvents;
class LootBoxConfig;
class MChallengeEvent;
class MoveAround;
class Panel;
class ScrollView;
class SparkleBurst;
class TurnAround;

// The challenge: the box for who does all, and the quests; or before it begins, what is to come. It keeps showing what
// it was opened with.
class ChallengeEventPopup : public Window, public IMovablePointOwner {
public:
    using Super = Window;

    Ref<Object> _activePage, _soonPage;
    Ref<Label> _timeLabel, _soonTitle;
    Ref<Panel> _chestBar;
    Ref<Label> _chestAmounts;                // on the bar
    Ref<LevelQuestPanelButton> _chestButton; // opens the box
    Ref<MoveAround> _chestPicture;           // moves the more the more quests are done
    std::vector<Ref<Image>> _chestIcons;     // all show the box that can be won
    Ref<Button> _infoZone;                   // tells what can be in it
    Ref<TurnAround> _rays;                   // turn once it can be opened
    Ref<SparkleBurst> _confetti;
    Ref<Button> _leaderBoardButton;
    Ref<Object> _leaderBoardMarker;
    Ref<ScrollView> _scroll;
    Ref<ChallengeContentController> _contentController;
    Ref<Rect> _movablePoint;

    Signal<> OpenLeaderBoardClicked;
    Signal<> ChallengeRewardClicked; // the player opens the box
    Signal<> InfoButtonClicked;      // or asks what is in it
    Signal<> FadeCompleted;          // it has come

    WindowType _windowType() const override { return {"ChallengeEventWindow"}; }
    std::optional<QueuedEventType> QueuedAs() const override { return {{"ChallengeEventScreen", 35}}; }
    Rect& MovablePoint() override { return *_movablePoint; }
    ChallengeContentController& ContentController() const { return *_contentController; }
    void FocusOnStart() const;          // of the list
    void SwitchLockedTo(bool isLocked); // it can't be closed nor used
    void CloseByButton() override;
    void PlayConfetti() const;

private:
    void OnOpened() override;
    void OnClosed() override;
    void FadeIn() override;
    void SendOpenedEvent() override;
    void SendClosedEvent() override;
    void ShowChest() const;

    friend Container;
    struct Needs {
        MChallengeEvent& mChallengeEvent;
        LiveEvents& liveEvents;
        const LootBoxConfig& lootBoxConfig;
    };
    Given<Needs> _needs;
    ChallengeEventState _shownState = ChallengeEventState::Undefined;
    bool _isLocked = false;
};
BOOST_DESCRIBE_STRUCT(ChallengeEventPopup, (),
                      (_activePage, _soonPage, _timeLabel, _soonTitle, _chestBar, _chestAmounts, _chestButton,
                       _chestPicture, _chestIcons, _infoZone, _rays, _confetti, _leaderBoardButton, _leaderBoardMarker,
                       _scroll, _contentController, _movablePoint))
