#pragma once
#include <vector>

#include "engine/frame/Clock.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class Button;
class ContentCheck;
class GiftCard;
class Label;
class MNonConsumables;
class Object;
class Panel;
class PlaytimeRewards;
class Texts;
class UIRewardedButton;
class WindowEvents;

// The page with the rewards for playing on: how long that was, and what comes next.
class DailyActivityPanel : public Component {
public:
    std::vector<Ref<GiftCard>> _rewards; // in the order of their times
    Ref<Panel> _progressBarFilling;
    Ref<Label> _timer; // of play so far
    Ref<Button> _collectButton;
    Ref<UIRewardedButton> _collectX2Button;
    Ref<Object> _lockedButton; // in their place while there is nothing to take
    Ref<Label> _lockedTimer;
    Ref<Object> _lockedTimerParent, _allCollectedLabel; // one of them is on it

    void CheckSettings(const ContentCheck& check) const;
    void Wake() override;
    void Enable() override;
    void Disable() override;

private:
    void UpdateView();
    void UpdateTimers(float playTime);
    void ShowButtons(bool areAvailable);
    Task<> SetUpAdButton();
    void Collect();
    void CollectX2(int index);
    bool IsFree() const;

    friend Container;
    struct Needs {
        PlaytimeRewards& playtimeRewards;
        const MNonConsumables& mNonConsumables;
        WindowEvents& windowEvents;
        const Clock& clock;
        Texts& texts;
    };
    Given<Needs> _needs;
    Instant _openingDateTime{};
    Subscriptions _lifetime, _openedDisposables;
};
BOOST_DESCRIBE_STRUCT(DailyActivityPanel, (),
                      (_rewards, _progressBarFilling, _timer, _collectButton, _collectX2Button, _lockedButton,
                       _lockedTimer, _lockedTimerParent, _allCollectedLabel))
