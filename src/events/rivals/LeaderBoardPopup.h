#pragma once
#include <vector>

#include "engine/content/Templates.h"
#include "events/rivals/MFakeLeaderBoard.h"
#include "ui/base/Window.h"

class IEventTimer;
class Label;
class LeaderBoardPanel;
class MPool;
class ScrollView;
class Texts;
class WindowEvents;

struct LeaderBoardPopupData {
    MFakeLeaderBoard& board;
    const IEventTimer& timer;
    WindowType windowType; // for reports, as the number
    int challengeNumber;
    const char* rule = "RankingRule"; // the term that says what the percentages count
};

// The leaderboard of an event. The list begins at the top and glides to the player; nobody moves while it is looked at.
class LeaderBoardPopup : public Window {
public:
    using Super = Window;
    TemplateOf<LeaderBoardPanel> _row, _playerRow;
    Ref<Object> _list;
    Ref<ScrollView> _scroll;
    Ref<Label> _timerLabel, _rule;
    double _firstGlide = 1.8, _laterGlide = 0.8; // seconds

    void Initialize(const LeaderBoardPopupData& data); // before it opens
    WindowType _windowType() const override { return _data ? _data->windowType : WindowType{"ChallengeLeaderBoard"}; }

private:
    void OnOpened() override;
    void OnClosed() override;
    void SendOpenedEvent() override;
    void SendClosedEvent() override;
    std::size_t Fill(); // the row of the player
    void GlideTo(std::size_t row, double seconds);

    friend Container;
    struct Needs {
        MPool& mPool;
        WindowEvents& windowEvents;
        const Clock& clock;
        Texts& texts;
    };
    Given<Needs> _needs;
    std::optional<LeaderBoardPopupData> _data;
    std::vector<Ref<LeaderBoardPanel>> _rows;
    Instant _openedAt{};
    Tween _gliding;
};
BOOST_DESCRIBE_STRUCT(LeaderBoardPopup, (),
                      (_row, _playerRow, _list, _scroll, _timerLabel, _rule, _firstGlide, _laterGlide))
