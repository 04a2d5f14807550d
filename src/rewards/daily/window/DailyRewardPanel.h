#pragma once
#include <optional>
#include <vector>

#include "engine/content/Names.h"
#include "engine/frame/Clock.h"
#include "engine/reactive/Reactive.h"
#include "engine/scene/Component.h"

class Button;
class ContentCheck;
class DailyCalendar;
class GiftCard;
class Label;
class MNonConsumables;
class Object;
class Texts;
class TravelBox;
class UIRewardedButton;

// The page with the calendar: the week of the next present, and the time until that one.
class DailyRewardPanel : public Component {
public:
    std::vector<Ref<GiftCard>> _dailyRewardItems; // of a week
    Ref<Button> _collectButton;
    Ref<UIRewardedButton> _collectX2Button;
    Ref<Object> _lockedButton; // in their place while there is nothing to take
    Ref<Label> _lockedTimer;

    Reactive<bool> RewardAvailable; // as it was when the page was last left
    void SetRewardAvailable();

    void CheckSettings(const ContentCheck& check) const;
    void Wake() override;
    void Enable() override;
    void Update() override;
    void Disable() override;

private:
    void Init();
    void ShowDay(GiftCard& card, std::size_t index) const;
    void ShowTitle(const GiftCard& card, std::size_t index) const;
    Task<> TurnPage();
    void ShowButtons(bool areAvailable);
    void Collect(int multiplier, std::optional<Instant> asked = {});
    bool IsFree() const;

    friend Container;
    struct Needs {
        DailyCalendar& dailyCalendar;
        const TravelBox& travelBox;
        const MNonConsumables& mNonConsumables;
        Texts& texts;
        const Clock& clock;
    };
    Given<Needs> _needs;
    std::size_t _firstDay = 0; // of the week
    Instant _shownAt{};
    bool _isWaiting = false; // for tomorrow
    Subscriptions _lifetime;
};
BOOST_DESCRIBE_STRUCT(DailyRewardPanel, (),
                      (_dailyRewardItems, _collectButton, _collectX2Button, _lockedButton, _lockedTimer))
